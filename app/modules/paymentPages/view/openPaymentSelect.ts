import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import type { PaymentBloc } from "../payment.bloc";

/** Opens the page with all payment methods for a purchase. */
export function openPaymentSelect(bloc: PaymentBloc) {
  blocs.to(pushNamedRoute("payment-select").entry, bloc);
}

/** The payment bloc of each open page with all payment methods. A reloaded page has lost its bloc. */
export const blocs = pageData<PaymentBloc>();
