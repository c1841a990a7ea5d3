import { pushNamedRoute } from "@/core/navigator";
import { AssetImage } from "@/ui/AssetImage";
import { showBottomSheetView } from "@/ui/sheet";
import { showMessageSheet } from "@/ui/showMessageSheet";
import type { TransactionModel } from "../transaction/transaction.model";
import { orderNumber } from "../transaction/transaction.service";
import type { ComplaintChargeModel } from "./complaint.model";
import { ComplaintActionEvent } from "./complaintAction.bloc";
import { acceptableSolution, solutions } from "./complaintSolution";
import { AcceptComplaintSheet } from "./view/widget/AcceptComplaintSheet";
import { ActionSheet } from "./view/widget/ActionSheet";
import { ApproveSolutionComplaintSheet } from "./view/widget/ApproveSolutionComplaintSheet";
import { CancelComplaintSheet } from "./view/widget/CancelComplaintSheet";

/*
 * What buyer and seller do about a complaint. Each call opens a sheet that acts on its own order, and closes by the
 * server's word; the promise tells that word.
 */

/** "Selesaikan Komplain": of the seller, or of a buyer who has got other goods. Opens nothing where nothing is agreed. */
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

/** "Terima Solusi". */
export function openApproveSolution(order: TransactionModel) {
  return showBottomSheetView<string>(() => <ApproveSolutionComplaintSheet order={order} />, {
    dismissible: false,
    draggable: false,
  });
}

export function requestAdminHelp(order: TransactionModel, isBuyer: boolean) {
  if (order.helpAdmin === 1) {
    const message = "Anda telah mengajukan bantuan admin sebelumnya";
    return void showMessageSheet({ title: "Maaf", message, align: "center" });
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

/** "Batalkan Komplain". */
export function openCancelComplaintConfirm(order: TransactionModel) {
  return showBottomSheetView<string>(() => <CancelComplaintSheet order={order} />);
}

/** A buyer has sent a game's item back, for which nothing needs to be told. */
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

/** What has gone back, and that the seller knows it. */
export function tellReturned({ isAccount }: { isAccount: boolean }) {
  showMessageSheet({
    title: `Retur ${isAccount ? "Akun" : "Item"} Game Berhasil`,
    message: "Kamu telah berhasil melakukan konfirmasi retur.",
    image: <AssetImage path="image/success.svg" width={160} />,
    align: "center",
    fullHeight: true,
  });
}

/** Where a buyer types the number of the parcel that goes back. */
export function openComplaintReceiptInput(orderId: number, { isCertified }: { isCertified: boolean }) {
  return pushNamedRoute<string>("input-receipt", {
    transaction_id: orderId,
    is_complaint: true,
    is_certified: isCertified,
  });
}
