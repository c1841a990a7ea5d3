/*
 * Gathers a name, an optional referral code and the consent to the terms. The main path settles
 * the code, checks the name, asks the user to confirm, and only then fills `SignUpBloc` and opens
 * the next page. The Google and Apple buttons skip all of this except the consent. When the page
 * goes away, `SignUpBloc` and `ReferralBloc` are both reset.
 */
import { useEffect, useState } from "react";
import type { EventOf } from "@/core/bloc";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { TermsCheckbox } from "@/ui/forms/terms";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { ReferralBloc, ReferralEvent } from "../referral.bloc";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountFormPage, PageHeading, StepProgress } from "./widget/AccountFormPage";
import { NameField, nameError } from "./widget/NameField";
import { ReferralField, settleReferralCode } from "./widget/ReferralField";
import { SocialButtons } from "./widget/SocialButtons";

/** The first step of a registration. The later steps open above this page, so closing it ends the registration. */
export default function SignUpScreen() {
  const page = usePage();
  const [fullName, setFullName] = useState("");
  const [referralCode, setReferralCode] = useState("");
  const [isCheckingCode] = useBloc(ReferralBloc, ({ loading }) => loading);
  const [acceptsTerms, setAcceptsTerms] = useState(false);
  const [showTermsError, setShowTermsError] = useState(false);
  const { form, errors, isReady } = useFormCheck({ fullName: nameError(fullName, "Nama Lengkap harus diisi.") });
  // The arrow function returns `forgetRegistration` as the cleanup, so it runs when the page
  // unmounts, not when it opens. The page must stay mounted under the later steps, or their
  // answers would be lost.
  useEffect(() => forgetRegistration, []);

  const goOn = async () => {
    const code = await settleReferralCode(referralCode);
    // `undefined` means that the code couldn't be settled. An empty string is a valid outcome, for
    // no code, so the test mustn't be shortened to `!code`. The name is checked only after this,
    // so its error waits for the code.
    if (code === undefined || !isReady()) return;
    const isSure = await askToConfirm({
      message: "Anda yakin data yang dimasukkan sudah benar?",
      yes: "Ya, Benar",
      no: "Batal",
    });
    if (!isSure) return;
    // Whatever its name says, this event is used here to hand over the name and the code, and the
    // page that opens is "input-data". That page sends the same event with its own answers.
    read(SignUpBloc).add(SignUpEvent.navigateToInputPassword({ fullName, referralCode: code }));
    pushNamedRoute("input-data");
  };
  // The "Sign Up" button is disabled without consent, but the social buttons can still be pressed,
  // so a press without consent has to show the error instead of sending the event.
  const signUpBy = (event: EventOf<typeof SignUpEvent>) => {
    setShowTermsError(!acceptsTerms);
    if (acceptsTerms) read(SignUpBloc).add(event);
  };
  // Ticking the box removes the error at once. Unticking doesn't bring it back; that takes another
  // press on a social button.
  const acceptTerms = (accepts: boolean) => {
    setAcceptsTerms(accepts);
    if (accepts) setShowTermsError(false);
  };

  return (
    <AccountFormPage>
      <StepProgress step={1} />
      <PageHeading title="Sign Up">Selamat datang di Velunda</PageHeading>
      <div ref={form}>
        <NameField hint="Budi Santoso" value={fullName} onChange={setFullName} errorText={errors.fullName} />
      </div>
      <ReferralField value={referralCode} onChange={setReferralCode} />
      <div>
        <TermsCheckbox chapter="akun-pengguna" value={acceptsTerms} onChange={acceptTerms} />
        {showTermsError && (
          <p role="alert" className="text-10 text-danger">
            Kamu belum menyetujui Syarat dan Ketentuan
          </p>
        )}
      </div>
      <Button label="Sign Up" enabled={acceptsTerms} loading={isCheckingCode} onPress={goOn} />
      <SocialButtons
        onGoogle={() => signUpBy(SignUpEvent.signUpByGoogle())}
        onApple={() => signUpBy(SignUpEvent.signUpByApple())}
      />
      <p className="text-center text-12">
        Sudah punya akun?{" "}
        <span className="text-brand">
          <TextLink standalone onPress={() => page.close()}>
            Sign In
          </TextLink>
        </span>
      </p>
    </AccountFormPage>
  );
}

/**
 * Both blocs outlive this page, so without the reset the next registration would start with the
 * old answers and the old referral code.
 */
function forgetRegistration() {
  read(SignUpBloc).add(SignUpEvent.started());
  read(ReferralBloc).add(ReferralEvent.started());
}
