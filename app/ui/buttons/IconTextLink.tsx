import type { Icon } from "../icon";
import { tapArea } from "./tapArea";

interface IconTextLinkProps {
  icon: Icon;
  label: string;
  onPress: () => void;
  /** Draws the link in blue, as in the header of a sheet. */
  tinted?: boolean;
}

/** A text button with a small icon. */
export function IconTextLink({ icon: LinkIcon, label, onPress, tinted = false }: IconTextLinkProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className={`flex shrink-0 items-center gap-4 text-12 ${tinted ? "font-semibold text-brand-dark" : ""} ${tapArea}`}
    >
      <LinkIcon className="size-20" />
      {label}
    </button>
  );
}
