/*
 * Shows a payment method's picture in a rounded square of fixed size, fitted whole instead of
 * cropped.
 */
import { NetworkImageView } from "@/ui/NetworkImageView";
import { masterPictureUrl } from "@/ui/pictureUrl";
import type { PaymentModel } from "../../payment.model";

export function PaymentLogo({ method }: { method: PaymentModel }) {
  return <NetworkImageView url={masterPictureUrl(method.imagePath)} fit="contain" className="size-32 rounded-4" />;
}
