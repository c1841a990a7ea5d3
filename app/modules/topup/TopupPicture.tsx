import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";

interface TopupPictureProps {
  /** The kind of purchase, as the server names it: "pulsa", "data_package", or another kind for games. */
  type: string | null | undefined;
  path: string | null | undefined;
  /** Size and shape of the picture. */
  className: string;
}

/** The picture of a purchase: the app's own for phone credit and data packages, otherwise the game's at `path`. */
export function TopupPicture({ type, path, className }: TopupPictureProps) {
  if (type === "pulsa") return <AssetImage path="image/topup-pulsa.svg" className={className} />;
  if (type === "data_package") return <AssetImage path="image/topup-data.svg" className={className} />;
  return <NetworkImageView url={marketplacePictureUrl(path && `master/${path}`)} className={className} />;
}
