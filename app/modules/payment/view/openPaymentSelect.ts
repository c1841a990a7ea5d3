import { pushNamedRoute } from "@/core/navigator";
import { handedOver } from "@/core/page";
import type { PaymentBloc } from "../payment.bloc";

/** Shows all the ways in which a purchase can be paid. */
export function openPaymentSelect(bloc: PaymentBloc) {
  blocs.to(pushNamedRoute("payment-select").entry, bloc);
}

/** Whose methods each open page shows. A reloaded one has lost them. */
export const blocs = handedOver<PaymentBloc>();
