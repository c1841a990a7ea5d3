import useEmblaCarousel from "embla-carousel-react";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { isMotionUnwanted } from "./motion";
import { UnseenButton } from "./UnseenButton";

interface BannerCarouselProps {
  pages: readonly ReactNode[];
  /** A CSS length, as `scaleHeight(120)`. */
  height: string;
  /** How much of the width one page takes; its neighbours show at the sides. */
  share?: number;
  /** The first page follows the last. */
  endless?: boolean;
  /** Turns to the next page by itself after so long, while somebody can see it. */
  autoPlayMs?: number;
  animationMs?: number;
  /** How much lower the neighbours are than the page in the middle, from 0 to 1. */
  enlarge?: number;
  /** The page to show. Without it the carousel goes its own way. */
  page?: number;
  onPageChange?: (page: number) => void;
  /** Names a button that turns to the next page: for who can't swipe, where more than the picture depends on it. */
  nextLabel?: string;
}

/** Sliding pages. */
export function BannerCarousel({
  pages,
  height,
  share = 1,
  endless = true,
  autoPlayMs,
  animationMs = 1000,
  enlarge = 0,
  page,
  onPageChange,
  nextLabel,
}: BannerCarouselProps) {
  const isLoop = endless && pages.length > 1;
  const slides = isLoop ? enoughToGoRound(pages, share) : pages;
  const [startIndex] = useState(page ?? 0);
  const [viewport, carousel] = useEmblaCarousel({
    loop: isLoop,
    startIndex,
    containScroll: false,
    // The library has no time but a slowness: after 24 ms for each unit of it, 95 % of the way is done.
    duration: animationMs / 24,
  });
  const [shown, setShown] = useState(page ?? 0);
  const [isHeld, setHeld] = useState(false);
  const isSeen = useIsSeen(carousel?.rootNode());

  const follow = useEffectEvent((slide: number) => {
    if (slide === shown) return;
    setShown(slide);
    onPageChange?.(slide % pages.length);
  });
  useEffect(() => {
    const tell = () => follow(carousel?.selectedScrollSnap() ?? 0);
    carousel
      ?.on("select", tell)
      // the pages have changed
      .on("reInit", tell)
      .on("pointerDown", () => setHeld(true))
      .on("pointerUp", () => setHeld(false));
  }, [carousel]);

  const turnTo = useEffectEvent((wanted: number) => {
    if (carousel && carousel.selectedScrollSnap() % pages.length !== wanted)
      carousel.scrollTo(wanted, isMotionUnwanted());
  });
  useEffect(() => {
    if (carousel && page !== undefined) turnTo(page);
  }, [carousel, page]);

  const isPlaying = autoPlayMs !== undefined && isSeen && !isHeld && !isMotionUnwanted();
  useEffect(() => {
    if (!isPlaying) return;
    const next = () => carousel?.scrollTo((shown + 1) % slides.length);
    const timer = setTimeout(next, Math.max(autoPlayMs, animationMs));
    return () => clearTimeout(timer);
  }, [isPlaying, carousel, shown, slides.length, autoPlayMs, animationMs]);

  const goOn = () => carousel?.scrollTo((shown + 1) % slides.length, isMotionUnwanted());
  return (
    // a single page has nowhere to slide
    <div ref={slides.length > 1 ? viewport : undefined} className="relative w-full overflow-hidden" style={{ height }}>
      <div className="flex h-full touch-pan-y touch-pinch-zoom">
        {slides.map((content, slide) => (
          <div key={slide} className="flex shrink-0 items-center" style={{ width: `${100 * share}%` }}>
            <div
              className="w-full transition-[height] duration-300"
              style={{ height: `${100 * (slide === shown ? 1 : 1 - enlarge)}%` }}
            >
              {content}
            </div>
          </div>
        ))}
      </div>
      {nextLabel && <UnseenButton label={nextLabel} onPress={goOn} place="right-8 bottom-8" />}
    </div>
  );
}

/**
 * A page can't stand at both sides of another, so few or narrow pages come more than once. Widths are rounded on the
 * screen: where narrow pages would just do, some phones lack a part of one.
 */
function enoughToGoRound(pages: readonly ReactNode[], share: number): readonly ReactNode[] {
  const needed = 1 / share + (share < 1 ? 1.5 : 1);
  const rounds = Math.ceil(needed / pages.length);
  return Array.from({ length: rounds }, () => pages).flat();
}

/** Not on a covered page, in a hidden tab, or scrolled away. */
function useIsSeen(element: Element | undefined): boolean {
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (!element) return;
    const observer = new IntersectionObserver((changes) => setSeen(changes.at(-1)?.isIntersecting ?? false));
    observer.observe(element);
    return () => observer.disconnect();
  }, [element]);
  return isSeen;
}
