/*
 * Puts together the page of a store's order around one `OrderBloc`, which the status panel, the
 * shipping section and the action bar share. `OrderPage` calls the content function with `isWhole`
 * false while only the tapped card's data is known, and with true once the order is loaded. Until
 * then, skeletons take the place of the other party, the shipping and the payment. The chat button
 * and the bottom bar receive the loaded order only.
 */
import ChatIcon from "icon:chat-circle-dots";
import { usePageBloc } from "@/core/useBloc";
import { ShippingDetailsSection } from "@/modules/shipping/ShippingDetailsSection";
import { openOrderChat } from "@/modules/transaction/openOrder";
import { OrderBloc } from "@/modules/transaction/order.bloc";
import { isAccountItem, statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { tapArea } from "@/ui/buttons/tapArea";
import { SectionBand } from "@/ui/content/DividerLine";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { orderBar } from "../orderBar";
import { AccountSection } from "./widget/AccountSection";
import { OrderActionBar } from "./widget/OrderActionBar";
import { OrderedProducts } from "./widget/OrderedProducts";
import { OrderPage } from "./widget/OrderPage";
import { OrderStatusPanel } from "./widget/OrderStatusPanel";
import { OtherPartyRow } from "./widget/OtherPartyRow";
import { PaymentBreakdownSection } from "./widget/PaymentBreakdownSection";
import { TransactionAlertBanner } from "./widget/TransactionAlertBanner";
import { UnreadDot } from "./widget/UnreadDot";

interface DetailTransactionProps {
  transaction_id: number;
  is_purchase: boolean;
}

/** The page of an order from one store, for its buyer or its seller. */
export default function DetailTransactionView({ transaction_id: id, is_purchase: isPurchase }: DetailTransactionProps) {
  // The side is part of the bloc's key. The status panel and the action bar read `isPurchase` from
  // that key and not from a prop, so the value given here also decides which notices and buttons
  // they show.
  const bloc = usePageBloc(() => new OrderBloc({ id, isPurchase }));
  return (
    <OrderPage
      bloc={bloc}
      actions={(order) => <ChatButton order={order} isPurchase={isPurchase} />}
      foot={(order) => <OrderActionBar bloc={bloc} order={order} bar={orderBar(order, isPurchase)} />}
    >
      {(order, isWhole) => (
        <>
          <OrderStatusPanel bloc={bloc} order={order} />
          {isPurchase && ["onDelivery", "delivered"].includes(statusOf(order)) && (
            <div className="px-16 pt-12 empty:hidden">
              <TransactionAlertBanner />
            </div>
          )}
          {isWhole ? <OtherPartyRow order={order} isPurchase={isPurchase} /> : <WaitingParty />}
          <OrderedProducts order={order} />
          {isWhole ? (
            <>
              <AccountSection shown={{ key: bloc.key, order }} />
              <SectionBand />
              {!isAccountItem(order) && (
                <>
                  <ShippingDetailsSection bloc={bloc} order={order} />
                  <SectionBand />
                </>
              )}
              <PaymentBreakdownSection order={order} isPurchase={isPurchase} />
            </>
          ) : (
            <>
              <SectionBand />
              <Skeleton preset="cardList" count={3} cardHeight={90} />
            </>
          )}
        </>
      )}
    </OrderPage>
  );
}

/**
 * Holds the place of `OtherPartyRow`, between the status panel and the products, until the whole
 * order is there. Without it, the products would move down by a full row at that moment.
 */
const WaitingParty = () => (
  <SkeletonShimmer>
    <div className="flex justify-between px-16 py-12">
      <SkeletonBox className="h-20 w-90 rounded-4" />
      <SkeletonBox className="h-20 w-120 rounded-4" />
    </div>
  </SkeletonShimmer>
);

/** The chat button in the header. It is hidden while the order waits for payment or confirmation. */
function ChatButton({ order, isPurchase }: { order: TransactionModel; isPurchase: boolean }) {
  // Only these two statuses hide the button, so declined, complained and complete orders keep
  // their chat. A new status shows the button too, unless it is added to this list.
  if (["waitPayment", "waitConfirmation"].includes(statusOf(order))) return null;
  return (
    <button
      type="button"
      aria-label={isPurchase ? "Chat Penjual" : "Chat Pembeli"}
      onClick={() => openOrderChat(order, isPurchase, "header")}
      className={tapArea}
    >
      <ChatIcon className="size-24" />
      <UnreadDot order={order} />
    </button>
  );
}
