/*
 * Shows a top-up's status line above the facts of its order, and decides which notices go between
 * them. The payment status and the top-up status are looked at separately, because an unpaid order
 * needs other words than one being processed.
 */
import { OrderStatusLine } from "@/modules/transaction/OrderStatusLabel";
import { type TransactionVoucherTopupStatusType, topupStatusLabel } from "@/modules/transaction/orderStatus";
import { automaticEnds } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { OrderFacts } from "./OrderFacts";
import { SafetyWarning } from "./OrderNotices";

interface TopupStatusPanelProps {
  order: TransactionModel;
  isPurchase: boolean;
  status: TransactionVoucherTopupStatusType;
}

/** The status of a top-up, with the time of its automatic cancellation, but not of its automatic completion. */
export function TopupStatusPanel({ order, isPurchase, status }: TopupStatusPanelProps) {
  const isUnpaid = order.statusPayment === "PENDING";
  // For a buyer, an unpaid order wins over an open one: "pending" and unpaid asks for payment,
  // "processing" and paid says that the order is in progress. A seller sees no status card, and
  // the safety warning only while payment is pending.
  const isOpen = status === "pending" || status === "processing";
  return (
    <>
      <div className="px-16 pt-8 pb-16">
        <OrderStatusLine {...topupStatusLabel(status)} />
      </div>
      <OrderFacts
        order={order}
        isPurchase={isPurchase}
        ends={automaticEnds(order.copyWith({ autoFinishAt: null }))}
        isDone={status === "completed"}
      >
        {isPurchase && (isUnpaid || isOpen) && (
          <SideStatusCard type="warning">
            {isUnpaid ? "Segera lakukan pembayaran!" : "Pesanan kamu sedang kami proses."}
          </SideStatusCard>
        )}
        {(isUnpaid || (isPurchase && isOpen)) && <SafetyWarning />}
      </OrderFacts>
    </>
  );
}
