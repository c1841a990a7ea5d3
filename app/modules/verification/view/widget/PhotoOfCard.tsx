import type { PickedFile } from "@/platform/files";
import { identityCardRatio } from "@/services/media";

/** A photo that is still on the phone. */
export const PhotoOfCard = ({ photo, className }: { photo: PickedFile; className: string }) => (
  <img
    src={photo.url}
    alt="Foto KTP kamu"
    className={`rounded-8 bg-white/15 object-cover ${className}`}
    style={{ aspectRatio: identityCardRatio }}
  />
);
