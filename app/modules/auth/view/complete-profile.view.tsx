import { useEffect } from "react";
import { valueIn } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { hideKeyboard } from "@/ui/keyboard";
import { CompleteProfileBloc, CompleteProfileEvent } from "../completeProfile.bloc";
import { AccountPage, PageHeading } from "./widget/AccountPage";
import { ProfileDataStep } from "./widget/ProfileDataStep";
import { ProfilePasswordStep } from "./widget/ProfilePasswordStep";
import { ProfilePinStep } from "./widget/ProfilePinStep";

/** Three steps on one page. Only the arrow in its bar leads back; the last step, to whatever needed the profile. */
export default function CompleteProfileScreen() {
  const page = usePage();
  const [selectedStep, bloc] = useBloc(CompleteProfileBloc, (state) => state.selectedStep);
  const [userId] = useBloc(ProfileBloc, ({ user }) => valueIn(user)?.id);
  useEffect(() => {
    if (userId) bloc.add(CompleteProfileEvent.started());
  }, [bloc, userId]);
  useBack(() => true);

  const goBack = () => {
    if (selectedStep === 1) page.close();
    else bloc.add(CompleteProfileEvent.previousStep());
  };
  const save = async () => {
    hideKeyboard();
    await bloc.add(CompleteProfileEvent.submitCompleteProfile());
    if (bloc.state.isSuccess) page.close();
  };
  return (
    <AccountPage key={selectedStep} onBack={goBack}>
      <PageHeading title="Lengkapi Profil">Silahkan lengkapi profilmu untuk lanjut</PageHeading>
      {selectedStep === 1 && <ProfileDataStep />}
      {selectedStep === 2 && <ProfilePasswordStep />}
      {selectedStep === 3 && <ProfilePinStep onSave={save} />}
    </AccountPage>
  );
}
