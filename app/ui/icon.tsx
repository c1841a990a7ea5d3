import type { ComponentType } from "react";

export interface IconProps {
  /** Size and colour come from classes: `size-20 text-brand`. */
  className?: string;
  /** An icon that stands alone needs a name; beside a text it is decoration. */
  label?: string;
}
export type Icon = ComponentType<IconProps>;

/** Gives an icon's drawing its component; `import CloseIcon from "icon:x"` calls this. */
export const icon =
  (drawing: string): Icon =>
  (properties) => <Drawing {...properties} drawing={drawing} />;

function Drawing({ className = "size-24", label, drawing }: IconProps & { drawing: string }) {
  return (
    <svg
      className={`shrink-0 ${className}`}
      viewBox="0 0 256 256"
      fill="currentColor"
      role={label ? "img" : undefined}
      aria-label={label}
      aria-hidden={!label}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: the drawing comes from a package at build time
      dangerouslySetInnerHTML={{ __html: drawing }}
    />
  );
}
