import { useState } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { BannerCarousel } from "@/ui/BannerCarousel";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { PageDots } from "@/ui/PageDots";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { scaleRadius } from "@/ui/scale";
import { ExploreBloc } from "../../explore.bloc";
import type { BannerModel } from "../../explore.model";

const height = 110;

export function HomeBanners() {
  const [banners] = useBloc(ExploreBloc, (state) => state.sections.banners);
  const [page, setPage] = useState(0);
  if (!banners) {
    return (
      <SkeletonShimmer>
        <SkeletonBox height={height} className="rounded-8" />
      </SkeletonShimmer>
    );
  }
  if (!banners.length) return null;
  return (
    <section aria-label="Promo" className="relative">
      <BannerCarousel
        height={scaleRadius(height)}
        pages={banners.map((banner) => <Banner key={banner.id} banner={banner} />)}
        autoPlayMs={4000}
        onPageChange={setPage}
      />
      <div className="pointer-events-none absolute inset-x-0 bottom-8">
        <PageDots count={banners.length} current={page} color="white" />
      </div>
    </section>
  );
}

/** Only the giveaway has a page of its own. */
function Banner({ banner: { image, title, type } }: { banner: BannerModel }) {
  const picture = <NetworkImageView url={image} label={title ?? ""} className="size-full rounded-8" />;
  if (type !== "giveaway") return picture;
  return (
    <button type="button" onClick={() => pushNamedRoute("giveaway")} className="block size-full">
      {picture}
    </button>
  );
}
