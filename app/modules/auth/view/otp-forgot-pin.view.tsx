/*
 * Takes the verification code of the forgotten-PIN flow and sends it to `PinBloc`, either as soon
 * as it is complete or by the button. The same bloc handles a request for another code, and its
 * `resend` value restarts the waiting time.
 */
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, useBlocListener } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { CodeInput } from "@/ui/fields/CodeInput";
import { codeLength } from "@/ui/fields/codeEntry";
import { nextResendAt, ResendCodeLine } from "@/ui/forms/ResendCodeLine";
import { PinBloc, PinEvent } from "../pin.bloc";
import { AccountFormPage, PageHeading } from "./widget/AccountFormPage";

export default function ForgotPinCodeScreen() {
  const page = usePage();
  const [resending, bloc] = useBloc(PinBloc, (state) => state.resend);
  const [code, setCode] = useState("");
  // React calls `nextResendAt` once, on the first render, so the first waiting time counts from
  // the opening of the page.
  const [resendAt, setResendAt] = useState(nextResendAt);
  useBlocListener(PinBloc, (previous, next) => {
    // Without the comparison, any other change in the bloc would restart the wait while an old
    // `resend` result is still "there".
    if (previous.resend !== next.resend && next.resend?.status === "there") setResendAt(nextResendAt());
  });
  // Takes the code as an argument, so `onComplete` needn't wait until `code` has been rendered.
  const send = (complete: string) => bloc.add(PinEvent.sendOtpCodeForgotPin({ code: complete, page }));
  return (
    <AccountFormPage>
      <PageHeading title="Lupa PIN">Silahkan masukkan Kode Verifikasi untuk proses lupa PIN</PageHeading>
      <CodeInput look="box" label="Kode Verifikasi" value={code} onChange={setCode} onComplete={send} autoFocus />
      <Button label="Verifikasi" enabled={code.length === codeLength} onPress={() => send(code)} />
      <ResendCodeLine
        wording="pin"
        availableAt={resendAt}
        loading={isLoading(resending)}
        onResend={() => bloc.add(PinEvent.resendOtp({ page }))}
      />
    </AccountFormPage>
  );
}
