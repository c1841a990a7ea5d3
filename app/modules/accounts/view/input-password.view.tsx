/*
 * Lets a new user choose a password, the third of four registration steps. Both entries stay in
 * local state until `goOn` accepts them; then the password goes to `SignUpBloc` and the PIN page
 * opens. A refused entry is explained in a message sheet, and the user stays here.
 */
import LockIcon from "icon:lock-key";
import { useState } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { Button } from "@/ui/Button";
import { PasswordField } from "@/ui/PasswordField";
import { showMessageSheet } from "@/ui/showMessageSheet";
import { followsPasswordRules } from "../passwordRules";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { PasswordRules } from "./widget/PasswordRules";
import { RegistrationPage, StepHeading, StepProgress } from "./widget/RegistrationPage";

export default function PasswordStepScreen() {
  const [password, setPassword] = useState("");
  const [confirmation, setConfirmation] = useState("");

  const goOn = () => {
    // Equality comes first, so two different entries that both break the rules bring up only the
    // message about the mismatch. The button is never disabled, which makes these two checks the
    // gate to the next step.
    if (password !== confirmation)
      return explain("Konfirmasi Password Salah", "Password yang anda masukkan tidak sama.");
    if (!followsPasswordRules(password))
      return explain("Password tidak memenuhi syarat", "Password yang kamu masukkan tidak memenuhi syarat.");
    // The route gets no password, so the bloc must have it before the PIN page opens.
    read(SignUpBloc).add(SignUpEvent.navigateToInputPin({ password }));
    pushNamedRoute("input-pin");
  };
  const icon = <LockIcon className="size-18 text-grey" />;

  return (
    <RegistrationPage>
      <div className="mt-48">
        <StepHeading title="Buat Password">Buat password untuk akun Velunda kamu.</StepHeading>
      </div>
      <StepProgress step={3} />
      <PasswordField
        label="Password"
        hint="Password"
        autoComplete="new-password"
        prefix={icon}
        value={password}
        onChange={setPassword}
      />
      <PasswordRules password={password} />
      <PasswordField
        label="Konfirmasi Password"
        hint="Konfirmasi Password"
        autoComplete="new-password"
        prefix={icon}
        value={confirmation}
        onChange={setConfirmation}
        onSubmit={goOn}
      />
      <Button label="Lanjut" fullWidth onPress={goOn} />
    </RegistrationPage>
  );
}

function explain(title: string, message: string) {
  showMessageSheet({ title, message, align: "center" });
}
