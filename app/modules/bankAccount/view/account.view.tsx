/*
 * Lists the member's bank accounts and lets the member add or delete one. The list and the ids
 * being deleted both come from the `AccountBloc`, and the page changes nothing in them itself: it
 * sends events and renders the state that follows. Deleting goes from the button of a row through
 * a sheet of actions and a confirmation to the event.
 */
import AddIcon from "icon:plus";
import { useEffect } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Spinner } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { SectionBand } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { AccountBloc, AccountEvent } from "../account.bloc";
import { BankAccountDetails } from "../BankAccountDetails";
import { type BankAccountModel, maxAccounts } from "../bankAccount.model";

/**
 * The page's result is ignored, because the bloc of the form asks the `AccountBloc` to refresh by
 * itself.
 */
const openForm = () => void pushNamedRoute("add-account");

/** The bank accounts to which the member's balance can be paid out. */
export default function BankAccountListView() {
  return (
    <>
      <AppTopBar title="Rekening" />
      <Accounts />
    </>
  );
}

/**
 * A new `AccountBloc` already starts loading in its constructor. The `started` event sent on
 * opening is dropped while that load runs, so the first visit doesn't load twice, and a later
 * visit loads the list again.
 */
function Accounts() {
  const [accounts, bloc] = useBloc(AccountBloc, (state) => state.accounts);
  const refresh = () => bloc.add(AccountEvent.refresh());
  // accounts that another page has loaded may be outdated by now
  useEffect(() => void bloc.add(AccountEvent.started()), [bloc]);
  useRenewal(refresh);
  return (
    <PullToRefresh onRefresh={refresh}>
      <LoadedView
        of={accounts}
        retry={refresh}
        skeleton={<Skeleton preset="rows" count={3} lines={3} picture="size-34 rounded-4" />}
      >
        {(all) => (all.length ? <AccountList accounts={all} /> : <NoAccounts />)}
      </LoadedView>
    </PullToRefresh>
  );
}

const NoAccounts = () => (
  <EmptyState
    picture="image/rekening.svg"
    title="Kamu Belum Punya Daftar Rekening"
    message="Tambah rekening kamu untuk bisa bertransaksi."
    button={{ label: "Tambah Rekening", icon: AddIcon, onPress: openForm }}
  />
);

function AccountList({ accounts }: { accounts: readonly BankAccountModel[] }) {
  const [deleting] = useBloc(AccountBloc, (state) => state.deleting);
  // With two accounts the form opens, with three the message appears instead. The button of the
  // empty list needs no such check, since it has no accounts to count.
  const add = () => {
    if (accounts.length < maxAccounts) return openForm();
    showMessageSheet({
      title: "Failed",
      message:
        "Pengisian Rekening maksimal 3, jika anda ingin menambahkan rekening baru hapus salah satu rekening terlebih dahulu.",
    });
  };
  // A row shows the spinner in place of its button while its id is in `deleting`, so the same
  // account can't be chosen for deletion again meanwhile.
  return (
    <>
      <div className="px-16">
        <MenuRow icon={AddIcon} title="Tambah Rekening Baru" onPress={add} />
      </div>
      <SectionBand />
      <ul className="flex flex-col px-16">
        {accounts.map((account) => (
          <li key={account.id} className="flex items-center gap-12 border-line border-b py-16">
            <BankAccountDetails account={account} inCapitals />
            {account.id !== null && deleting.includes(account.id) ? (
              <Spinner label="Menghapus" />
            ) : (
              <MoreButton of={account.accountBankName} height="bar" onPress={() => showActions(account)} />
            )}
          </li>
        ))}
      </ul>
    </>
  );
}

const showActions = (account: BankAccountModel) =>
  showListBottomSheet({
    title: "Lainnya",
    entries: [{ label: "Hapus Rekening", onPress: closingFirst(() => confirmDeleteBankAccount(account)) }],
  });

async function confirmDeleteBankAccount({ id, accountBankName, accountNumber, accountName }: BankAccountModel) {
  // Unlike the row, the question shows the whole account number, so that the member can tell
  // similar accounts apart.
  const isSure = await askToConfirm({
    title: "Hapus data rekening berikut?",
    message: [accountBankName ?? "-", accountNumber ?? "-", `a.n ${accountName ?? "-"}`].join("\n"),
    yes: "Hapus",
    no: "Kembali",
    isDangerous: true,
  });
  // An account without an id can't be named in the request, so nothing is sent for it even after a
  // yes.
  if (isSure && id !== null) read(AccountBloc).add(AccountEvent.deleteAccount({ accountId: id }));
}
