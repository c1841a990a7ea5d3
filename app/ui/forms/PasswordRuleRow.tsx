import CheckIcon from "icon:check-circle-fill";

/** A rule for a new password. It gets a tick once the password satisfies it. */
export function PasswordRuleRow({ label, satisfied }: { label: string; satisfied: boolean }) {
  return (
    <div className={`flex items-center gap-8 text-12 ${satisfied ? "text-success-dark" : ""}`}>
      <span className="flex size-16 shrink-0 items-center justify-center">
        {satisfied ? (
          <CheckIcon className="size-16 text-success" label="Terpenuhi" />
        ) : (
          <span className="size-4 rounded-full bg-current" />
        )}
      </span>
      {label}
    </div>
  );
}
