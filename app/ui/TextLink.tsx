import type { ReactNode } from "react";

/** Words inside a text that can be tapped. */
export function TextLink({ children, onPress }: { children: ReactNode; onPress: () => void }) {
  return (
    <button type="button" onClick={onPress} className="inline font-semibold active:opacity-60">
      {children}
    </button>
  );
}
