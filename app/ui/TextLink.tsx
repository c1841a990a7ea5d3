import type { ReactNode } from "react";
import { tapArea } from "./tapArea";

interface TextLinkProps {
  children: ReactNode;
  onPress: () => void;
  /** Nothing else to tap stands around it, so a finger gets more room. */
  standalone?: boolean;
}

/** Words that can be tapped, inside a text or by themselves. */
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
