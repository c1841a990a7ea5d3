import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Correction, changesIn } from "@/core/correction";
import { type Loaded, valueIn } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { ProfileBloc, ProfileEvent, renewProfile } from "@/modules/profile/profile.bloc";
import { type PickedFile, releaseFile } from "@/platform/files";
import { submit } from "@/ui/forms/submit";
import { type AccountDetails, profileOf } from "./accountDetails";
import { submitProfileUpdate, uploadProfilePicture } from "./profileForm.service";

export const ProfileFormEvent = events<{
  /** Saves the member's changes. All other fields keep the server's values. */
  updateProfile: Correction<AccountDetails>;
  updateProfilePicture: { picture: PickedFile };
}>("ProfileFormEvent");

export const ProfileFormState = record("ProfileFormState", {
  /** Its value is the message that confirms the change. */
  saving: value<Loaded<string> | null>(null),
  uploading: value<Loaded<void> | null>(null),
});
export type ProfileFormState = RecordOf<typeof ProfileFormState>;

/**
 * Saves the member's personal data and picture, also if the member leaves the form meanwhile. Once the server has
 * confirmed a change, the profile shows it.
 */
export class ProfileFormBloc extends Bloc<EventOf<typeof ProfileFormEvent>, ProfileFormState> {
  protected readonly handlers = this.define({
    updateProfile: droppable(async (correction, work) => {
      const changes = changesIn(correction);
      const profile = read(ProfileBloc); // taken before the request: another member may have signed in after it
      const request = submitProfileUpdate(changes, sessionSignal());
      await submit(this, "saving", request, work);
      profile.add(ProfileEvent.changed({ changes: profileOf(changes) }));
    }),

    updateProfilePicture: droppable(async ({ picture }, work) => {
      const last = valueIn(read(ProfileBloc).state.user)?.profilePicturePath ?? null;
      const request = uploadProfilePicture(picture, last).finally(() => releaseFile(picture));
      // stays busy while the profile is loaded again, with the new picture
      await submit(this, "uploading", request.then(renewProfile), work);
    }),
  });

  constructor() {
    super(ProfileFormState());
  }
}
