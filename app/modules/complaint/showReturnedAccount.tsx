/*
 * Collects the login data of a game's account from the buyer in a bottom sheet, sends it with the
 * id of the fine through a ComplaintActionBloc that the sheet creates for itself, and runs
 * tellReturned once the sheet closes with a result.
 */
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AccountForm } from "@/modules/transaction/AccountCredentialsSheet";
import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { ComplaintActionBloc, ComplaintActionEvent } from "./complaintAction.bloc";
import { tellReturned } from "./complaintActions";

/** Lets a buyer return a game's account: asks for its current login data, which the seller needs. */
export async function showReturnedAccount(order: TransactionModel, charge: ComplaintChargeModel) {
  const confirmed = await showBottomSheetView<string>(() => (
    <ReturnedAccountSheet order={order} chargeId={charge.id} />
  ));
  // A sheet that ends with undefined has no confirmed return, so the buyer is told nothing.
  if (confirmed !== undefined) tellReturned({ isAccount: true });
}

function ReturnedAccountSheet({ order, chargeId }: { order: TransactionModel; chargeId: number }) {
  const own = usePageBloc(() => new ComplaintActionBloc({ id: orderNumber(order), isPurchase: true }));
  // The bloc's acting state goes to the form as its sending state, so the form follows the request
  // that onSend starts.
  const [acting, bloc] = useBloc(own, (state) => state.acting);
  return (
    <AccountForm
      order={order}
      recipient="penjual"
      sending={acting}
      onSend={(listData) => void bloc.add(ComplaintActionEvent.confirmReturnAccountItem({ chargeId, listData }))}
    />
  );
}
