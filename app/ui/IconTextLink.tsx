import type { Icon } from "./icon";
import { tapArea } from "./tapArea";

interface IconTextLinkProps {
  icon: Icon;
  label: string;
  onPress: () => void;
  /** Blue, as the links of a sheet's head are. */
  tinted?: boolean;
}

/** A small icon with a text. */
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
