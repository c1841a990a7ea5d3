/*
 * Stacks shimmering boxes in one fixed column, where Row fills a line with equally wide boxes, so
 * that a group of choices takes up room before its data is there.
 */
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";

/** The placeholder for the first step while the form loads. */
export const ConsignFormSkeleton = () => (
  <SkeletonShimmer>
    <div className="flex flex-col gap-24 p-16">
      <Row of={3} height="h-12" />
      <SkeletonBox className="mt-24 h-24 w-2/5 rounded-4" />
      <SkeletonBox className="h-48 rounded-4" />
      <SkeletonBox className="h-48 rounded-4" />
      <SkeletonBox className="h-48 rounded-4" />
      <Row of={2} height="h-48" />
      <SkeletonBox className="h-24 w-3/10 rounded-4" />
      <Row of={3} height="h-48" />
    </div>
  </SkeletonShimmer>
);

/**
 * `height` is a whole class name such as "h-48", since Tailwind only generates classes that it
 * finds written out in the source.
 */
const Row = ({ of, height }: { of: number; height: string }) => (
  <div className="flex gap-12">
    {Array.from({ length: of }, (_, key) => (
      <SkeletonBox key={key} className={`flex-1 rounded-4 ${height}`} />
    ))}
  </div>
);
