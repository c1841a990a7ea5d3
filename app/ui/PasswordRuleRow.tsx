import CheckIcon from "icon:check-bold";

/** One rule for a new password, ticked once the password follows it. */
export function PasswordRuleRow({ label, satisfied }: { label: string; satisfied: boolean }) {
  return (
    <div className="flex items-center gap-8 text-12">
      <span
        className={`flex size-16 shrink-0 items-center justify-center rounded-2 border ${
          satisfied ? "border-success bg-success text-white" : "border-black"
        }`}
      >
        {satisfied && <CheckIcon className="size-12" label="Terpenuhi" />}
      </span>
      {label}
    </div>
  );
}
