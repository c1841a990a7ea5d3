import useEmblaCarousel from "embla-carousel-react";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { VisuallyHiddenButton } from "../buttons/VisuallyHiddenButton";
import { isMotionUnwanted } from "../motion";

interface BannerCarouselProps {
  pages: readonly ReactNode[];
  /** A CSS height, for example `scaleHeight(120)`. */
  height: string;
  /** The share of the width that a page takes, up to 1. If it is less, the neighbouring pages show at the sides. */
  share?: number;
  /** The first page follows the last. */
  endless?: boolean;
  /**
   * Slides to the next page after this time, but not before `animationMs` have passed. Stops while the carousel is out
   * of view or held, and if motion is unwanted.
   */
  autoPlayMs?: number;
  animationMs?: number;
  /** How much shorter the neighbouring pages are than the current page, as a share of its height from 0 to 1. */
  enlarge?: number;
  /** The index of the page to show. Without it, the carousel keeps track of its page by itself. */
  page?: number;
  onPageChange?: (page: number) => void;
  /**
   * The label of a button that slides to the next page, for users who can't swipe. Needed where a text outside the
   * carousel belongs to the current page.
   */
  nextLabel?: string;
}

/** Pages that are swiped sideways. */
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
    // The library's `duration` is not in milliseconds. With this factor, a slide is nearly done after `animationMs`.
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
      // the carousel fires "reInit" when its pages have changed, for example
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
    // a single page can't be swiped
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
      {nextLabel && <VisuallyHiddenButton label={nextLabel} onPress={goOn} place="right-8 bottom-8" />}
    </div>
  );
}

/**
 * Repeats few or narrow pages until they fill an endless carousel, since the same slide can't be on both sides of the
 * current slide. Narrow pages get half a page to spare: widths are rounded, and some phones would show a gap.
 */
function enoughToGoRound(pages: readonly ReactNode[], share: number): readonly ReactNode[] {
  const needed = 1 / share + (share < 1 ? 1.5 : 1);
  const rounds = Math.ceil(needed / pages.length);
  return Array.from({ length: rounds }, () => pages).flat();
}

/** Returns false while the element is scrolled out of view, on a covered page or in a hidden tab of the page. */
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
