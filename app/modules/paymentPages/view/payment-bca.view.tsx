/*
 * Shows a virtual account number to pay to, with a button that copies it and two reminders.
 * `WaitingPage` hands the invoice's data to the two functions passed to it: one draws the content,
 * the other decides whether there are instructions to open. Both read the account number, which
 * can be null, so each has a form without it.
 */
import CopyIcon from "icon:copy";
import { tapArea } from "@/ui/buttons/tapArea";
import { SkeletonBox } from "@/ui/loading/SkeletonShimmer";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { showNoticeSheet } from "@/ui/popups/showMessageSheet";
import { PaymentInstructionsView } from "./widget/PaymentInstructionsView";
import { WaitingPage } from "./widget/WaitingPage";

/** Shows the number of the bank account to which the member transfers the money. */
export default function VirtualAccountPaymentPage() {
  // `explain` returns either a function that opens the sheet or undefined: without an account
  // number, the instructions would have nothing to refer to.
  return (
    <WaitingPage
      separator=" "
      explain={({ accountNumber }) =>
        accountNumber
          ? () => void showNoticeSheet({ body: <PaymentInstructionsView accountNumber={accountNumber} /> })
          : undefined
      }
      outline={
        <div className="flex flex-col gap-12 p-16">
          <SkeletonBox className="h-62 rounded-8" />
          <SkeletonBox className="h-91 rounded-8" />
        </div>
      }
    >
      {({ accountNumber }) => (
        <div className="flex flex-col gap-12 p-16">
          <AccountNumber number={accountNumber} />
          <Reminders />
        </div>
      )}
    </WaitingPage>
  );
}

/**
 * Without a number, a dash takes its place and the copy button is left out, so null is never
 * copied. A long number wraps at any character instead of pushing the button out of the row.
 */
function AccountNumber({ number }: { number: string | null }) {
  return (
    <div className="flex items-center justify-between gap-12 rounded-8 border border-line p-12">
      <div className="flex min-w-0 flex-col gap-4">
        <span className="text-12 text-grey-mid">Nomor Virtual Account</span>
        <span className="break-all font-medium text-16">{number ?? "-"}</span>
      </div>
      {number && (
        <button
          type="button"
          aria-label="Salin Nomor Virtual Account"
          onClick={() => copyWithNotice(number, "Virtual Account Berhasil Disalin.")}
          className={`shrink-0 text-brand ${tapArea}`}
        >
          <CopyIcon className="size-24" />
        </button>
      )}
    </div>
  );
}

const Reminders = () => (
  <ul className="flex list-disc flex-col gap-8 rounded-8 border border-line p-12 pl-28 text-12 text-grey-mid leading-135">
    <li>
      <strong className="font-medium text-ink">Ingat! </strong>Transfer virtual account{" "}
      <strong className="font-medium text-black">harus dari bank yang telah kamu pilih.</strong>
    </li>
    <li>Kami akan meneruskan transaksi ke penjual setelah pembayaran kamu berhasil diverifikasi.</li>
  </ul>
);
