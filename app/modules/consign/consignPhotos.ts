import type { Failed, Waiting } from "@/core/loaded";
import type { PickedFile } from "@/platform/files";
import { pictureUrl } from "@/ui/pictureUrl";
import type { ProductModel } from "../product/product.model";

/** A photo in the form: picked on the phone, or on the server already. */
export interface ConsignImage {
  /** The server's; a photo that this form has sent has none yet. */
  readonly id: string | null;
  /** Shows it. */
  readonly path: string;
  readonly isUploaded: boolean;
  /** What will be sent. */
  readonly file: PickedFile | null;
  /** How sending it goes. */
  readonly upload: Waiting | Failed | null;
}

/** One place for each photo that the form asks for; null where none is yet. */
export type PhotoSlots = readonly (ConsignImage | null)[];
export const emptySlots: PhotoSlots = Object.freeze(Array<null>(10).fill(null));

export const pickedPhoto = (file: PickedFile): ConsignImage => ({
  id: null,
  path: file.url,
  isUploaded: false,
  file,
  upload: null,
});

export const storedPhoto = (imagePath: string | null, id: number | null = null): ConsignImage => ({
  id: id === null ? null : String(id),
  path: pictureUrl(imagePath) ?? "",
  isUploaded: true,
  file: null,
  upload: null,
});

/** The photos of a saved product. The form has no place for more than ten; the others stay as they are. */
export function slotsOf({ images }: ProductModel): PhotoSlots {
  return emptySlots.map((_, index) => {
    const image = images?.[index];
    return image ? storedPhoto(image.imagePath, image.id) : null;
  });
}

export const withPhoto = (slots: PhotoSlots, index: number, photo: ConsignImage | null): PhotoSlots =>
  slots.map((last, at) => (at === index ? photo : last));

/** Puts in what was kept: each photo in its own place, or in the next free one. */
export const withKept = (
  slots: PhotoSlots,
  kept: readonly (PickedFile | null)[],
  upload: ConsignImage["upload"] = null,
): PhotoSlots =>
  kept.reduce((all, file, place) => (file ? withReturned(all, place, { ...pickedPhoto(file), upload }) : all), slots);

export const withReturned = (slots: PhotoSlots, place: number, photo: ConsignImage): PhotoSlots =>
  withPhoto(slots, slots[place] ? slots.indexOf(null) : place, photo);

/**
 * Buyers see that photo first which reached the server first. So it also stands first in the form: one that is put
 * before it changes places with it.
 */
export function withCoverFirst(slots: PhotoSlots): PhotoSlots {
  const onServer = slots.flatMap((photo) => (photo?.isUploaded ? [photo] : []));
  // what this form has sent has no number yet, and came last
  const [cover = null] = onServer.toSorted((one, other) => ageOf(one) - ageOf(other) || 0);
  const first = slots.find(Boolean) ?? null;
  if (!cover || cover === first) return slots;
  return slots.map((photo) => (photo === first ? cover : photo === cover ? first : photo));
}
const ageOf = ({ id }: ConsignImage) => (id === null ? Number.POSITIVE_INFINITY : Number(id));

export const unsentFile = (photo: ConsignImage | null) => (photo && !photo.isUploaded ? photo.file : null);

/** A photo as it was before it was sent; none of one that only the server has. */
export const stillOnPhone = (photo: ConsignImage | null) => (photo?.file ? pickedPhoto(photo.file) : null);

/** The places of those that still have to be sent. */
export const unsentPhotos = (slots: PhotoSlots): readonly number[] =>
  slots.flatMap((photo, index) => (unsentFile(photo) ? [index] : []));

/** One on its way can't be stopped, and one that has just arrived is known to the server alone. */
export const canRemove = ({ id, isUploaded, upload }: ConsignImage) =>
  isUploaded ? id !== null : upload?.status !== "waiting";
