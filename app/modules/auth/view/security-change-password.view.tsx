/*
 * Changes the password of the account. Unlike the password page of the registration, it keeps no
 * entries in local state: every keystroke goes to a `SecurityBloc` as an event, and the fields,
 * errors and button are drawn from the bloc's state. The final `changePassword` event therefore
 * carries no data.
 */
import { isLoading, valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { Button } from "@/ui/buttons/Button";
import { TextLink } from "@/ui/buttons/TextLink";
import { PasswordField } from "@/ui/fields/PasswordField";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormResult } from "@/ui/forms/useFormResult";
import { isPasswordFormReady, passwordFormErrors, SecurityBloc, SecurityEvent } from "../security.bloc";
import { AccountFormPage } from "./widget/AccountFormPage";
import { PasswordRules } from "./widget/PasswordRules";

export default function ChangePasswordScreen() {
  // The factory gives this page a bloc of its own, unlike `ProfileBloc` below, which is looked up
  // by its class.
  const [state, bloc] = useBloc(usePageBloc(() => new SecurityBloc()));
  // Undefined as long as the profile holds no value. Only the field for the old password gets it.
  const [email] = useBloc(ProfileBloc, ({ user }) => valueIn(user)?.email);
  useFormResult(state.changing);
  // Keeps the user on the page while the request runs, so the outcome still finds the form open.
  useBlockBack(isLoading(state.changing));

  // Derived anew on each render from the same state as the button's `enabled`, so the two can't
  // lag behind each other. The fields turn a missing entry into empty text with `?? ""`, but this
  // function gets the raw state and can tell a missing entry from an empty one.
  const errors = passwordFormErrors(state);
  return (
    <AccountFormPage title="Ganti Password">
      <FormFields saving={state.changing} className="contents">
        <div className="flex flex-col gap-12">
          <PasswordField
            label="Password Lama"
            hint="Password Lama"
            email={email}
            value={state.oldPassword ?? ""}
            onChange={(oldPassword) => bloc.add(SecurityEvent.oldPasswordChange({ oldPassword }))}
            errorText={errors.oldPassword}
          />
          <p className="self-end text-12 text-brand">
            <TextLink standalone onPress={() => pushNamedRoute("forgot-password")}>
              Lupa password?
            </TextLink>
          </p>
        </div>
        <PasswordField
          label="Password Baru"
          hint="Password Baru"
          autoComplete="new-password"
          value={state.newPassword ?? ""}
          onChange={(newPassword) => bloc.add(SecurityEvent.newPasswordChange({ newPassword }))}
          errorText={errors.newPassword}
        />
        <PasswordRules password={state.newPassword ?? ""} />
        <PasswordField
          label="Konfirmasi Password Baru"
          hint="Konfirmasi Password Baru"
          autoComplete="new-password"
          value={state.confirmPassword ?? ""}
          onChange={(confirmPassword) => bloc.add(SecurityEvent.confirmPasswordChange({ confirmPassword }))}
          errorText={errors.confirmPassword}
        />
      </FormFields>
      <div className="mt-auto pt-8">
        <Button
          label="Ganti Password"
          enabled={isPasswordFormReady(state)}
          loading={isLoading(state.changing)}
          onPress={() => bloc.add(SecurityEvent.changePassword())}
        />
      </div>
    </AccountFormPage>
  );
}
