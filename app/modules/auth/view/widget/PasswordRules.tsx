import { PasswordRuleRow } from "@/ui/forms/PasswordRuleRow";
import { passwordRules } from "../../passwordRules";

/** The rules for a new password. Each is ticked as soon as the typed password follows it. */
export function PasswordRules({ password }: { password: string }) {
  return (
    <div className="flex flex-col gap-8">
      {passwordRules.map(({ label, isMet }) => (
        <PasswordRuleRow key={label} label={label} satisfied={isMet(password)} />
      ))}
    </div>
  );
}
