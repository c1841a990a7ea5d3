/*
 * Shows pictures that change by themselves every four seconds, with dots for the current one. The
 * carousel reports its page through `onPageChange`, and that number drives the dots.
 */
import { useState } from "react";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { PageDots } from "@/ui/progress/PageDots";
import { scaleRadius } from "@/ui/scale";
import type { BannerModel } from "./banner.model";

/** A carousel of advertising pictures. A tap on them does nothing. */
export function Banners({ banners, height }: { banners: readonly BannerModel[]; height: number }) {
  const [page, setPage] = useState(0);
  // The dots lie over the pictures, so `pointer-events-none` lets a swipe that starts on them
  // reach the carousel.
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
