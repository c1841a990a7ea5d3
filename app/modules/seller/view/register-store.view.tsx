import { useEffect } from "react";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { useBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { isSeller } from "@/modules/store/ownStore";
import { DarkTopBar } from "@/ui/DarkTopBar";
import { SegmentedProgressBar } from "@/ui/SegmentedProgressBar";
import { RegisterStoreBloc, RegisterStoreEvent } from "../registerStore.bloc";
import { SellerBenefits } from "./widget/SellerBenefits";
import { SellerConsent } from "./widget/SellerConsent";
import { SellerRegistered } from "./widget/SellerRegistered";
import { StorePhoneVerification } from "./widget/StorePhoneVerification";

const steps = [SellerBenefits, SellerConsent, StorePhoneVerification, SellerRegistered];

/** Makes a member a seller, in four steps. */
export default function RegisterStorePage() {
  const [registerStep, bloc] = useBloc(RegisterStoreBloc, (state) => state.registerStep);
  const [isRegistered] = useBloc(ProfileBloc, (state) => isSeller(valueIn(state.user) ?? null));
  useEffect(() => void read(ProfileBloc).add(ProfileEvent.started()), []);

  // nobody opens a second store
  const step = isRegistered ? steps.length : registerStep;
  useBack(() => {
    const isOnTheWay = step === 2 || step === 3;
    if (isOnTheWay) bloc.add(RegisterStoreEvent.setRegisterStep({ step: step - 1 }));
    return isOnTheWay;
  });
  const Step = steps[step - 1];
  return (
    <>
      <DarkTopBar title="Daftar Sebagai Seller" />
      <div className="relative px-16 pb-16">
        <SegmentedProgressBar count={steps.length} current={step - 1} color="white" expand cumulative />
      </div>
      {Step && (
        <div
          key={step}
          className="relative mb-(--keyboard) flex min-h-0 flex-1 flex-col overflow-y-auto rounded-t-8 bg-white p-16 pb-[calc(16*var(--u)+var(--safe-bottom))]"
        >
          <Step />
        </div>
      )}
    </>
  );
}
