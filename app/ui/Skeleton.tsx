import type { ReactNode } from "react";
import { SkeletonShimmer } from "./SkeletonShimmer";
import { layouts, type SkeletonOptions } from "./skeletonLayouts";

/** Stands where content is on its way, in the shape that it will have. */
export function Skeleton<P extends keyof SkeletonOptions>(properties: { preset: P } & SkeletonOptions[P]) {
  const { preset } = properties;
  const draw: (options: SkeletonOptions[P]) => ReactNode = layouts[preset];
  return <SkeletonShimmer period={preset === "noticePage" ? 1000 : undefined}>{draw(properties)}</SkeletonShimmer>;
}
