import { useState } from "react";
import { BannerCarousel } from "@/ui/BannerCarousel";
import { LoadedView } from "@/ui/LoadedView";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { PageDots } from "@/ui/PageDots";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { scaleRadius } from "@/ui/scale";
import type { BannerModel } from "../../explore.model";
import { useSection } from "./useSection";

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
      {(banners) => banners.length > 0 && <Banners banners={banners} />}
    </LoadedView>
  );
}

/** Pictures alone: none of them leads anywhere. */
function Banners({ banners }: { banners: readonly BannerModel[] }) {
  const [page, setPage] = useState(0);
  return (
    <section aria-label="Promo" className="relative">
      <BannerCarousel
        height={scaleRadius(height)}
        pages={banners.map(({ id, image, title }) => (
          <NetworkImageView key={id} url={image} label={title ?? ""} className="size-full rounded-8" />
        ))}
        autoPlayMs={4000}
        onPageChange={setPage}
      />
      <div className="pointer-events-none absolute inset-x-0 bottom-8">
        <PageDots count={banners.length} current={page} color="white" />
      </div>
    </section>
  );
}
