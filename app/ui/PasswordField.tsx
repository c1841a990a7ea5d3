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
  /** For two fields that share one eye; a field alone keeps this itself. */
  eye?: { isHidden: boolean; onPress: () => void };
}

export function PasswordField({ autoComplete = "current-password", eye, ...field }: PasswordFieldProps) {
  const [isHidden, setHidden] = useState(true);
  const { isHidden: obscure, onPress } = eye ?? { isHidden, onPress: () => setHidden(!isHidden) };
  return (
    <TextField
      {...field}
      icon={LockIcon}
      autoComplete={autoComplete}
      // for the open eye: a text that the phone would otherwise begin with a capital, or correct
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      obscure={obscure}
      suffix={
        <FieldButton
          icon={obscure ? HiddenIcon : EyeIcon}
          label={obscure ? "Tampilkan password" : "Sembunyikan password"}
          onPress={onPress}
        />
      }
    />
  );
}
