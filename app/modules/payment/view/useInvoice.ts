import { useEffect, useEffectEvent } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { onActiveChange } from "@/platform/appState";
import { type Invoice, openPaymentSuccess } from "../openPaymentPage";
import { PaymentDetailBloc, PaymentDetailEvent } from "../paymentDetail.bloc";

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

  const isPaid = valueIn(detailOrder)?.statusPayment === "PAID";
  useEffect(() => {
    if (isPaid) openPaymentSuccess(invoice);
  }, [isPaid, invoice]);
  return { detailOrder, refresh };
}
