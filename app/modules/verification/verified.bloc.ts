/*
 * Keeps the step, the chosen identity photo and the progress of its upload for the verification
 * page. The bloc owns the photo file: it releases the file when another choice replaces it and
 * when the bloc closes. An upload takes the photo from the state, so choosing must come before
 * uploading.
 */
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { type PickedFile, releaseFile } from "@/platform/files";
import { submit } from "@/ui/forms/submit";
import { uploadIdentityPhoto } from "./verified.service";

export const VerifiedEvent = events<{
  changeIndex: { index: number };
  chooseImage: { image: PickedFile | null };
  uploadIdentity: void;
}>("VerifiedEvent");

export const VerifiedState = record("VerifiedState", {
  /** The current step, counted from 0. */
  index: value(0),
  /** The photo of the identity card. It is released when the page closes. */
  attachment: value<PickedFile | null>(null),
  uploading: value<Loaded<true> | null>(null),
});
export type VerifiedState = RecordOf<typeof VerifiedState>;

/** The steps in which members prove their identity. */
export class VerifiedBloc extends Bloc<EventOf<typeof VerifiedEvent>, VerifiedState> {
  /** The chosen photo outlives an expired session. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    changeIndex: ({ index }, { emit }) => emit(this.state.copyWith({ index })),
    // Releases the old photo before emitting, while the state still holds it; afterwards the new
    // photo would be released instead. A null image just clears the choice.
    chooseImage: ({ image }, { emit }) => {
      this.#releasePhoto();
      emit(this.state.copyWith({ attachment: image }));
    },
    uploadIdentity: droppable(async (_, work) => {
      const { attachment } = this.state;
      // This profile is the baseline: the service compares a freshly loaded profile with it to
      // find out whether a photo has arrived.
      const member = valueIn(read(ProfileBloc).state.user) ?? null;
      if (attachment) await submit(this, "uploading", uploadIdentityPhoto(attachment, member, this.#upload), work);
    }),
  });

  /**
   * One sender serves all uploads of this bloc, so a second attempt goes through the same sender
   * as the first.
   */
  readonly #upload = new IdempotentSender<true>();

  constructor() {
    super(VerifiedState());
  }
  override close() {
    this.#releasePhoto();
    super.close();
  }

  #releasePhoto() {
    if (this.state.attachment) releaseFile(this.state.attachment);
  }
}
