import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Correction, changesIn } from "@/core/correction";
import { type Loaded, submit, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { type PickedFile, releaseFile } from "@/platform/files";
import { type AccountDetails, profileOf } from "./accountDetails";
import { ProfileBloc, ProfileEvent } from "./profile.bloc";
import { submitProfileUpdate, uploadProfilePicture } from "./profileForm.service";

export const ProfileFormEvent = events<{
  /** Only what he has changed counts. */
  updateProfile: Correction<AccountDetails>;
  updateProfilePicture: { picture: PickedFile };
}>("ProfileFormEvent");

export const ProfileFormState = record("ProfileFormState", {
  /** The server confirms with a message. */
  saving: value<Loaded<string> | null>(null),
  uploading: value<Loaded<void> | null>(null),
});
export type ProfileFormState = RecordOf<typeof ProfileFormState>;

/** Sends on what one open form says of the member. The profile shows it as soon as the server has confirmed. */
export class ProfileFormBloc extends Bloc<EventOf<typeof ProfileFormEvent>, ProfileFormState> {
  protected readonly handlers = this.define({
    updateProfile: droppable(async (correction, work) => {
      const changes = changesIn(correction);
      const profile = read(ProfileBloc); // of this session, whoever signs in meanwhile
      await submit(this, "saving", submitProfileUpdate(changes, work.signal), work);
      profile.add(ProfileEvent.changed({ changes: profileOf(changes) }));
    }),

    updateProfilePicture: droppable(async ({ picture }, work) => {
      const last = valueIn(read(ProfileBloc).state.user)?.profilePicturePath ?? null;
      const upload = uploadProfilePicture(picture, last).finally(() => releaseFile(picture));
      // busy until the new one shows
      await submit(
        this,
        "uploading",
        upload.then(() => read(ProfileBloc).add(ProfileEvent.started())),
        work,
      );
    }),
  });

  constructor() {
    super(ProfileFormState());
  }
}
