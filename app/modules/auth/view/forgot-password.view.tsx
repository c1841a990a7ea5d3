import EmailIcon from "icon:envelope-simple";
import { useState } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/Button";
import { isValidEmail } from "@/ui/format/texts";
import { hideKeyboard } from "@/ui/keyboard";
import { TextField } from "@/ui/TextField";
import { ForgotPasswordBloc, ForgotPasswordEvent } from "../forgotPassword.bloc";
import { AccountPage, PageHeading } from "./widget/AccountPage";

export default function ForgotPasswordScreen() {
  const page = usePage();
  const [{ isLoading }, bloc] = useBloc(ForgotPasswordBloc);
  /** Nothing before the first key. */
  const [email, setEmail] = useState<string>();
  const isValid = isValidEmail(email ?? "");

  const submit = async () => {
    if (!email || !isValid) return;
    hideKeyboard();
    await bloc.add(ForgotPasswordEvent.forgotPassword({ email }));
    if (bloc.state.isSuccess) page.close();
  };
  return (
    <AccountPage>
      <PageHeading title="Lupa Password">Kode verifikasi akan dikirim ke alamat email.</PageHeading>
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
      <Button label="Submit" fullWidth enabled={isValid} loading={isLoading} onPress={submit} />
    </AccountPage>
  );
}
