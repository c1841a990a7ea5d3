/*
 * Shows the banners of the home page, and takes up no room if there are none or if loading them
 * fails, because `failure` is fixed at null.
 */
import { Banners } from "@/modules/banner/Banners";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { useSection } from "./useSection";

/**
 * Shared by the placeholder and the banners, so the content below stays in place.
 */
const height = 110;

export function HomeBanners() {
  const { of, retry } = useSection("banners");
  return (
    <LoadedView
      of={of}
      retry={retry}
      failure={null}
      skeleton={
        <SkeletonShimmer>
          <SkeletonBox height={height} className="rounded-8" />
        </SkeletonShimmer>
      }
    >
      {(banners) => banners.length > 0 && <Banners banners={banners} height={height} />}
    </LoadedView>
  );
}
