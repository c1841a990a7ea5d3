import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { goToNamedRoute, readStack, returnToPage } from "@/core/navigator";
import { useBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/Button";
import { CodeInput } from "@/ui/CodeInput";
import { codeLength } from "@/ui/codeEntry";
import { hideKeyboard } from "@/ui/keyboard";
import { nextResendAt, ResendCodeLine } from "@/ui/ResendCodeLine";
import { otpErrorMsg, SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountFormPage, PageHeading, StepProgress } from "./widget/AccountFormPage";

/** Asks for the code that was mailed to a newcomer. Back leads to the sign-in page: he is registered already. */
export default function EmailVerificationScreen({ email }: { email: string }) {
  const [state, bloc] = useBloc(SignUpBloc);
  const isVerifying = isLoading(state.verifying);
  const [code, setCode] = useState("");
  const [showCodeError, setShowCodeError] = useState(false);
  const [resendAt, setResendAt] = useState(nextResendAt);
  const errorText = showCodeError ? otpErrorMsg(state) : "";
  useBack(() => {
    if (readStack().some(({ name }) => name === "auth")) returnToPage("auth");
    else goToNamedRoute("auth");
    return true;
  });

  const type = (typed: string) => {
    setCode(typed);
    setShowCodeError(false);
  };
  const verify = () => {
    setShowCodeError(true);
    bloc.add(SignUpEvent.verifyEmail({ email, code }));
  };
  const resend = async () => {
    await bloc.add(SignUpEvent.resendVerificationCode({ email }));
    setResendAt(nextResendAt());
  };

  return (
    <AccountFormPage>
      <PageHeading title="Verifikasi Email">
        Kami telah mengirim kode verifikasi ke alamat email <b>{email}</b>
      </PageHeading>
      <StepProgress step={4} />
      <CodeInput
        label="Kode verifikasi"
        look="box"
        value={code}
        onChange={type}
        onComplete={hideKeyboard}
        result={errorText ? "wrong" : undefined}
        locked={isVerifying}
        autoFocus
      />
      {errorText && (
        <p role="alert" className="text-12 text-danger">
          {errorText}
        </p>
      )}
      <Button
        label="Verifikasi"
        fullWidth
        enabled={code.length === codeLength}
        loading={isVerifying}
        onPress={verify}
      />
      <ResendCodeLine availableAt={resendAt} loading={isLoading(state.resending)} onResend={resend} />
    </AccountFormPage>
  );
}
