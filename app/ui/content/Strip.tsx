import type { ReactNode } from "react";
import { scaleRadius } from "../scale";

/** A row that scrolls sideways, up to the edges of the page. The element around it must have a side padding of 16. */
export function Strip({ gap = 12, children }: { gap?: number; children: ReactNode }) {
  return (
    <div
      className="-mx-16 scrollbar-none flex overflow-x-auto px-16 pt-4 pb-6 *:shrink-0"
      style={{ gap: scaleRadius(gap) }}
    >
      {children}
    </div>
  );
}
