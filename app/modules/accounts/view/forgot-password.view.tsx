/*
 * Collects an email address and passes it to `ForgotPasswordBloc`. The typed text lives in this
 * component, while the loading flag comes from the bloc. The button and the field share `submit`,
 * which closes the page only when the bloc reports success.
 */
import EmailIcon from "icon:envelope-simple";
import { useState } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { BackButton } from "@/ui/AppTopBar";
import { Button } from "@/ui/Button";
import { isValidEmail } from "@/ui/format/texts";
import { hideKeyboard } from "@/ui/keyboard";
import { TextField } from "@/ui/TextField";
import { ForgotPasswordBloc, ForgotPasswordEvent } from "../forgotPassword.bloc";

export default function ForgotPasswordScreen() {
  const page = usePage();
  const [{ isLoading }, bloc] = useBloc(ForgotPasswordBloc);
  /** Nothing before the first key. */
  const [email, setEmail] = useState<string>();
  const isValid = isValidEmail(email ?? "");

  const submit = async () => {
    // The field's `onSubmit` does not depend on the button's `enabled`, so the check is repeated
    // here. Testing `email` itself also rules out `undefined` for the event below.
    if (!email || !isValid) return;
    hideKeyboard();
    await bloc.add(ForgotPasswordEvent.forgotPassword({ email }));
    // Asks the bloc after the wait, because `isLoading` above still holds the value of the render
    // that made this function.
    if (bloc.state.isSuccess) page.close();
  };
  return (
    <div className="min-h-0 flex-1 overflow-y-auto pt-96 pb-(--keyboard)">
      <BackButton onPress={() => page.back()} />
      <div className="flex flex-col gap-48 px-24 pt-128">
        <div className="flex flex-col gap-8">
          <h1 className="font-medium text-16 leading-135">Lupa Password</h1>
          <p className="text-12">Kode verifikasi akan dikirim ke alamat email.</p>
        </div>
        <TextField
          label="Email"
          hint="Masukkan emailmu"
          kind="email"
          autoComplete="email"
          prefix={<EmailIcon className="size-18" />}
          value={email ?? ""}
          onChange={setEmail}
          onSubmit={submit}
          errorText={email === undefined || isValid ? "" : "Format email tidak sesuai"}
        />
        <Button label="Submit" fullWidth enabled={isValid} loading={isLoading} onPress={submit} />
      </div>
    </div>
  );
}
