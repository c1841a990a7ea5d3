import { UnknownOutcomeError } from "@/core/api";
import type { Failed, Waiting } from "@/core/loaded";
import type { ProductModel } from "@/modules/product/product.model";
import type { PickedFile } from "@/platform/files";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import type { UnfinishedProduct } from "./unfinishedProduct";

/** A photo in the form, picked on the phone or already on the server. */
export interface ConsignImage {
  /** The server's id; null for an identity photo, and for a photo picked on the phone, even after its upload. */
  readonly id: string | null;
  /** The URL that displays the photo. */
  readonly path: string;
  readonly isUploaded: boolean;
  /** The file picked on the phone; null for a photo that came from the server. */
  readonly file: PickedFile | null;
  /** The running or failed upload, otherwise null. A restored photo can count as failed before its first upload. */
  readonly upload: Waiting | Failed | null;
}

/** The photo slots of the form; null marks an empty slot. */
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

/** Returns the photos of a saved product. The form shows only the first ten; the others stay on the server. */
export function slotsOf({ images }: ProductModel): PhotoSlots {
  return emptySlots.map((_, index) => {
    const image = images?.[index];
    return image ? storedPhoto(image.imagePath, image.id) : null;
  });
}

export const withPhoto = (slots: PhotoSlots, index: number, photo: ConsignImage | null): PhotoSlots =>
  slots.map((last, at) => (at === index ? photo : last));

/** Adds the photos that the phone has stored, each where `withReturned` puts it. */
export const withKept = (
  slots: PhotoSlots,
  kept: readonly (PickedFile | null)[],
  upload: ConsignImage["upload"] = null,
): PhotoSlots =>
  kept.reduce((all, file, place) => (file ? withReturned(all, place, { ...pickedPhoto(file), upload }) : all), slots);

/** Adds a photo in its own slot, or in the first empty slot if its own is taken, or in an additional slot. */
export function withReturned(slots: PhotoSlots, place: number, photo: ConsignImage): PhotoSlots {
  const free = slots[place] === null ? place : slots.indexOf(null);
  return free < 0 ? [...slots, photo] : withPhoto(slots, free, photo);
}

/**
 * Moves the cover to the first filled slot, in exchange for the photo there. The cover is the photo that reached the
 * server first, because buyers see that photo first.
 */
export function withCoverFirst(slots: PhotoSlots): PhotoSlots {
  const onServer = slots.flatMap((photo) => (photo?.isUploaded ? [photo] : []));
  // photos uploaded by this form have no id yet, and are the newest
  const [cover = null] = onServer.toSorted((one, other) => ageOf(one) - ageOf(other) || 0);
  const first = slots.find(Boolean) ?? null;
  if (!cover || cover === first) return slots;
  return slots.map((photo) => (photo === first ? cover : photo === cover ? first : photo));
}
const ageOf = ({ id }: ConsignImage) => (id === null ? Number.POSITIVE_INFINITY : Number(id));

export const unsentFile = (photo: ConsignImage | null) => (photo && !photo.isUploaded ? photo.file : null);

/** Returns the photo as it was before its upload; null if only the server has it. */
export const stillOnPhone = (photo: ConsignImage | null) => (photo?.file ? pickedPhoto(photo.file) : null);

/**
 * Returns the slot numbers of the photos that still have to be uploaded. A photo that may have arrived comes first:
 * otherwise, the sender could take it for another photo.
 */
export function unsentPhotos(slots: PhotoSlots): readonly number[] {
  const unsent = slots.flatMap((photo, index) => (unsentFile(photo) ? [index] : []));
  const first = sentPhoto(slots);
  return unsent.toSorted((one, other) => Number(other === first) - Number(one === first));
}

/** True during an upload, and after an upload without a response until that upload is repeated. */
export const mayHaveArrived = (photo: ConsignImage | null) =>
  photo?.upload?.status === "waiting" || photo?.upload?.reason instanceof UnknownOutcomeError;

/** Returns the slot number of the photo that may have arrived; -1 if there is none. */
export const sentPhoto = (slots: PhotoSlots) => slots.findIndex(mayHaveArrived);

/**
 * Leaves out the stored photos that reached the server although the app was closed before the response. Photos are
 * uploaded in order, so these are the photo that may have arrived and its successors: as many as the server has received
 * since.
 */
export function withoutArrived({ texts, photos }: UnfinishedProduct, photosThere: number) {
  const first = texts.photoSent ?? 0;
  let arrived = texts.photosThere === null ? 0 : photosThere - texts.photosThere;
  return photos.map((photo, place) => (photo && place >= first && arrived-- > 0 ? null : photo));
}

/**
 * Whether the photo can be removed. This is impossible as long as the photo may have arrived. Once the server has the
 * photo, its removal needs its id, which is known only when the form is opened again.
 */
export const canRemove = (photo: ConsignImage) => (photo.isUploaded ? photo.id !== null : !mayHaveArrived(photo));
