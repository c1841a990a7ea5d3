/*
 * Shows a bottom sheet in which the member picks a bank account and confirms the withdrawal. The
 * accounts come from AccountBloc, the balance from the profile, and the choice is stored in
 * WithdrawBloc, which reads it when the payout begins. Until the accounts are loaded, nothing can
 * be confirmed; if there are none, the main button leads to the page for adding one instead. Both
 * ways forward close the sheet first.
 */
import SelectedIcon from "icon:check-circle-fill";
import AddIcon from "icon:plus";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AccountBloc, AccountEvent } from "@/modules/bankAccount/account.bloc";
import { BankAccountDetails } from "@/modules/bankAccount/BankAccountDetails";
import { maxAccounts } from "@/modules/bankAccount/bankAccount.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { ButtonPair } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { PicturedInput } from "@/ui/fields/PicturedInput";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { WithdrawBloc, WithdrawEvent } from "../../withdraw.bloc";

/** Lets the member choose the bank account that gets the whole balance. */
export const showWithdrawForm = () => showBottomSheetView(() => <WithdrawFormSheet />, { maxHeight: "85%" });

function WithdrawFormSheet() {
  const sheet = usePage();
  const [accounts, accountBloc] = useBloc(AccountBloc, (state) => state.accounts);
  // Only for the warning text. The request carries the account and the proof but no amount, so a
  // missing or old balance here doesn't change what is paid out.
  const [balance] = useBloc(ProfileBloc, (state) => valueIn(state.user)?.balance);
  // The selection is kept in the bloc and not in the sheet, because proceedWithdraw carries no
  // account and takes selectedBankId from the state.
  const [{ selectedBankId, isWithdrawing }, bloc] = useBloc(WithdrawBloc);
  const refresh = () => accountBloc.add(AccountEvent.refresh());
  // Without a value while the accounts aren't loaded. That differs from an empty list: without a
  // value, the add button is hidden and "Withdraw" is disabled, while an empty list turns the
  // right button into "Tambah Rekening".
  const known = valueIn(accounts);
  // a deleted account is no longer selected
  const selected = known?.find(({ id }) => id !== null && id === selectedBankId);
  // Closes the sheet before the new page opens, so that the form isn't left open beneath it.
  const add = () => {
    sheet.close();
    void pushNamedRoute("add-account");
  };
  // Reached only with an account that is still in the list, because the button is disabled without
  // one. The sheet closes before the event is sent, as the bloc then asks for the PIN. The bloc
  // outlives the sheet and finishes the withdrawal on its own.
  const withdraw = () => {
    sheet.close();
    bloc.add(WithdrawEvent.proceedWithdraw());
  };
  return (
    <SheetFrame
      title="Pilih Rekening Kamu"
      action={
        known &&
        known.length < maxAccounts && (
          <button type="button" aria-label="Tambah Rekening" onClick={add} className={`text-brand ${tapArea}`}>
            <AddIcon className="size-20" />
          </button>
        )
      }
      footer={
        <ButtonPair
          left={{ label: "Kembali", onPress: () => sheet.close() }}
          right={
            known?.length === 0
              ? { label: "Tambah Rekening", onPress: add }
              : { label: "Withdraw", enabled: !!selected, loading: isWithdrawing, onPress: withdraw }
          }
        />
      }
    >
      <div className="flex flex-col gap-8 pb-8 text-12 leading-135">
        <LoadedView
          of={accounts}
          retry={refresh}
          failure="section"
          skeleton={<Skeleton preset="cardList" count={3} cardHeight={72} gap={8} gapAbove={false} padded={false} />}
        >
          {(all) => (
            <div role="radiogroup" aria-label="Rekening" className="flex flex-col gap-8">
              {all.map((account) => {
                const { id } = account;
                // The id is the key of the row, ties the label to its radio button and is what the
                // event sends, so an account without one can't be offered.
                if (id === null) return null;
                return (
                  <label key={id} htmlFor={`account-${id}`} className="flex flex-col">
                    <PicturedInput
                      id={`account-${id}`}
                      type="radio"
                      name={`${sheet.id} account`}
                      checked={account === selected}
                      onChange={() => bloc.add(WithdrawEvent.setSelectedBankAccounts({ accountId: id }))}
                    >
                      <span className="flex w-full items-center gap-12 rounded-4 border border-black/20 bg-white p-12">
                        <BankAccountDetails account={account} />
                        {account === selected && <SelectedIcon className="size-20 shrink-0 text-brand" />}
                      </span>
                    </PicturedInput>
                  </label>
                );
              })}
              {!all.length && <p>Kamu belum punya rekening. Tambah dulu untuk menerima saldomu ya.</p>}
            </div>
          )}
        </LoadedView>
        <SideStatusCard type="warning">
          Sisa saldo <b className="font-medium">{formatRupiah(balance)}</b> akan terambil semua.
        </SideStatusCard>
      </div>
    </SheetFrame>
  );
}
