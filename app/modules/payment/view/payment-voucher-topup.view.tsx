import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { purchases } from "../beginPayment";
import { PaymentForm } from "./widget/PaymentForm";

/** The last page before a top-up is ordered. A reloaded one has lost what it was for: the purchase begins again. */
export default function TopupPaymentPage() {
  const purchase = purchases.at(usePage());
  useEffect(() => {
    if (!purchase) goToNamedRoute("topup-view");
  }, [purchase]);
  return purchase && <PaymentForm purchase={purchase} />;
}
