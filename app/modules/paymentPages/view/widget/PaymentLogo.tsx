import type { PaymentModel } from "@/modules/payment/payment.model";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { masterPictureUrl } from "@/ui/pictures/pictureUrl";

export function PaymentLogo({ method }: { method: PaymentModel }) {
  return <NetworkImageView url={masterPictureUrl(method.imagePath)} fit="contain" className="size-32 rounded-4" />;
}
