import PlayIcon from "icon:play-fill";
import { useCallback, useSyncExternalStore } from "react";

/** Covers a video: a tap pauses or resumes it, and a large icon shows that it is paused. */
export function VideoPlayOverlay({ video }: { video: HTMLVideoElement }) {
  const isPaused = useVideo(video, ({ paused }) => paused);
  // if the video can't be played, it stays paused, and the icon shows that
  const toggle = () => (isPaused ? void video.play().catch(() => {}) : video.pause());
  return (
    <button type="button" aria-label={isPaused ? "Play" : "Pause"} onClick={toggle} className="absolute inset-0">
      <span
        className={`flex size-full items-center justify-center bg-[#00000042] text-white transition-opacity ease-linear ${isPaused ? "duration-50" : "opacity-0 duration-200"}`}
      >
        <PlayIcon className="size-[100px]" />
      </span>
    </button>
  );
}

const changes = ["play", "pause", "timeupdate", "seeking", "progress", "durationchange"];

/** Returns a property of a video, for example its current time, and follows its changes. */
export function useVideo<T extends number | boolean>(video: HTMLVideoElement, read: (video: HTMLVideoElement) => T): T {
  const subscribe = useCallback(
    (redraw: () => void) => {
      for (const change of changes) video.addEventListener(change, redraw);
      return () => {
        for (const change of changes) video.removeEventListener(change, redraw);
      };
    },
    [video],
  );
  return useSyncExternalStore(subscribe, () => read(video));
}
