import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { purchases } from "@/modules/payment/beginPayment";
import { PaymentForm } from "./widget/PaymentForm";

/**
 * The payment page of every purchase except a top-up. A reloaded page has lost its purchase, and the buyer starts
 * again.
 */
export default function PaymentPage({ is_cart }: { is_cart: boolean }) {
  const purchase = purchases.at(usePage());
  useEffect(() => {
    if (!purchase) goToNamedRoute(is_cart ? "cart" : "navigation");
  }, [purchase, is_cart]);
  return purchase && <PaymentForm purchase={purchase} />;
}
