import type { CSSProperties, ReactNode } from "react";
import { scaleRadius } from "../scale";
import "./skeleton.css";

/** Wraps the boxes of a skeleton. `period` is the time in which a gleam moves across each box. */
export function SkeletonShimmer({ period = 1500, children }: { period?: number; children: ReactNode }) {
  const style: CSSProperties & { "--period": string } = { "--period": `${period}ms` };
  return (
    <div className="w-full overflow-hidden" style={style}>
      <span role="status" className="sr-only">
        Memuat
      </span>
      {children}
    </div>
  );
}

/** The grey box that skeletons consist of. Classes set its size and corners; `height` sets a height in design units. */
export function SkeletonBox({ className = "", height }: { className?: string; height?: number }) {
  return <div className={`gleam ${className}`} style={height ? { height: scaleRadius(height) } : undefined} />;
}
