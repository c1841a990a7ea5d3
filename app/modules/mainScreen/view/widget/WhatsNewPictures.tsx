/*
 * Shows the pictures of the news in a carousel with optional controls on top, for both the panel
 * and the full page. One `page` state ties the parts together: the carousel reports its page to
 * it, the buttons set it, and the progress bar follows it.
 */
import BackIcon from "icon:caret-left";
import ForwardIcon from "icon:caret-right";
import { useState } from "react";
import type { Icon } from "@/ui/icon";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { SegmentedProgressBar } from "@/ui/progress/SegmentedProgressBar";
import { scaleHeight } from "@/ui/scale";

interface WhatsNewPicturesProps {
  images: readonly string[];
  /**
   * The height before scaling; `scaleHeight` converts it for the carousel.
   */
  height: number;
  /** Shows the progress bar for a single picture, too. */
  alwaysWithBar?: boolean;
}

/** The pictures of the news. Several pictures have a progress bar, and buttons for the previous and next picture. */
export function WhatsNewPictures({ images, height, alwaysWithBar = false }: WhatsNewPicturesProps) {
  const [page, setPage] = useState(0);
  // Without pictures nothing is drawn, not even an empty frame. The check has to stay below
  // `useState`, since hooks must run in the same order on each render.
  if (!images.length) return null;
  // Autoplay gets a time only if there is a second picture to turn to. The buttons stop at the
  // ends instead of wrapping round: with 3 pictures, "next" on page 2 gives min(2, 3) = 2, and
  // "previous" on page 0 gives max(0, -1) = 0.
  return (
    <div className="relative shrink-0">
      <BannerCarousel
        pages={images.map((url) => <NetworkImageView key={url} url={url} fit="cover" className="size-full" />)}
        height={scaleHeight(height)}
        autoPlayMs={images.length > 1 ? 4000 : undefined}
        animationMs={800}
        page={page}
        onPageChange={setPage}
      />
      <div className="absolute inset-x-16 bottom-18 flex items-center gap-8">
        {(images.length > 1 || alwaysWithBar) && (
          <SegmentedProgressBar count={images.length} current={page} animateCurrent />
        )}
        <span className="flex-1" />
        {images.length > 1 && (
          <>
            <TurnButton label="Gambar sebelumnya" icon={BackIcon} onPress={() => setPage(Math.max(0, page - 1))} />
            <TurnButton
              label="Gambar berikutnya"
              icon={ForwardIcon}
              onPress={() => setPage(Math.min(images.length - 1, page + 1))}
            />
          </>
        )}
      </div>
    </div>
  );
}

function TurnButton({ label, icon: TurnIcon, onPress }: { label: string; icon: Icon; onPress: () => void }) {
  return (
    <button type="button" aria-label={label} onClick={onPress} className="rounded-2 bg-white p-6 shadow-card">
      <TurnIcon className="size-16" />
    </button>
  );
}
