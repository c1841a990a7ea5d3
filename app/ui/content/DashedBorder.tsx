import type { ReactNode } from "react";
import { type Color, colorOf } from "../scale";

interface DashedBorderProps {
  children: ReactNode;
  color?: Color;
  shape?: "rounded" | "circle";
}

/** A dashed border around its content. CSS borders don't allow us to choose the length of the dashes. */
export function DashedBorder({ children, color = "line", shape = "rounded" }: DashedBorderProps) {
  return (
    <div className="relative p-2">
      <svg aria-hidden className="pointer-events-none absolute inset-0 size-full overflow-visible">
        <rect
          className={`size-full fill-none [stroke-dasharray:8] ${shape === "circle" ? "[rx:50%]" : "[rx:var(--radius-4)]"}`}
          style={{ stroke: colorOf(color) }}
        />
      </svg>
      {children}
    </div>
  );
}
