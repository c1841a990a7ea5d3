/*
 * Collects an e-mail address and hands it to a `ForgotPasswordBloc` that belongs to this page. The
 * button and the field's own submit share one path, and the bloc's `sending` value then drives the
 * button's spinner, the saving state of the form and `useFormResult`.
 */
import EmailIcon from "icon:envelope-simple";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { TextField } from "@/ui/fields/TextField";
import { isValidEmail } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { ForgotPasswordBloc, ForgotPasswordEvent } from "../forgotPassword.bloc";
import { AccountFormPage, PageHeading } from "./widget/AccountFormPage";

export default function ForgotPasswordScreen() {
  const [{ sending }, bloc] = useBloc(usePageBloc(() => new ForgotPasswordBloc()));
  useFormResult(sending);
  /** Undefined until the user types. */
  const [email, setEmail] = useState<string>();
  // An untouched field is judged as empty text here, but the error below tests for `undefined`
  // separately, so nothing is reported before the first keystroke.
  const isValid = isValidEmail(email ?? "");

  const submit = () => {
    // The button is disabled for a wrong address, but submitting from the field gets here too, so
    // the check is repeated. `!email` also rules out `undefined` for the event.
    if (!email || !isValid) return;
    hideKeyboard();
    bloc.add(ForgotPasswordEvent.forgotPassword({ email }));
  };
  return (
    <AccountFormPage>
      <PageHeading title="Lupa Password">Kode verifikasi akan dikirim ke alamat email.</PageHeading>
      <FormFields saving={sending} className="contents">
        <TextField
          label="Email"
          hint="Masukkan emailmu"
          kind="email"
          autoComplete="email"
          icon={EmailIcon}
          value={email ?? ""}
          onChange={setEmail}
          onSubmit={submit}
          errorText={email === undefined || isValid ? "" : "Format email tidak sesuai"}
        />
      </FormFields>
      <Button label="Submit" enabled={isValid} loading={isLoading(sending)} onPress={submit} />
    </AccountFormPage>
  );
}
