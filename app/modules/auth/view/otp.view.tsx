/*
 * Sends the entered code, or the wish for a new one, to `SignUpBloc`, each time with the address
 * from the page's props. `CodeForm` shows the progress and the error that come back in the bloc's
 * state.
 */
import { goToNamedRoute, readStack, returnToPage } from "@/core/navigator";
import { useBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { CodeForm } from "@/ui/forms/CodeForm";
import { otpErrorMsg, SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountFormPage, PageHeading, StepProgress } from "./widget/AccountFormPage";

/** Asks for the code that was mailed to the new member. "Back" leads to the sign-in page: the account exists. */
export default function EmailVerificationScreen({ email }: { email: string }) {
  const [state, bloc] = useBloc(SignUpBloc);
  useBack(() => {
    // If the sign-in page is still in the stack, the pages above it are left; otherwise it has to
    // be opened by name.
    if (readStack().some(({ name }) => name === "auth")) returnToPage("auth");
    else goToNamedRoute("auth");
    // Reports "back" as handled, so that it doesn't also close this page in the usual way.
    return true;
  });
  return (
    <AccountFormPage>
      <PageHeading title="Verifikasi Email">
        Kami telah mengirim kode verifikasi ke alamat email <b>{email}</b>
      </PageHeading>
      <StepProgress step={4} />
      <CodeForm
        verifying={state.verifying}
        onVerify={(code) => bloc.add(SignUpEvent.verifyEmail({ email, code }))}
        errorOf={() => otpErrorMsg(state)}
        resending={state.resending}
        onResend={() => bloc.add(SignUpEvent.resendVerificationCode({ email }))}
      />
    </AccountFormPage>
  );
}
