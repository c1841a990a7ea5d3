import EyeIcon from "icon:eye";
import HiddenIcon from "icon:eye-slash";
import LockIcon from "icon:lock-key";
import { type ComponentProps, useState } from "react";
import { FieldButton, TextField } from "./TextField";

interface PasswordFieldProps
  extends Pick<
    ComponentProps<typeof TextField>,
    "value" | "onChange" | "label" | "hint" | "errorText" | "onSubmit" | "autoFocus" | "enterKeyHint"
  > {
  /** Lets the phone offer the saved password, or suggest a new one. */
  autoComplete?: "current-password" | "new-password";
  /** The account's e-mail address, if the page has no field for it. The phone saves it together with a new password. */
  email?: string | null;
  /** The eye button's state, if two fields share it. Otherwise, the field keeps the state itself. */
  eye?: { isHidden: boolean; onPress: () => void };
}

export function PasswordField({ autoComplete = "current-password", email, eye, ...field }: PasswordFieldProps) {
  const [isHidden, setHidden] = useState(true);
  const { isHidden: obscure, onPress } = eye ?? { isHidden, onPress: () => setHidden(!isHidden) };
  return (
    <>
      {email && <input type="email" autoComplete="username" value={email} readOnly hidden />}
      <TextField
        {...field}
        kind="password"
        icon={LockIcon}
        autoComplete={autoComplete}
        obscure={obscure}
        suffix={
          <FieldButton
            icon={obscure ? HiddenIcon : EyeIcon}
            label={obscure ? "Tampilkan password" : "Sembunyikan password"}
            onPress={onPress}
          />
        }
      />
    </>
  );
}
