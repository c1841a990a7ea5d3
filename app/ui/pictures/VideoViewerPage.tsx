/*
 * Plays one video in a sheet, fitted to the screen at its own proportions, with a tap area and a
 * position slider on top. The video element itself holds the playing state: the controls act on it
 * directly and read it back through `useVideo`, which redraws them on its events. They appear once
 * the element exists, because they need it as a prop.
 */
import { useEffect, useState } from "react";
import { type Opened, pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { BackButton } from "../bars/AppTopBar";
import { WhiteStatusBarText } from "../bars/WhiteStatusBarText";
import { useIsCovered } from "../pages/useIsCovered";
import { useVideo, VideoPlayOverlay } from "./VideoPlayOverlay";

/** Plays a video in full screen. It repeats until the user leaves. */
export function showVideo(url: string): Opened<unknown> {
  return pushSheet("video", () => <VideoViewerPage url={url} />, "Video");
}

function VideoViewerPage({ url }: { url: string }) {
  const page = usePage();
  // State rather than a ref, so that the arrival of the element causes the render that adds the
  // controls.
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  // Width divided by height, a square until the metadata arrives. A 1920 by 1080 video gives about
  // 1.78; in a space of 360 by 700 the width is then min(360, 1244) = 360 and the height about
  // 202. If both dimensions are 0, the division gives NaN and the square stays.
  const [shape, setShape] = useState(1);
  const isCovered = useIsCovered();
  // This only pauses. When the page is uncovered again, the video waits for a tap.
  useEffect(() => {
    if (isCovered) video?.pause();
  }, [isCovered, video]);
  return (
    <div className="relative size-full lights-up bg-black px-16 pt-[max(16*var(--u),var(--safe-top))] pb-[max(16*var(--u),var(--safe-bottom))]">
      <WhiteStatusBarText />
      <div className="@container-[size] grid size-full place-items-center">
        <div className="relative" style={{ aspectRatio: shape, width: `min(100cqw, 100cqh * ${shape})` }}>
          {/* biome-ignore lint/a11y/useMediaCaption: the videos come from users, who add no captions */}
          <video
            ref={setVideo}
            src={url}
            autoPlay
            loop
            playsInline
            onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) =>
              setShape(videoWidth / videoHeight || 1)
            }
            className="size-full"
          />
          {video && <VideoPlayOverlay video={video} />}
          {video && <VideoProgressBar video={video} />}
        </div>
      </div>
      <div className="absolute top-[calc(4*var(--u)+var(--safe-top))] left-4 text-white">
        <BackButton onPress={() => page.back()} />
      </div>
    </div>
  );
}

/** Shows how much of a video was played and loaded. A tap or a drag jumps to another position. */
function VideoProgressBar({ video }: { video: HTMLVideoElement }) {
  // The duration is NaN before the metadata is there. As 0, it makes `share` return 0% instead of
  // dividing.
  const duration = useVideo(video, ({ duration }) => duration || 0);
  const played = useVideo(video, ({ currentTime }) => currentTime);
  // The end of the last buffered range, so gaps before it count as loaded. `end` throws on an
  // empty list, hence the check.
  const loaded = useVideo(video, ({ buffered }) => (buffered.length ? buffered.end(buffered.length - 1) : 0));
  const share = (seconds: number) => `${duration ? (100 * seconds) / duration : 0}%`;
  return (
    <input
      type="range"
      aria-label="Posisi video"
      max={duration}
      step="any"
      value={played}
      onChange={({ target }) => {
        // Only the element is changed. Its `seeking` event makes `useVideo` read the time again,
        // and the slider follows.
        video.currentTime = target.valueAsNumber;
      }}
      // iPhones move a slider only when it is dragged
      onClick={({ currentTarget, clientX, detail }) => {
        if (!detail) return; // a screen reader's click, which has no position
        const { left, width } = currentTarget.getBoundingClientRect();
        // In a bar 360 pixels wide, a tap at 90 pixels in a video of 60 seconds jumps to 60 * 90 /
        // 360 = 15 seconds.
        video.currentTime = (duration * (clientX - left)) / width;
      }}
      className="absolute inset-x-0 bottom-0 h-[20px] w-full cursor-pointer appearance-none bg-[length:100%_4px] bg-bottom bg-no-repeat [&::-webkit-slider-thumb]:size-0 [&::-webkit-slider-thumb]:appearance-none"
      style={{
        backgroundImage: `linear-gradient(to right, var(--color-brand) ${share(played)}, var(--color-grey) 0 ${share(loaded)}, #c8c8c87f 0)`,
      }}
    />
  );
}
