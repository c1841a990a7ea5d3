/*
 * Collects a new password and its confirmation as one step of completing a profile. Both texts
 * live in the `CompleteProfileBloc`: a change goes there as an event, and the new state comes back
 * as the value of the field. The button asks for the next step once the password follows the rules
 * and both texts are equal.
 */
import { useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { Button } from "@/ui/buttons/Button";
import { PasswordField } from "@/ui/fields/PasswordField";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";
import { followsPasswordRules } from "../../passwordRules";
import { PasswordRules } from "./PasswordRules";

export function ProfilePasswordStep() {
  const [{ password, passwordConfirm }, bloc] = useBloc(CompleteProfileBloc);
  const [email] = useBloc(ProfileBloc, ({ user }) => valueIn(user)?.email);
  const [isHidden, setHidden] = useState(true);
  // Both fields share one `isHidden`, so the eye in either field shows or hides both texts.
  const common = {
    autoComplete: "new-password",
    eye: { isHidden, onPress: () => setHidden(!isHidden) },
  } as const;
  // The error compares prefixes: for "abc123", the confirmation "abc" shows none yet, but "abd"
  // does.
  return (
    <>
      <PasswordField
        {...common}
        label="Password"
        hint="Password"
        email={email}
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
