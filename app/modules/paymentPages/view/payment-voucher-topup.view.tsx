import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { purchases } from "@/modules/payment/beginPayment";
import { PaymentForm } from "./widget/PaymentForm";

/** The payment page of a top-up. A reloaded page has lost its purchase, and the buyer starts again with the top-up. */
export default function TopupPaymentPage() {
  const purchase = purchases.at(usePage());
  useEffect(() => {
    if (!purchase) goToNamedRoute("topup-view");
  }, [purchase]);
  return purchase && <PaymentForm purchase={purchase} />;
}
