import { useEffect, useEffectEvent } from "react";
import { failureOf, isLoading, type Loaded, valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { type Invoice, openPaymentSuccess } from "@/modules/payment/openPaymentPage";
import { onActiveChange } from "@/platform/appState";
import { unsubscribeAll } from "@/platform/runtime";
import { useIsCountdownOver } from "@/ui/countdown";
import { showFailure } from "@/ui/popups/showFailure";
import { PaymentDetailBloc, PaymentDetailEvent } from "../paymentDetail.bloc";
import type { PaymentDetailModel } from "../paymentDetail.model";

/**
 * Watches an invoice, and opens the success page when the payment has arrived. The member may pay in another app, so
 * the invoice is loaded again when they return.
 */
export function useInvoice(invoice: Invoice) {
  const page = usePage();
  const bloc = usePageBloc(() => new PaymentDetailBloc(invoice));
  const [{ detailOrder }] = useBloc(bloc);
  const refresh = async () => {
    await bloc.add(PaymentDetailEvent.getDetailPayment());
    // the event is ignored while an earlier request is running: this waits for that request
    await bloc.until(({ detailOrder }) => !isLoading(detailOrder));
  };

  const lookAgain = useEffectEvent(() => void refresh());
  useEffect(() => {
    const onReturn = (isActive: boolean) => {
      if (isActive && !page.isCovered) lookAgain();
    };
    return unsubscribeAll(onActiveChange(onReturn), page.onUncover(lookAgain));
  }, [page]);

  const isPaid = isPaidIn(detailOrder);
  useEffect(() => {
    if (isPaid) openPaymentSuccess(invoice);
  }, [isPaid, invoice]);

  // only the server decides when an order has expired: it may still accept a payment that has just arrived
  const isTimeUp = useIsCountdownOver(valueIn(detailOrder)?.expiredAt ?? null);
  const isOver = valueIn(detailOrder)?.statusPayment === "EXPIRED";
  useEffect(() => {
    if (!isTimeUp || isPaid || isOver) return;
    lookAgain();
    const asking = setInterval(() => {
      if (!page.isCovered) lookAgain();
    }, 10_000);
    return () => clearInterval(asking);
  }, [isTimeUp, isPaid, isOver, page]);

  /** Asks the server whether the invoice is paid. Returns null if the request fails. */
  const checkIsPaid = async (): Promise<boolean | null> => {
    await refresh();
    const failure = failureOf(bloc.state.detailOrder);
    if (!failure) return isPaidIn(bloc.state.detailOrder);
    showFailure(failure.reason);
    return null;
  };
  return { detailOrder, refresh, isOver, checkIsPaid };
}

const isPaidIn = (detailOrder: Loaded<PaymentDetailModel>) => valueIn(detailOrder)?.statusPayment === "PAID";
