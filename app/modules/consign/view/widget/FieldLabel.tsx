import InfoIcon from "icon:info";
import type { ReactNode } from "react";
import { tapArea } from "@/ui/buttons/tapArea";

/** The label above a field that is not a text field, such as a row of chips. */
export function FieldLabel({ children, onInfo }: { children: ReactNode; onInfo?: () => void }) {
  if (!onInfo) return <span className="font-medium text-12 text-grey leading-12">{children}</span>;
  return (
    <button
      type="button"
      onClick={onInfo}
      className={`flex items-center gap-4 self-start font-medium text-12 text-grey leading-12 ${tapArea}`}
    >
      {children}
      <InfoIcon className="size-14" />
    </button>
  );
}
