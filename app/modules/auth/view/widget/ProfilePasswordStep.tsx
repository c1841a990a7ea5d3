import { useState } from "react";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { PasswordField } from "@/ui/fields/PasswordField";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";
import { followsPasswordRules } from "../../passwordRules";
import { PasswordRules } from "./PasswordRules";

export function ProfilePasswordStep() {
  const [{ password, passwordConfirm }, bloc] = useBloc(CompleteProfileBloc);
  const [isHidden, setHidden] = useState(true);
  const common = {
    autoComplete: "new-password",
    eye: { isHidden, onPress: () => setHidden(!isHidden) },
  } as const;
  return (
    <>
      <PasswordField
        {...common}
        label="Password"
        hint="Password"
        value={password}
        onChange={(password) => bloc.add(CompleteProfileEvent.setPassword({ password }))}
      />
      <PasswordRules password={password} />
      <PasswordField
        {...common}
        label="Konfirmasi Password"
        hint="Konfirmasi Password"
        value={passwordConfirm}
        onChange={(passwordConfirm) => bloc.add(CompleteProfileEvent.setPasswordConfirm({ passwordConfirm }))}
        errorText={password.startsWith(passwordConfirm) ? undefined : "Konfirmasi password tidak sama."}
      />
      <Button
        label="Lanjut"
        enabled={followsPasswordRules(password) && passwordConfirm === password}
        onPress={() => bloc.add(CompleteProfileEvent.nextStep())}
      />
    </>
  );
}
