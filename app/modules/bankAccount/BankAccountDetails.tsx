/*
 * Renders a bank account as a picture and three lines of text, with "-" for a missing text. It
 * returns the two parts without a wrapper, so the parent has to lay them out in a row.
 */
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import type { BankAccountModel } from "./bankAccount.model";

interface BankAccountDetailsProps {
  account: BankAccountModel;
  /** Shows the bank's name in capitals. */
  inCapitals?: boolean;
}

/** Shows the owner, the bank, and only the last digits of the account number. */
export function BankAccountDetails({ account, inCapitals = false }: BankAccountDetailsProps) {
  const { accountBankName, accountNumber, accountName, bankImage } = account;
  // The number "12345678" appears as "*5678", and a missing one as "*-". The check of `bankImage`
  // keeps a missing picture from becoming the path "master/null".
  return (
    <>
      <NetworkImageView
        url={marketplacePictureUrl(bankImage && `master/${bankImage}`)}
        fit="contain"
        className="size-34 rounded-4"
        error={<span className="flex size-full items-center justify-center bg-surface text-10 text-ink-300">BANK</span>}
      />
      <span className="flex min-w-0 flex-1 flex-col text-12 leading-135">
        <span className={`truncate font-semibold ${inCapitals ? "uppercase" : ""}`}>{accountBankName ?? "-"}</span>
        <span>*{accountNumber?.slice(-4) ?? "-"}</span>
        <span className="truncate text-ink-300">a/n {accountName ?? "-"}</span>
      </span>
    </>
  );
}
