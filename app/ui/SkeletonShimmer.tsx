import type { CSSProperties, ReactNode } from "react";
import { scaleRadius } from "./scale";
import "./skeleton.css";

/** Around the boxes of a skeleton; a gleam sweeps over each of them in this time. */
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

/** The one shape of every skeleton. Classes give size and corners; a height that is computed has its own property. */
export function SkeletonBox({ className = "", height }: { className?: string; height?: number }) {
  return <div className={`gleam ${className}`} style={height ? { height: scaleRadius(height) } : undefined} />;
}
