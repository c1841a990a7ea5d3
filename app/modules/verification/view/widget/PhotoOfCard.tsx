import type { PickedFile } from "@/platform/files";
import { identityCardRatio } from "@/services/media";

/** Shows the photo of the identity card that the member has taken or chosen. */
export const PhotoOfCard = ({ photo, className }: { photo: PickedFile; className: string }) => (
  <img
    src={photo.url}
    alt="Foto KTP kamu"
    className={`rounded-8 bg-white/15 object-cover ${className}`}
    style={{ aspectRatio: identityCardRatio }}
  />
);
