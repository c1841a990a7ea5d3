/*
 * Changes the password of a member who still knows the old one. The three entries live in
 * `SecurityBloc`, not in this component: each key press adds an event, and the new state comes
 * back as field values, errors and the readiness of the button. Submitting therefore carries no
 * values of its own, and success closes the page.
 */
import LockIcon from "icon:lock-key";
import { useEffect } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { PasswordField } from "@/ui/PasswordField";
import { TextLink } from "@/ui/TextLink";
import { isPasswordFormReady, passwordFormErrors, SecurityBloc, SecurityEvent } from "../security.bloc";
import { FormBody } from "./widget/FormBody";
import { PasswordRules } from "./widget/PasswordRules";

export default function ChangePasswordScreen() {
  const page = usePage();
  const [state, bloc] = useBloc(SecurityBloc);
  // Runs once for each bloc instance. `void` drops what `add` returns, because React would take a
  // returned value for the effect's cleanup function.
  useEffect(() => void bloc.add(SecurityEvent.started()), [bloc]);

  // Computed from the state on each render, so a change in one field can also alter the error
  // under another.
  const errors = passwordFormErrors(state);
  const changePassword = async () => {
    await bloc.add(SecurityEvent.changePassword());
    // `state` above belongs to the render in which the button was pressed; only the bloc itself
    // knows the outcome after the wait.
    if (bloc.state.isSuccess) page.close();
  };
  return (
    <>
      <AppTopBar title="Ganti Password" />
      <FormBody
        label="Ganti Password"
        enabled={isPasswordFormReady(state)}
        loading={state.isLoading}
        onPress={changePassword}
      >
        <div className="flex flex-col gap-12">
          <PasswordField
            label="Password Lama"
            hint="Password Lama"
            prefix={<LockIcon className="size-18 text-grey" />}
            value={state.oldPassword ?? ""}
            onChange={(oldPassword) => bloc.add(SecurityEvent.oldPasswordChange({ oldPassword }))}
            errorText={errors.oldPassword}
          />
          <p className="self-end text-12 text-brand">
            <TextLink onPress={() => pushNamedRoute("forgot-password")}>Lupa password?</TextLink>
          </p>
        </div>
        <PasswordField
          label="Password Baru"
          hint="Password Baru"
          autoComplete="new-password"
          prefix={<LockIcon className="size-18 text-grey" />}
          value={state.newPassword ?? ""}
          onChange={(newPassword) => bloc.add(SecurityEvent.newPasswordChange({ newPassword }))}
          errorText={errors.newPassword}
        />
        <PasswordRules password={state.newPassword ?? ""} />
        <PasswordField
          label="Konfirmasi Password Baru"
          hint="Konfirmasi Password Baru"
          autoComplete="new-password"
          prefix={<LockIcon className="size-18 text-grey" />}
          value={state.confirmPassword ?? ""}
          onChange={(confirmPassword) => bloc.add(SecurityEvent.confirmPasswordChange({ confirmPassword }))}
          errorText={errors.confirmPassword}
        />
      </FormBody>
    </>
  );
}
