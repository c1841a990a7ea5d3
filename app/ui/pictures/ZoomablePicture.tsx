/*
 * Fits one picture into its frame and lets the user zoom and move it. React state covers only
 * whether the picture is loading, shown or broken. The zoom lives in the closure of
 * `followFingers`, which writes transforms straight to the image element, so a gesture causes no
 * render. Moves are shown at once and unbounded by the frame's edges; when the last finger lifts,
 * `settle` glides the view back to where it may rest.
 */
import BrokenIcon from "icon:image-broken";
import { type RefObject, useEffect, useRef, useState } from "react";
import { keepInside, type View, wholeView, zoomAround } from "../gestures/zoom";
import { SkeletonBox, SkeletonShimmer } from "../loading/SkeletonShimmer";
import { pictureUrl } from "./pictureUrl";

/** A picture that can be zoomed with two fingers or a double tap, and then moved with one finger. */
export function ZoomablePicture({ url }: { url: string }) {
  const frame = useRef<HTMLDivElement>(null);
  const picture = useRef<HTMLImageElement>(null);
  const address = pictureUrl(url);
  // Without an address, the image has no `src` and reports neither success nor failure, so it must
  // start as broken.
  const [state, setState] = useState<"loading" | "shown" | "broken">(address ? "loading" : "broken");
  useZoom(frame, picture);
  return (
    <div ref={frame} className="relative grid size-full touch-none place-items-center overflow-hidden">
      {state === "loading" && (
        <SkeletonShimmer>
          <SkeletonBox className="aspect-3/4 opacity-20" />
        </SkeletonShimmer>
      )}
      {state === "broken" && <BrokenIcon className="size-48 text-white/50" label="Foto gagal dimuat" />}
      <img
        ref={picture}
        src={address}
        alt=""
        draggable={false}
        onLoad={() => setState("shown")}
        onError={() => setState("broken")}
        className={`absolute inset-0 size-full object-contain ${state === "shown" ? "" : "invisible"}`}
      />
    </div>
  );
}

function useZoom(frame: RefObject<HTMLElement | null>, picture: RefObject<HTMLImageElement | null>) {
  // The frame and the image are rendered in all three states, the image merely invisible at first,
  // so both refs are filled when this runs. An image rendered only after loading would get no
  // gestures.
  useEffect(() => {
    if (!frame.current || !picture.current) return;
    const stop = new AbortController();
    followFingers(frame.current, picture.current, stop.signal);
    return () => stop.abort();
  }, [frame, picture]);
}

/**
 * Measured from the release of the first tap to the release of the second.
 */
const doubleTapMs = 300;
/**
 * A release this many pixels or more from the press is a drag, not a tap.
 */
const tapReach = 10;

function followFingers(frame: HTMLElement, picture: HTMLImageElement, signal: AbortSignal) {
  let view = wholeView;
  let lastDown: Spot = { clientX: 0, clientY: 0 };
  let lastTapAt = 0;
  // The last known position of each pointer that is down, by its id. `move` needs it to tell how
  // far a finger went.
  const fingers = new Map<number, Spot>();

  const show = (next: View, isGliding: boolean) => {
    view = next;
    picture.style.transition = isGliding ? "transform 0.2s ease-out" : "none";
    picture.style.transform = `translate(${view.x}px, ${view.y}px) scale(${view.scale})`;
  };
  const settle = (next: View) => {
    const { clientWidth: width, clientHeight: height } = frame;
    const { naturalWidth, naturalHeight } = picture;
    // The image element fills the frame, but `object-contain` can leave empty bars in it, so the
    // visible size is worked out here. A 1200 by 900 picture in a 400 by 800 frame has a fit of
    // min(0.33, 0.89) and appears as 400 by 300.
    const fit = Math.min(width / naturalWidth, height / naturalHeight);
    show(keepInside(next, { width, height }, { width: naturalWidth * fit, height: naturalHeight * fit }), true);
  };
  const fromMiddle = ({ clientX, clientY }: Spot) => {
    const { left, top, width, height } = frame.getBoundingClientRect();
    return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
  };

  const down = (event: PointerEvent) => {
    // Before the picture has loaded, its natural size is 0 and `settle` would divide by it.
    if (!picture.naturalWidth) return;
    frame.setPointerCapture(event.pointerId);
    fingers.set(event.pointerId, event);
    lastDown = event;
  };
  const move = (event: PointerEvent) => {
    const before = fingers.get(event.pointerId);
    if (!before) return;
    fingers.set(event.pointerId, event);
    const other = [...fingers].find(([id]) => id !== event.pointerId)?.[1];
    // A single finger doesn't move an unzoomed picture; that drag is left to the viewer around it.
    if (!other && view.scale === 1) return;
    const from = fromMiddle(between(before, other));
    const to = fromMiddle(between(event, other));
    const moved = { ...view, x: view.x + to.x - from.x, y: view.y + to.y - from.y };
    // Fingers that go from 100 to 150 pixels apart give 1.5. The lower limit of 1 prevents a
    // division by 0 when they start on the same spot.
    const growth = other ? distance(event, other) / Math.max(1, distance(before, other)) : 1;
    show(zoomAround(moved, to, view.scale * growth), false);
  };
  const up = (event: PointerEvent) => {
    // After a pinch, the first finger to lift ends here, and the other can go on moving the
    // picture.
    if (!fingers.delete(event.pointerId) || fingers.size) return;
    const isTap = event.type === "pointerup" && distance(event, lastDown) < tapReach;
    const isDoubleTap = isTap && event.timeStamp - lastTapAt < doubleTapMs;
    // A double tap clears the time, so a quick third tap starts a new pair instead of zooming
    // again.
    lastTapAt = isTap && !isDoubleTap ? event.timeStamp : 0;
    if (!isDoubleTap) settle(view);
    else settle(view.scale > 1 ? wholeView : zoomAround(view, fromMiddle(event), 2.5));
  };
  /**
   * While the picture is zoomed, gestures must not reach the viewer behind it: they would show another picture or close
   * the viewer.
   */
  const keep = (event: Event) => {
    if (view.scale > 1) event.stopPropagation();
  };

  frame.addEventListener("pointerdown", down, { signal });
  frame.addEventListener("pointermove", move, { signal });
  frame.addEventListener("pointerup", up, { signal });
  frame.addEventListener("pointercancel", up, { signal });
  // Stopping propagation doesn't affect other listeners on the frame itself, so `down` still runs.
  // Touch and mouse starts are separate events and have to be stopped as well.
  for (const start of ["pointerdown", "touchstart", "mousedown"]) frame.addEventListener(start, keep, { signal });
}

type Spot = Pick<PointerEvent, "clientX" | "clientY">;
/**
 * With one finger, `other` defaults to the same spot, and the middle is the finger itself.
 */
const between = (one: Spot, other = one): Spot => ({
  clientX: (one.clientX + other.clientX) / 2,
  clientY: (one.clientY + other.clientY) / 2,
});
const distance = (one: Spot, other: Spot) => Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
