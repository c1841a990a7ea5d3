import type { ReactNode } from "react";
import { SkeletonShimmer } from "./SkeletonShimmer";
import { layouts, type SkeletonOptions } from "./skeletonLayouts";

/** A placeholder for content that is loading, in the shape of that content. */
export function Skeleton<P extends keyof SkeletonOptions>(properties: { preset: P } & SkeletonOptions[P]) {
  const { preset } = properties;
  const draw: (options: SkeletonOptions[P]) => ReactNode = layouts[preset];
  return <SkeletonShimmer period={preset === "noticePage" ? 1000 : undefined}>{draw(properties)}</SkeletonShimmer>;
}
