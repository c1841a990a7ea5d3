import { isGone, needsSignIn, UnknownOutcomeError } from "@/core/api";
import type { Work } from "@/core/bloc";
import { type Failed, failed, waiting } from "@/core/loaded";
import { type PickedFile, releaseFile } from "@/platform/files";
import { NetworkError } from "@/platform/http";
import { showFailure } from "@/ui/popups/showFailure";
import type { ConsignBloc, ConsignState } from "./consign.bloc";
import { deleteImage } from "./consign.service";
import {
  type ConsignImage,
  canRemove,
  mayHaveArrived,
  type PhotoSlots,
  pickedPhoto,
  unsentFile,
  unsentPhotos,
  withCoverFirst,
  withPhoto,
  withReturned,
} from "./consignPhotos";
import type { ProductSender } from "./productSender";

/**
 * Adds, removes and uploads the photos of a form. The seller may change other photos during a request. Each response is
 * therefore applied to the latest photos.
 */
export class PhotoUploader {
  /** `sender` returns the form's current sender: a form whose product was deleted gets a new one. */
  constructor(
    private readonly form: Pick<ConsignBloc, "state">,
    private readonly sender: () => ProductSender,
  ) {}

  get #photos(): PhotoSlots {
    return this.form.state.imagePaths;
  }
  #show(imagePaths: PhotoSlots, { emit }: Work<ConsignState>) {
    emit(this.form.state.copyWith({ imagePaths }));
  }

  add(place: number, file: PickedFile, work: Work<ConsignState>) {
    this.#show(withCoverFirst(withPhoto(this.#photos, place, pickedPhoto(file))), work);
  }

  /** Removes a photo from the form and from the server. If the deletion fails, the photo returns to the form. */
  async remove(place: number, work: Work<ConsignState>) {
    const { productId } = this.form.state;
    const photo = this.#photos[place];
    if (!photo || !canRemove(photo)) return;
    this.#show(withPhoto(this.#photos, place, null), work);
    if (photo.file) releaseFile(photo.file);
    if (photo.id === null || productId === null) return;
    try {
      await deleteImage(photo.id, productId);
    } catch (error) {
      if (!isGone(error)) {
        this.#show(withCoverFirst(withReturned(this.#photos, place, photo)), work);
        showFailure(error);
        throw error;
      }
    }
    this.sender().photoDeleted();
  }

  /**
   * Uploads the photos one by one, so that each can fail separately. If the cover fails, the others wait, because the
   * first photo to arrive becomes the cover. Returns the number of photos that are still missing on the server.
   */
  async upload(session: AbortSignal, work: Work<ConsignState>): Promise<number> {
    for (const place of unsentPhotos(this.#photos)) {
      const failure = await this.#uploadOne(place, session, work);
      const hasCover = this.#photos.some((photo) => photo?.isUploaded);
      if (failure && (!hasCover || isCutOff(failure) || session.aborted)) break;
    }
    return unsentPhotos(this.#photos).length;
  }

  /** Uploads one photo. Returns the failure, or null on success. */
  async #uploadOne(place: number, session: AbortSignal, work: Work<ConsignState>): Promise<Failed | null> {
    const photo = this.#photos[place];
    const file = photo && unsentFile(photo);
    if (!file) return null;
    const show = (changes: Partial<ConsignImage>) =>
      this.#show(withPhoto(this.#photos, place, { ...photo, ...changes }), work);
    show({ upload: waiting });
    try {
      await this.sender().sendPhoto(file, session);
      show({ upload: null, isUploaded: true });
      return null;
    } catch (reason) {
      // the session had expired before the app could find out whether the earlier upload has arrived
      const upload = failed(needsSignIn(reason) && mayHaveArrived(photo) ? new UnknownOutcomeError() : reason);
      show({ upload });
      return upload;
    }
  }
}

/** True if there was no usable response: trying the other photos would only keep the seller waiting. */
const isCutOff = ({ reason }: Failed) => reason instanceof NetworkError || reason instanceof UnknownOutcomeError;
