import { AssetImage } from "@/ui/AssetImage";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { masterPictureUrl } from "@/ui/pictureUrl";

interface TopupPictureProps {
  /** What was bought, as the server calls it. */
  type: string | null | undefined;
  path: string | null | undefined;
  /** Size and shape. */
  className: string;
}

/** Credit and data packages have a picture of the app's own, all else that of its game or voucher. */
export function TopupPicture({ type, path, className }: TopupPictureProps) {
  if (type === "pulsa") return <AssetImage path="image/topup-pulsa.svg" className={className} />;
  if (type === "data_package") return <AssetImage path="image/topup-data.svg" className={className} />;
  return <NetworkImageView url={masterPictureUrl(path && `master/${path}`)} className={className} />;
}
