/*
 * Shows the slots and reports each addition or removal to the parent, which holds the photos.
 */
import type { PickedFile } from "@/platform/files";
import { openMediaPickerSheet } from "@/services/media";
import { PhotoSlot } from "@/ui/fields/PhotoSlot";

/** Three slots for photos. Each photo stays in its slot when another is removed. */
export type Photos = readonly (PickedFile | null)[];
/**
 * Null marks an empty slot, so the length stays at three.
 */
export const noPhotos: Photos = [null, null, null];

interface ComplaintPhotosProps {
  photos: Photos;
  /**
   * Takes a function instead of a finished list, because the picker answers later. Applied to the
   * latest photos, it doesn't undo a change made in the meantime.
   */
  onChange: (change: (last: Photos) => Photos) => void;
}
export function ComplaintPhotos({ photos, onChange }: ComplaintPhotosProps) {
  const put = (place: number, photo: PickedFile | null) =>
    onChange((last) => last.map((one, index) => (index === place ? photo : one)));
  return (
    <div className="grid grid-cols-3 gap-16">
      {photos.map((photo, place) => (
        <PhotoSlot
          key={place}
          label={`komplain ${place + 1}`}
          url={photo?.url}
          onAdd={() => openMediaPickerSheet((picked) => put(place, picked))}
          onRemove={() => put(place, null)}
        />
      ))}
    </div>
  );
}
