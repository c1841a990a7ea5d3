import { useEffect, useState } from "react";
import { isGlobalRefusal, isRefusal, messageOf, needsSignIn, UnknownOutcomeError } from "@/core/api";
import { type Failed, failureOf, isLoading, type Loaded } from "@/core/loaded";
import { Button } from "../buttons/Button";
import { CodeInput } from "../fields/CodeInput";
import { codeLength } from "../fields/codeEntry";
import { hideKeyboard } from "../fields/keyboard";
import { showFailure } from "../popups/showFailure";
import { nextResendAt, ResendCodeLine } from "./ResendCodeLine";
import { useFormResult } from "./useFormResult";

interface CodeFormProps {
  /** The request that verifies the last code. */
  verifying: Loaded<unknown> | null;
  onVerify: (code: string) => void;
  resending: Loaded<unknown> | null;
  onResend: () => void;
  /** Verifies the code as soon as its sixth digit is typed. The button is then only for another try. */
  isImmediate?: boolean;
  /** Returns the error message to show. The default is `messageOf`. */
  errorOf?: (failure: Failed) => string;
}

/** Asks for a code that was sent to the user, and offers to send another one. */
export function CodeForm({
  verifying,
  onVerify,
  resending,
  onResend,
  isImmediate = false,
  errorOf = ({ reason }) => messageOf(reason),
}: CodeFormProps) {
  const [code, setCode] = useState("");
  const [isTried, setTried] = useState(false);
  const [resendAt, setResendAt] = useState(nextResendAt);
  useFormResult(resending, () => {
    setResendAt(nextResendAt());
    setTried(false);
  });
  const last = failureOf(verifying);
  // an expired session, a suspended account or a closed marketplace doesn't mean that the code is wrong
  const isAboutCode = !needsSignIn(last?.reason) && !isGlobalRefusal(last?.reason);
  const failure = isTried && isAboutCode ? last : null;
  useEffect(() => {
    if (isGlobalRefusal(last?.reason)) showFailure(last.reason);
  }, [last?.reason]);
  // if there was no response, the server may have used up the code
  const needsAnother = failure?.reason instanceof UnknownOutcomeError;
  const errorText = needsAnother
    ? "Koneksi terputus. Kirim ulang kodenya, lalu coba lagi ya."
    : failure && errorOf(failure);

  const verify = (typed: string) => {
    setTried(true);
    onVerify(typed);
  };
  return (
    <>
      <CodeInput
        label="Kode verifikasi"
        look="box"
        value={code}
        onChange={(typed) => {
          setCode(typed);
          setTried(false);
          if (typed.length === codeLength) hideKeyboard();
        }}
        onComplete={isImmediate ? verify : undefined}
        result={isRefusal(failure?.reason) ? "wrong" : undefined}
        locked={isLoading(verifying)}
        autoFocus
      />
      {errorText && (
        <p role="alert" className="text-12 text-danger">
          {errorText}
        </p>
      )}
      <Button
        label="Verifikasi"
        enabled={isImmediate || code.length === codeLength}
        loading={isLoading(verifying)}
        onPress={() => verify(code)}
      />
      <ResendCodeLine
        wording={isImmediate ? "contact" : "link"}
        availableAt={needsAnother ? new Date(0) : resendAt}
        loading={isLoading(resending)}
        onResend={onResend}
      />
    </>
  );
}
