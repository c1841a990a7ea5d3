/*
 * Lets the member set a password while completing the profile. Both entries live in
 * `CompleteProfileBloc`, and the button opens only when the password follows the rules and the
 * confirmation is identical.
 */
import LockIcon from "icon:lock-key";
import { useState } from "react";
import { useBloc } from "@/core/useBloc";
import { PasswordField } from "@/ui/PasswordField";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";
import { followsPasswordRules } from "../../passwordRules";
import { FormBody } from "./FormBody";
import { PasswordRules } from "./PasswordRules";

export function ProfilePasswordStep() {
  const [{ password, passwordConfirm }, bloc] = useBloc(CompleteProfileBloc);
  const [isHidden, setHidden] = useState(true);
  // Both fields share one `isHidden`, so the eye in either shows or hides both entries.
  const common = {
    autoComplete: "new-password",
    prefix: <LockIcon className="size-18 text-grey" />,
    eye: { isHidden, onPress: () => setHidden(!isHidden) },
  } as const;
  // The confirmation counts as wrong only once it leaves the password's beginning. With "abc123",
  // typing "abc" shows no error though the button stays disabled, while "abd" shows one at once.
  return (
    <FormBody
      label="Lanjut"
      enabled={followsPasswordRules(password) && passwordConfirm === password}
      onPress={() => bloc.add(CompleteProfileEvent.nextStep())}
    >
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
    </FormBody>
  );
}
