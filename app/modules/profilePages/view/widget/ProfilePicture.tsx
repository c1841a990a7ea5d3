/*
 * Shows the picture at the given path and passes a newly picked file to the parent, which does the
 * upload. The state of that upload comes back as a prop: while it is loading, the picture is
 * dimmed under a spinner. The new picture appears once the parent passes its path.
 */
import { isLoading, type Loaded } from "@/core/loaded";
import type { PickedFile } from "@/platform/files";
import { openMediaPickerSheet } from "@/services/media";
import { Spinner } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { useFormResult } from "@/ui/forms/useFormResult";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { pictureUrl } from "@/ui/pictures/pictureUrl";

interface ProfilePictureProps {
  path: string | null;
  uploading: Loaded<void> | null;
  onPick: (picture: PickedFile) => void;
}

/** The member's picture, with a link for changing it. */
export function ProfilePicture({ path, uploading, onPick }: ProfilePictureProps) {
  useFormResult(uploading, () => {}); // no message: the new picture shows
  // A file of 0 bytes is dropped without a message, and the parent doesn't hear of it.
  const pick = (picture: PickedFile) => picture.size > 0 && onPick(picture);
  return (
    <div className="flex flex-col items-center gap-8 text-12 text-brand">
      <span className="relative flex items-center justify-center">
        <span className={isLoading(uploading) ? "opacity-50" : ""}>
          <NetworkAvatar url={pictureUrl(path)} size={72} label="Foto profil" />
        </span>
        {isLoading(uploading) && (
          <span className="absolute">
            <Spinner label="Sedang upload foto" />
          </span>
        )}
      </span>
      <TextLink
        standalone
        onPress={() => {
          // The link still looks the same during an upload, but a tap then does nothing, so no
          // second picture can be picked.
          if (!isLoading(uploading)) openMediaPickerSheet(pick, { width: 1080, height: 1920, quality: 75 });
        }}
      >
        Edit
      </TextLink>
    </div>
  );
}
