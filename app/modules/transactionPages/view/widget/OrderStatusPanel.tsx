/*
 * Shows where an order stands and what its buyer or seller should know about it. The result of one
 * `statusOf` call selects the notices: those on cancellation and complaint go directly under the
 * status line, while the buyer's next step and the safety warning are passed to `OrderFacts` as
 * children and end up below its rows. The side comes from the bloc's key, and the order from the
 * caller, so the panel can also draw the incomplete data of a tapped card.
 */
import ArrowIcon from "icon:caret-right";
import { openSnatchExplanation } from "@/modules/bidding/openSnatchExplanation";
import { OrderComplaintCard } from "@/modules/complaint/OrderComplaintCard";
import { OrderStatusLine } from "@/modules/transaction/OrderStatusLabel";
import { openOrderHistory } from "@/modules/transaction/openOrder";
import type { OrderBloc } from "@/modules/transaction/order.bloc";
import { isAccountItem, isPaid, orderStatusLine, statusOf } from "@/modules/transaction/orderStatus";
import { automaticEnds } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { TextLink } from "@/ui/buttons/TextLink";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { OrderFacts } from "./OrderFacts";
import { CancelRequestNotice, SafetyWarning, SellerCancelledNotice } from "./OrderNotices";

/** The status of an order, with notices for its buyer or its seller. */
export function OrderStatusPanel({ bloc, order }: { bloc: OrderBloc; order: TransactionModel }) {
  // `isSnatch` is compared with 1 further down and not used as a truth value. Otherwise a 0 would
  // reach `above`, and React would print it as text.
  const { isPurchase } = bloc.key;
  const { requestCancelStatus, cancellationReason, cancelType, cancelAt, isSnatch } = order;
  const status = statusOf(order);
  // A request to cancel matters only in these two statuses. Once the order moves on, its notice
  // disappears even if `requestCancelStatus` is still set.
  const isEarly = status === "waitConfirmation" || status === "waitDelivery";
  // Overlaps with `isEarly` in "waitConfirmation": a buyer who has asked to cancel then sees the
  // request's notice above the facts and the next step below them.
  const isUnanswered = status === "waitPayment" || status === "waitConfirmation";
  // an unknown status counts as unpaid, but a buyer who has paid must not be asked to pay again
  const paymentStep = isPaid(order) ? "Pesanan kamu sedang kami proses." : "Segera lakukan pembayaran!";
  // An unpaid order in "waitPayment" asks for payment, and a paid one says that it is being
  // processed. The text about the seller is the fallback for every other status, but the card is
  // drawn only while `isUnanswered` holds, so members see it in "waitConfirmation" alone.
  const nextStep = status === "waitPayment" ? paymentStep : "Menunggu penjual menerima pesanan kamu.";
  return (
    <>
      <div className="flex flex-col gap-12 px-16 pt-8 pb-16">
        <div className="flex items-center justify-between gap-12">
          <OrderStatusLine {...orderStatusLine(order)} />
          {!isAccountItem(order) && (
            <span className="shrink-0 text-12 text-brand">
              <TextLink standalone onPress={() => openOrderHistory(order)}>
                Lihat Detail
              </TextLink>
            </span>
          )}
        </div>
        {requestCancelStatus && isEarly && (
          <CancelRequestNotice status={requestCancelStatus} reason={cancellationReason} />
        )}
        {cancelType === 2 && cancelAt && status === "declined" && <SellerCancelledNotice order={order} />}
        {status === "complained" && <OrderComplaintCard bloc={bloc} order={order} />}
      </div>
      <OrderFacts
        order={order}
        isPurchase={isPurchase}
        above={isSnatch === 1 && !isPurchase && <SnatchedRow />}
        ends={automaticEnds(order)}
        isDone={status === "complete"}
      >
        {isPurchase && isUnanswered && (
          <>
            <SideStatusCard type="warning">{nextStep}</SideStatusCard>
            <SafetyWarning />
          </>
        )}
      </OrderFacts>
    </>
  );
}

/** Says that several buyers wanted the goods, and leads to an explanation. The seller earns more in this case. */
const SnatchedRow = () => (
  <button
    type="button"
    onClick={() => void openSnatchExplanation()}
    className="mt-4 mb-8 flex items-center justify-between rounded-8 bg-surface px-12 py-8 font-medium text-12 active:opacity-70"
  >
    Sold Melalui Proses Tikung
    <ArrowIcon className="size-16 text-ink-300" />
  </button>
);
