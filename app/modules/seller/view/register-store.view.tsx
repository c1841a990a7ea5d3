/*
 * Chooses between the registration steps and a page that only verifies the phone number, depending
 * on the member's profile and on how far the registration has come. The current step lives in
 * RegisterStoreBloc, where the back handler changes it, and the page follows. Someone who already
 * is a seller never gets the earlier steps, only the phone page or the last step.
 */
import { type ReactNode, useEffect } from "react";
import { read } from "@/core/blocs";
import { isLoading, valueIn } from "@/core/loaded";
import { useBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, renewProfile } from "@/modules/profile/profile.bloc";
import { isSeller } from "@/modules/store/ownStore";
import { DarkTopBar } from "@/ui/bars/DarkTopBar";
import { useFormResult } from "@/ui/forms/useFormResult";
import { SegmentedProgressBar } from "@/ui/progress/SegmentedProgressBar";
import { RegisterStoreBloc, RegisterStoreEvent } from "../registerStore.bloc";
import { SellerBenefits } from "./widget/SellerBenefits";
import { SellerConsent } from "./widget/SellerConsent";
import { SellerRegistered } from "./widget/SellerRegistered";
import { StorePhoneVerification } from "./widget/StorePhoneVerification";

/** Registers the member as a seller. An existing seller can verify the phone number here. */
export default function RegisterStorePage() {
  const [registerStep] = useBloc(RegisterStoreBloc, (state) => state.registerStep);
  const [member] = useBloc(ProfileBloc, (state) => valueIn(state.user) ?? null);
  // Asks for a new profile once when the page opens, since the choice below depends on whether the
  // member is a seller and has a verified phone.
  useEffect(() => void renewProfile(), []);

  if (!isSeller(member)) return <Registration step={registerStep} />;
  // A member who becomes a seller during the steps is past step 1. Without this check, a profile
  // without a verified phone would switch them to the phone page instead of the last step.
  const hasJustRegistered = registerStep > 1;
  if (!hasJustRegistered && !member?.phoneVerifiedAt) return <PhoneOfSeller />;
  // a seller can't open a second store
  return <Registration step={steps.length} />;
}

/**
 * The order is the order of the registration. Steps count from 1, so step 3 is steps[2].
 */
const steps = [SellerBenefits, SellerConsent, StorePhoneVerification, SellerRegistered];

function Registration({ step }: { step: number }) {
  const [isOpening] = useBloc(RegisterStoreBloc, (state) => isLoading(state.verifying));
  useBack(() => {
    const isOnTheWay = step === 2 || step === 3;
    // while the store is being opened, "back" does nothing
    if (isOnTheWay && !isOpening) read(RegisterStoreBloc).add(RegisterStoreEvent.setRegisterStep({ step: step - 1 }));
    // Steps 2 and 3 keep "back" to themselves, even while it does nothing. The first and the last
    // step leave it to the page's usual handling.
    return isOnTheWay;
  });
  // A step outside 1 to 4 gives undefined, and then no card is drawn. The card's key is the step,
  // so each step starts with a fresh card, scrolled to the top.
  const Step = steps[step - 1];
  return (
    <>
      <DarkTopBar title="Daftar Sebagai Seller" />
      <div className="relative px-16 pb-16">
        <SegmentedProgressBar count={steps.length} current={step - 1} color="white" expand cumulative />
      </div>
      {Step && (
        <Card key={step}>
          <Step />
        </Card>
      )}
    </>
  );
}

function PhoneOfSeller() {
  // Passes on the verification only once it has a result. While it is loading or has failed, the
  // value is null.
  const [verified] = useBloc(RegisterStoreBloc, ({ verifying }) => (verifying?.status === "there" ? verifying : null));
  useFormResult(verified);
  return (
    <>
      <DarkTopBar title="Toko Saya" />
      <Card>
        <StorePhoneVerification />
      </Card>
    </>
  );
}

const Card = ({ children }: { children: ReactNode }) => (
  <div className="relative mb-(--keyboard) flex min-h-0 flex-1 flex-col overflow-y-auto rounded-t-8 bg-white p-16 pb-[calc(16*var(--u)+var(--safe-bottom))]">
    {children}
  </div>
);
