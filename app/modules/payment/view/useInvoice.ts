import { useEffect, useEffectEvent } from "react";
import { type Loaded, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { onActiveChange } from "@/platform/appState";
import { useHasPassed } from "@/ui/countdown";
import { type Invoice, openPaymentSuccess } from "../openPaymentPage";
import { PaymentDetailBloc, PaymentDetailEvent } from "../paymentDetail.bloc";
import type { PaymentDetailModel } from "../paymentDetail.model";

/**
 * Follows an invoice that waits for its money, and moves on to the success page once that is there. Most people pay in
 * another app, so it looks again whenever they come back.
 */
export function useInvoice(invoice: Invoice) {
  const page = usePage();
  const bloc = usePageBloc(() => new PaymentDetailBloc(invoice));
  const [{ detailOrder }] = useBloc(bloc);
  const refresh = () => bloc.add(PaymentDetailEvent.getDetailPayment());

  const lookAgain = useEffectEvent(() => void refresh());
  useEffect(() => {
    const stops = [onActiveChange((isActive) => isActive && !page.isCovered && lookAgain()), page.onUncover(lookAgain)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [page]);

  const isPaid = isPaidIn(detailOrder);
  useEffect(() => {
    if (isPaid) openPaymentSuccess(invoice);
  }, [isPaid, invoice]);

  // only the server knows when an order is over: it may still count money that has just come
  const isTimeUp = useHasPassed(valueIn(detailOrder)?.expiredAt ?? null);
  const isOver = valueIn(detailOrder)?.statusPayment === "EXPIRED";
  useEffect(() => {
    if (!isTimeUp || isPaid || isOver) return;
    lookAgain();
    const asking = setInterval(() => page.isCovered || lookAgain(), 10_000);
    return () => clearInterval(asking);
  }, [isTimeUp, isPaid, isOver, page]);

  /** Asks the server. */
  const checkIsPaid = async () => {
    await refresh();
    return isPaidIn(bloc.state.detailOrder);
  };
  return { detailOrder, refresh, isOver, checkIsPaid };
}

const isPaidIn = (detailOrder: Loaded<PaymentDetailModel>) => valueIn(detailOrder)?.statusPayment === "PAID";
