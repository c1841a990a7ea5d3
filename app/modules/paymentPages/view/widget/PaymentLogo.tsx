/*
 * Draws a payment method's logo in a small square, fitted inside it so that wide logos aren't
 * cropped.
 */
import type { PaymentModel } from "@/modules/payment/payment.model";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";

export function PaymentLogo({ method }: { method: PaymentModel }) {
  return <NetworkImageView url={marketplacePictureUrl(method.imagePath)} fit="contain" className="size-32 rounded-4" />;
}
