import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Correction, changesIn } from "@/core/correction";
import { type Loaded, submit, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { type PickedFile, releaseFile } from "@/platform/files";
import { type AccountDetails, profileOf } from "./accountDetails";
import { submitProfileUpdate, uploadProfilePicture } from "./profileForm.service";

export const ProfileFormEvent = events<{
  /** Saves only the fields that the member has changed. */
  updateProfile: Correction<AccountDetails>;
  updateProfilePicture: { picture: PickedFile };
}>("ProfileFormEvent");

export const ProfileFormState = record("ProfileFormState", {
  /** Its value is the server's confirmation message. */
  saving: value<Loaded<string> | null>(null),
  uploading: value<Loaded<void> | null>(null),
});
export type ProfileFormState = RecordOf<typeof ProfileFormState>;

/** Saves what a form says about the member. The profile shows a change as soon as the server has confirmed it. */
export class ProfileFormBloc extends Bloc<EventOf<typeof ProfileFormEvent>, ProfileFormState> {
  protected readonly handlers = this.define({
    updateProfile: droppable(async (correction, work) => {
      const changes = changesIn(correction);
      const profile = read(ProfileBloc); // taken before the request: another member may have signed in after it
      await submit(this, "saving", submitProfileUpdate(changes, work.signal), work);
      profile.add(ProfileEvent.changed({ changes: profileOf(changes) }));
    }),

    updateProfilePicture: droppable(async ({ picture }, work) => {
      const last = valueIn(read(ProfileBloc).state.user)?.profilePicturePath ?? null;
      const upload = uploadProfilePicture(picture, last).finally(() => releaseFile(picture));
      // stays busy until the new picture shows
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
