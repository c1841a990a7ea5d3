/*
 * Leads a member through the data, password and PIN steps. `CompleteProfileBloc` holds the
 * selected step and takes the events for starting, stepping back and submitting, while this page
 * decides when to close. Once saving has succeeded, it also closes pages beneath it.
 */
import { useEffect } from "react";
import { readStack } from "@/core/navigator";
import { type Page, useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { CompleteProfileBloc, CompleteProfileEvent } from "../completeProfile.bloc";
import { ProfileDataStep } from "./widget/ProfileDataStep";
import { ProfilePasswordStep } from "./widget/ProfilePasswordStep";
import { ProfilePinStep } from "./widget/ProfilePinStep";

/** Three steps on one page. Only the arrow in its bar leads back. */
export default function CompleteProfileScreen() {
  const page = usePage();
  const [selectedStep, bloc] = useBloc(CompleteProfileBloc, (state) => state.selectedStep);
  const [userId] = useBloc(ProfileBloc, ({ user }) => user?.id);
  // Waits for the user's id, which may come after the first render. Depending on the id alone
  // keeps other changes to the user from starting the form again.
  useEffect(() => {
    if (userId) bloc.add(CompleteProfileEvent.started());
  }, [bloc, userId]);
  useBack(() => true);

  const goBack = () => {
    if (selectedStep === 1) page.close();
    else bloc.add(CompleteProfileEvent.previousStep());
  };
  const save = async () => {
    // Reads the state from the bloc after the wait, because values from this render would be out
    // of date. Without success the form stays open.
    await bloc.add(CompleteProfileEvent.submitCompleteProfile());
    if (bloc.state.isSuccess) leave(page);
  };
  return (
    <>
      <AppTopBar
        title={
          <>
            Lengkapi Profil
            <span className="block truncate font-normal text-12 text-grey">
              Silahkan lengkapi profilmu untuk lanjut
            </span>
          </>
        }
        onBack={goBack}
      />
      {selectedStep === 1 && <ProfileDataStep />}
      {selectedStep === 2 && <ProfilePasswordStep />}
      {selectedStep === 3 && <ProfilePinStep onSave={save} />}
    </>
  );
}

/** Closes the form and up to two pages that led to it; the lowest one stays. */
function leave(form: Page) {
  // With the form at index 5, this closes 3, 4 and 5. At index 2 the lower bound is 1, so 1 and 2
  // close and index 0 stays. If the form is no longer in the stack, `top` is -1 and the slice is
  // empty.
  const stack = readStack();
  const top = stack.findIndex(({ id }) => id === form.id);
  for (const entry of stack.slice(Math.max(1, top - 2), top + 1)) entry.close();
}
