/*
 * Lets the new member choose a password and type it twice, then stores it in `SignUpBloc` and
 * opens the PIN page. Both entries stay in local state until they pass the checks, and a problem
 * is explained in a message sheet instead of under a field.
 */
import { useState } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { PasswordField } from "@/ui/fields/PasswordField";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { followsPasswordRules } from "../passwordRules";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { AccountFormPage, PageHeading, StepProgress } from "./widget/AccountFormPage";
import { PasswordRules } from "./widget/PasswordRules";
import { useBegunRegistration } from "./widget/useBegunRegistration";

export default function PasswordStepScreen() {
  useBegunRegistration();
  const [email] = useBloc(SignUpBloc, (state) => state.email);
  const [password, setPassword] = useState("");
  const [confirmation, setConfirmation] = useState("");

  const goOn = () => {
    // Equality comes first, so two different entries that also break the rules get only the
    // mismatch message. Two empty fields are equal, and are left to the rules check.
    if (password !== confirmation)
      return explain("Konfirmasi Password Salah", "Password yang anda masukkan tidak sama.");
    if (!followsPasswordRules(password))
      return explain("Password tidak memenuhi syarat", "Password yang kamu masukkan tidak memenuhi syarat.");
    // The password has to be in the bloc before the flow moves on, since the `signUp` event at the
    // end takes no data.
    read(SignUpBloc).add(SignUpEvent.navigateToInputPin({ password }));
    pushNamedRoute("input-pin");
  };

  return (
    <AccountFormPage>
      <PageHeading title="Buat Password">Buat password untuk akun Velunda kamu.</PageHeading>
      <StepProgress step={3} />
      <PasswordField
        label="Password"
        hint="Password"
        autoComplete="new-password"
        email={email}
        value={password}
        onChange={setPassword}
      />
      <PasswordRules password={password} />
      <PasswordField
        label="Konfirmasi Password"
        hint="Konfirmasi Password"
        autoComplete="new-password"
        value={confirmation}
        onChange={setConfirmation}
        onSubmit={goOn}
      />
      <Button label="Lanjut" onPress={goOn} />
    </AccountFormPage>
  );
}

/**
 * Returns nothing, so `return explain(...)` in `goOn` shows the message and ends the step in one
 * line.
 */
function explain(title: string, message: string) {
  showMessageSheet({ title, message });
}
