import type { ComponentType } from "react";

interface IconProps {
  /** Sets the size and the colour, for example `size-20 text-brand`. */
  className?: string;
  /** The icon's name for screen readers. Leave it out if a text beside the icon says the same. */
  label?: string;
}
export type Icon = ComponentType<IconProps>;

/** Creates an icon component from an SVG drawing. `import CloseIcon from "icon:x"` calls this function. */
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
