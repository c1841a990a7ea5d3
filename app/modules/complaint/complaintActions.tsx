import { pushNamedRoute } from "@/core/navigator";
import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { ComplaintActionEvent } from "./complaintAction.bloc";
import { acceptableSolution, solutions } from "./complaintSolution";
import { AcceptComplaintSheet } from "./view/widget/AcceptComplaintSheet";
import { ActionSheet } from "./view/widget/ActionSheet";
import { ApproveSolutionComplaintSheet } from "./view/widget/ApproveSolutionComplaintSheet";
import { CancelComplaintSheet } from "./view/widget/CancelComplaintSheet";

/*
 * What buyer and seller can do about a complaint. Most functions open a sheet for one order. The sheet closes once the
 * server has confirmed the action.
 */

/**
 * Asks the seller to confirm "Selesaikan Komplain". With `confirmReplacement`, asks a buyer who gets a replacement.
 * Does nothing if there is no solution to accept.
 */
export function openAcceptComplaint(order: TransactionModel, { confirmReplacement = false } = {}) {
  const solution = acceptableSolution(order);
  if (solution === null) return;
  const isRefund = solution === solutions.fullRefund;
  const id = order.complainOfficialStore?.id;
  if (isRefund || !confirmReplacement) {
    return showBottomSheetView<string>(() => <AcceptComplaintSheet order={order} isRefund={isRefund} />);
  }
  if (!id) return;
  return showBottomSheetView<string>(() => (
    <ActionSheet
      of={{ id: orderNumber(order), isPurchase: true }}
      event={ComplaintActionEvent.confirmReplacementComplaint({ id })}
      title="Selesaikan komplain"
      message="Apakah kamu yakin ingin menyelesaikan komplain ini?"
      no="Kembali"
      yes="Konfirmasi"
    />
  ));
}

/** Asks the seller to confirm "Terima Solusi". */
export function openApproveSolution(order: TransactionModel) {
  return showBottomSheetView<string>(() => <ApproveSolutionComplaintSheet order={order} />, {
    dismissible: false,
    draggable: false,
  });
}

export function requestAdminHelp(order: TransactionModel, isBuyer: boolean) {
  if (order.helpAdmin === 1) {
    const message = "Anda telah mengajukan bantuan admin sebelumnya";
    return void showMessageSheet({ title: "Maaf", message });
  }
  showBottomSheetView(() => (
    <ActionSheet
      of={{ id: orderNumber(order), isPurchase: isBuyer }}
      event={ComplaintActionEvent.complaintAdminHelp()}
      title="Konfirmasi"
      message="Bantuan admin hanya untuk jenis komplain yang tidak mencapai kesepakatan antara dua belah pihak. Meminta bantuan admin?"
      no="Batalkan"
      yes="Ya"
    />
  ));
}

/** Asks the buyer to confirm "Batalkan Komplain". */
export function openCancelComplaintConfirm(order: TransactionModel) {
  return showBottomSheetView<string>(() => <CancelComplaintSheet order={order} />);
}

/** Asks a buyer to confirm that a game's item was sent back. Unlike an account, an item needs no login data. */
export async function confirmReturnAccountItem(order: TransactionModel, { id: chargeId }: ComplaintChargeModel) {
  const confirmed = await showBottomSheetView<string>(() => (
    <ActionSheet
      of={{ id: orderNumber(order), isPurchase: true }}
      event={ComplaintActionEvent.confirmReturnAccountItem({ chargeId, listData: [] })}
      title="Konfirmasi Retur Account atau Item Game"
      message="Konfirmasi retur pesanan ini?"
      no="Kembali"
      yes="Konfirmasi"
    />
  ));
  if (confirmed !== undefined) tellReturned({ isAccount: false });
}

/** Confirms to the buyer that the account or item was returned. */
export function tellReturned({ isAccount }: { isAccount: boolean }) {
  showMessageSheet({
    title: `Retur ${isAccount ? "Akun" : "Item"} Game Berhasil`,
    message: "Kamu telah berhasil melakukan konfirmasi retur.",
    image: <AssetImage path="image/success.svg" width={160} />,
    fullHeight: true,
  });
}

/** Opens the page where a buyer enters the receipt number of the returned parcel. */
export function openComplaintReceiptInput(orderId: number, { isCertified }: { isCertified: boolean }) {
  return pushNamedRoute<string>("input-receipt", {
    transaction_id: orderId,
    is_complaint: true,
    is_certified: isCertified,
  });
}
