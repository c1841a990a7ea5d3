import ChatIcon from "icon:chat-circle-dots";
import { isLoading } from "@/core/loaded";
import { useBlockBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { openPaymentPage } from "@/modules/payment/openPaymentPage";
import { openOrderChat } from "@/modules/transaction/openOrder";
import type { OrderBloc, OrderState } from "@/modules/transaction/order.bloc";
import { isTopup } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { TotalBar } from "@/ui/bars/TotalBar";
import { BorderedTapBox } from "@/ui/buttons/BorderedTapBox";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useFormResult } from "@/ui/forms/useFormResult";
import type { OrderAction, OrderBar } from "../../orderBar";
import { paymentSummary } from "../../orderBreakdown";
import { orderActions, reviewOrder, showOrderMenu } from "./orderActions";
import { RatingEntryCard } from "./RatingEntryCard";
import { UnreadDot } from "./UnreadDot";

interface OrderActionBarProps {
  bloc: OrderBloc;
  order: TransactionModel;
  bar: OrderBar | null;
}

/**
 * The bar at the bottom of an order's page, with the next step. The chat or a menu with more actions may be beside the
 * button.
 */
export function OrderActionBar({ bloc, order, bar }: OrderActionBarProps) {
  const page = usePage();
  const [state] = useBloc(bloc);
  const { isPurchase } = bloc.key;
  // the page closes when the server has confirmed the step; the member finds the order in the list of orders
  const sent = bar && sentBy(bar.action, state);
  useFormResult(sent);
  useBlockBack(isLoading(sent));

  if (!bar) return null;
  const step = { bloc, order, isPurchase, page };
  const { action } = bar;
  if (action === "review") {
    return <RatingEntryCard isPurchase={isPurchase} onRate={(rate) => void reviewOrder(step, rate)} />;
  }
  if (action === "pay") {
    const summary = paymentSummary(order, { isTopup: isTopup(order) });
    const button = { label: bar.label, onPress: () => openPaymentPage(order) };
    return <TotalBar {...summary} note={bar.note} button={button} />;
  }
  const menu = bar.beside === "chat" ? null : bar.beside;
  return (
    <BottomActionBar>
      <div className="flex flex-col gap-12">
        {bar.note && <SideStatusCard type="warning">{bar.note}</SideStatusCard>}
        <div className="flex gap-12">
          {bar.beside === "chat" && (
            <BorderedTapBox label="Chat" borderColor="line" onPress={() => openOrderChat(order, isPurchase)}>
              <ChatIcon className="size-20" />
              <UnreadDot order={order} />
            </BorderedTapBox>
          )}
          {menu && <MoreButton onPress={() => showOrderMenu(menu, step)} />}
          <Button
            label={bar.label}
            variant={bar.isFilled ? "filled" : "outlined"}
            loading={isLoading(sent)}
            onPress={() => void orderActions[action](step)}
          />
        </div>
      </div>
    </BottomActionBar>
  );
}

/**
 * The state of the request that the bar's own button has sent. Bottom sheets that send a request handle it themselves.
 */
function sentBy(action: OrderAction, { completing, receiving, processing }: OrderState) {
  const sent: Partial<Record<OrderAction, typeof completing>> = {
    finish: completing,
    confirmArrival: receiving,
    confirmSent: processing,
  };
  return sent[action] ?? null;
}
