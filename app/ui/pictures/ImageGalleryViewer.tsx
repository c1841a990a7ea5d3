/*
 * Opens a full-screen sheet with a row of zoomable pictures and hands back the position at which
 * the user left it. One index state drives the carousel, the dots and the thumbnails, and a swipe
 * or a thumbnail press writes to it. The close button, the back handler and the drag gesture share
 * one `close`, so the caller receives a number in each of these cases.
 */
import BackIcon from "icon:arrow-left";
import { useState } from "react";
import { type Opened, pushSheet } from "@/core/navigator";
import { useBack, usePage } from "@/core/page";
import { WhiteStatusBarText } from "../bars/WhiteStatusBarText";
import { useDragAway } from "../gestures/useDragAway";
import { PageDots } from "../progress/PageDots";
import { BannerCarousel } from "./BannerCarousel";
import { NetworkImageView } from "./NetworkImageView";
import { ZoomablePicture } from "./ZoomablePicture";

interface Gallery {
  imageUrls: readonly string[];
  /**
   * Counted from 0, unlike the result of `showImageGallery`.
   */
  initialIndex?: number;
  caption?: string;
}

/** Shows pictures in full screen. Resolves with the number of the picture that was shown last, counted from 1. */
export function showImageGallery(gallery: Gallery): Opened<number> {
  return pushSheet<number>("image-gallery", () => <ImageGalleryViewer {...gallery} />, "Foto");
}

function ImageGalleryViewer({ imageUrls, initialIndex = 0, caption }: Gallery) {
  const page = usePage();
  const [index, setIndex] = useState(initialIndex);
  // Leaving on the third picture, index 2, closes with 3.
  const close = () => page.close(index + 1);
  useBack(() => {
    close();
    return true;
  });
  const dragAway = useDragAway(close);
  // With one picture or none, the dots and thumbnails are left out, and the caption needs no
  // minimum height to keep the layout steady.
  const isSeries = imageUrls.length > 1;
  return (
    <div className="relative size-full lights-up bg-black text-white" {...dragAway}>
      <WhiteStatusBarText />
      <BannerCarousel
        height="100%"
        endless={false}
        animationMs={400}
        pages={imageUrls.map((url) => <ZoomablePicture key={url} url={url} />)}
        page={index}
        onPageChange={setIndex}
      />
      <button
        type="button"
        aria-label="Tutup"
        onClick={close}
        className="absolute top-[calc(8px+var(--safe-top))] left-[8px] p-[8px] drop-shadow-[0_1px_3px_black]"
      >
        <BackIcon className="size-[24px]" />
      </button>
      <div className="pointer-events-none absolute inset-x-0 bottom-(--safe-bottom) flex flex-col">
        {isSeries && <PageDots count={imageUrls.length} current={index} color="white" />}
        <p className={`px-16 text-center text-12 ${isSeries ? "min-h-[59px] py-[12px]" : "pb-[32px]"}`}>{caption}</p>
        {isSeries && <Thumbnails imageUrls={imageUrls} index={index} onPress={setIndex} />}
      </div>
    </div>
  );
}

interface ThumbnailsProps {
  imageUrls: readonly string[];
  index: number;
  onPress: (index: number) => void;
}
/**
 * The strip takes pointer events again, since the layer that holds it lets them through to the
 * pictures. The position serves as key, so an address that occurs twice still gets two thumbnails,
 * of which just one is marked.
 */
function Thumbnails({ imageUrls, index, onPress }: ThumbnailsProps) {
  return (
    <div className="scrollbar-none pointer-events-auto m-[6px] flex touch-pan-x touch-pinch-zoom gap-[8px] overflow-x-auto p-[4px]">
      {imageUrls.map((url, position) => (
        <button
          key={position}
          type="button"
          aria-label={`Foto ${position + 1}`}
          aria-current={position === index}
          onClick={() => onPress(position)}
          className={`shrink-0 rounded-8 border-2 ${position === index ? "border-white" : "border-transparent"}`}
        >
          <NetworkImageView url={url} className="size-[52px] rounded-6" />
        </button>
      ))}
    </div>
  );
}
