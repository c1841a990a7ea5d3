import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";
import { scaleRadius } from "./scale";

/** Stands where a `Strip` will be. `box` gives the size and the corners of its things: "h-325 w-160 rounded-4". */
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
