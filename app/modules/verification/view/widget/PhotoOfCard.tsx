import type { PickedFile } from "@/platform/files";
import { identityCardRatio } from "@/services/media";

/** Shows a photo that is on the phone and has not been sent yet. */
export const PhotoOfCard = ({ photo, className }: { photo: PickedFile; className: string }) => (
  <img
    src={photo.url}
    alt="Foto KTP kamu"
    className={`rounded-8 bg-white/15 object-cover ${className}`}
    style={{ aspectRatio: identityCardRatio }}
  />
);
