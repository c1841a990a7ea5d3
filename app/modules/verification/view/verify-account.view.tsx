/*
 * Chooses what a member sees on the verification page from the status in the profile: the
 * rejection, a notice, or one of four steps. The page creates one VerifiedBloc and hands it down,
 * so the step, the photo and the upload state are shared by all the views. Each step moves on by
 * sending a new index to the bloc, and the back action lowers it. After an upload, the member
 * confirms a sheet, the profile is renewed and the page closes.
 */
import { useEffect } from "react";
import { isLoading } from "@/core/loaded";
import { useBack, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { OwnProfile } from "@/modules/profile/OwnProfile";
import { renewProfile } from "@/modules/profile/profile.bloc";
import { type UserModel, verificationOf } from "@/modules/profile/profile.model";
import { reviewNotice } from "@/modules/profile/verificationPrompts";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { useFormResult } from "@/ui/forms/useFormResult";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { SegmentedProgressBar } from "@/ui/progress/SegmentedProgressBar";
import { VerifiedBloc, VerifiedEvent } from "../verified.bloc";
import { IdentityPhotoStep } from "./widget/IdentityPhotoStep";
import { RejectedIdentity } from "./widget/RejectedIdentity";
import { NothingToDo, RegistrationStatusStep, VerificationConsentStep, VerificationIntroStep } from "./widget/steps";

/** Leads members through the identity verification. Loads the profile again, as the known status may be outdated. */
export default function VerifyAccountPage() {
  const bloc = usePageBloc(() => new VerifiedBloc());
  useEffect(() => void renewProfile(), []);
  return (
    <div className="relative flex min-h-0 flex-1 flex-col bg-gradient-to-b from-brand-dark to-[#061c33] text-white">
      <AppTopBar title="Verifikasi Identitas" color="white" background="transparent" />
      <OwnProfile>{(member) => <Verification user={member} bloc={bloc} />}</OwnProfile>
    </div>
  );
}

function Verification({ user, bloc }: { user: UserModel; bloc: VerifiedBloc }) {
  const page = usePage();
  const [{ index, uploading }] = useBloc(bloc);
  const status = verificationOf(user);
  // The index counts only while the steps are shown. If the renewed profile brings another status,
  // going back no longer walks through hidden steps.
  const isOnTheWay = status === "UNVERIFIED" && index > 0;
  // The page stays open until the sheet is done. The renewal is started but not awaited, so
  // closing doesn't depend on the network.
  useFormResult(uploading, async () => {
    await showSentSheet();
    renewProfile();
    page.close();
  });
  // Returning true means that the back action is dealt with here. During an upload nothing
  // happens; at index 2 the member goes to 1; at index 0 the result is false and the page can be
  // left.
  useBack(() => {
    if (isLoading(uploading)) return true;
    if (!isOnTheWay) return false;
    bloc.add(VerifiedEvent.changeIndex({ index: index - 1 }));
    return true;
  });
  // scrolls to the top of each new step
  useEffect(() => {
    // StepFrame sets this id on its scrolling element, so the two must keep the same name.
    if (index >= 0) document.getElementById("verification-step")?.scrollTo(0, 0);
  }, [index]);

  // The early returns come after all hooks, because React needs the same hooks in each render and
  // the status can change while the page is open.
  if (status === "REJECTED") return <RejectedIdentity user={user} bloc={bloc} />;
  if (status !== "UNVERIFIED") {
    return <NothingToDo {...(status === "VERIFIED" ? verifiedNotice : reviewNotice)} onBack={() => page.back()} />;
  }
  const goTo = (next: number) => () => void bloc.add(VerifiedEvent.changeIndex({ index: next }));
  // The position in this array is the index in the bloc, so inserting a step means renumbering the
  // goTo calls. The photo step has no onNext, as it ends with the upload.
  const steps = [
    <VerificationIntroStep key="intro" onNext={goTo(1)} />,
    <RegistrationStatusStep key="status" user={user} onNext={goTo(2)} />,
    <VerificationConsentStep key="consent" onNext={goTo(3)} />,
    <IdentityPhotoStep key="photo" bloc={bloc} />,
  ];
  return (
    <>
      <div className="px-16 pb-8">
        <SegmentedProgressBar count={steps.length} current={index} color="white" expand cumulative />
      </div>
      {steps[index]}
    </>
  );
}

const verifiedNotice = { title: "Akun Registered", message: "Identitas kamu sudah terverifikasi." };

/**
 * Returns the promise of the sheet, which the page awaits before it closes.
 */
const showSentSheet = () =>
  showMessageSheet({
    title: "Pengajuan Verifikasi Terkirim",
    message: "Terima kasih atas partisipasi dalam meningkatkan kepercayaan pelanggan.",
    image: <AssetImage path="image/success.svg" width={180} />,
    fullHeight: true,
    dismissible: false,
    buttonText: "OK",
  });
