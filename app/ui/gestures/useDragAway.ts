import { type PointerEvent, useRef } from "react";
import { delay } from "@/core/clock";

const firstPixels = 8;
const leastShare = 0.1;
/** A finger that has not moved for this long before it is lifted doesn't count as a flick. */
const restMs = 80;
const glideMs = 300;

/**
 * Lets the user drag a full-screen layer down. A flick closes the layer if it was dragged down by more than a tenth of
 * its height. Otherwise, the layer moves back.
 */
export function useDragAway(onAway: () => void) {
  const start = useRef<{ x: number; y: number }>(undefined);
  const last = useRef({ y: 0, at: 0, isFalling: false });

  const letGo = (layer: HTMLElement, isThrown: boolean) => {
    start.current = undefined;
    if (isThrown) void glide(layer, "translateY(100%)").then(onAway);
    else if (layer.style.transform) void glide(layer, "");
  };

  return {
    onPointerDown({ isPrimary, clientX: x, clientY: y }: PointerEvent<HTMLElement>) {
      // a second finger is for zooming
      start.current = isPrimary ? { x, y } : undefined;
    },
    onPointerMove({ currentTarget: layer, clientX, clientY, timeStamp }: PointerEvent<HTMLElement>) {
      if (!start.current) return;
      const right = clientX - start.current.x;
      const down = clientY - start.current.y;
      if (!layer.style.transform) {
        if (Math.hypot(right, down) < firstPixels) return;
        if (down < Math.abs(right)) start.current = undefined;
      }
      if (!start.current) return;
      layer.style.transform = `translateY(${Math.max(0, down)}px)`;
      last.current = { y: clientY, at: timeStamp, isFalling: clientY > last.current.y };
    },
    onPointerUp({ currentTarget: layer, clientY, timeStamp }: PointerEvent<HTMLElement>) {
      const distance = start.current ? clientY - start.current.y : 0;
      const isThrown = last.current.isFalling && timeStamp - last.current.at < restMs;
      letGo(layer, isThrown && distance > leastShare * layer.offsetHeight);
    },
    onPointerCancel({ currentTarget: layer }: PointerEvent<HTMLElement>) {
      letGo(layer, false);
    },
  };
}

function glide(layer: HTMLElement, transform: string) {
  const from = layer.style.transform;
  layer.style.transform = transform;
  const steps = [{ transform: from }, { transform: transform || "none" }];
  layer.animate(steps, { duration: glideMs, easing: "ease-in-out" });
  // doesn't wait for the end of the animation, which may never come if the app goes into the background
  return delay(glideMs);
}
