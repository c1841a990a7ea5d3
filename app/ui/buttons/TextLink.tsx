import type { ReactNode } from "react";
import { tapArea } from "./tapArea";

interface TextLinkProps {
  children: ReactNode;
  onPress: () => void;
  /** Enlarges the tap area. Leave it out if the larger area would cover something else to tap. */
  standalone?: boolean;
}

/** A text that can be tapped, on its own or inside another text. */
export function TextLink({ children, onPress, standalone = false }: TextLinkProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className={`inline font-semibold active:opacity-60 ${standalone ? tapArea : ""}`}
    >
      {children}
    </button>
  );
}
