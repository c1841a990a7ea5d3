/*
 * An info tip for fee rows, which says that third parties charge the fee.
 */
import { InfoTip } from "@/ui/buttons/InfoTip";

export const PaymentFeeInfo = () => (
  <InfoTip
    title="Fee Pembayaran"
    text="Velunda tidak meminta fee pembayaran. Sebaliknya, biaya tersebut dikenakan oleh pihak ketiga yang menyediakan layanan pembayaran."
    buttonText="Oke"
  />
);
