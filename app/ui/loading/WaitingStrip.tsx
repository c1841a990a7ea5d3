import { scaleRadius } from "../scale";
import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";

/** The skeleton of a `Strip`. `box` has the classes for the size and corners of its items: "h-325 w-160 rounded-4". */
export function WaitingStrip({ gap = 12, box }: { gap?: number; box: string }) {
  return (
    <div className="-mr-16 pt-4 pb-6">
      <SkeletonShimmer>
        <div className="flex" style={{ gap: scaleRadius(gap) }}>
          {[1, 2, 3].map((key) => (
            <SkeletonBox key={key} className={`shrink-0 ${box}`} />
          ))}
        </div>
      </SkeletonShimmer>
    </div>
  );
}
