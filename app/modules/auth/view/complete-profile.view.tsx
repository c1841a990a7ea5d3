import { useEffect } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { useFormResult } from "@/ui/forms/useFormResult";
import { LoadedView } from "@/ui/loading/LoadedView";
import { CompleteProfileBloc, CompleteProfileEvent } from "../completeProfile.bloc";
import { AccountFormPage, PageHeading } from "./widget/AccountFormPage";
import { ProfileDataStep } from "./widget/ProfileDataStep";
import { ProfilePasswordStep } from "./widget/ProfilePasswordStep";
import { ProfilePinStep } from "./widget/ProfilePinStep";

/**
 * Three steps on one page. Only the arrow in the top bar goes back. After the last step, the member returns to the page
 * below.
 */
export default function CompleteProfileScreen() {
  const page = usePage();
  const [{ selectedStep, saving }, bloc] = useBloc(CompleteProfileBloc);
  useFormResult(saving);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  const userId = valueIn(user)?.id;
  useEffect(() => {
    if (userId) bloc.add(CompleteProfileEvent.started());
  }, [bloc, userId]);
  useBack(() => true);

  const goBack = () => {
    if (isLoading(saving)) return;
    if (selectedStep === 1) page.close();
    else bloc.add(CompleteProfileEvent.previousStep());
  };
  return (
    <AccountFormPage key={selectedStep} onBack={goBack}>
      <PageHeading title="Lengkapi Profil">Silahkan lengkapi profilmu untuk lanjut</PageHeading>
      <LoadedView of={user} retry={() => profile.add(ProfileEvent.started())}>
        {() => (
          <>
            {selectedStep === 1 && <ProfileDataStep />}
            {selectedStep === 2 && <ProfilePasswordStep />}
            {selectedStep === 3 && <ProfilePinStep />}
          </>
        )}
      </LoadedView>
    </AccountFormPage>
  );
}
