/*
 * Sends a touch through the browser's DevTools protocol: down at `from`, along `by` in small
 * steps, and up again unless `releases` is false, which leaves the finger on the screen.
 */
import type { Page } from "./journey";

/** Swipes with real touch events, so that the browser scrolls as on a phone. */
export async function swipe(
  page: Page,
  from: { x: number; y: number },
  by: { x?: number; y?: number },
  { releases = true } = {},
) {
  const touches = await page.context().newCDPSession(page);
  const { x: right = 0, y: down = 0 } = by;
  await touches.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [from] });
  // Rounding makes the tenth share 0.9999999999999999, which is still within 1. So there are ten
  // moves, and the last one ends practically at the target.
  for (let share = 0.1; share <= 1; share += 0.1) {
    const point = { x: from.x + right * share, y: from.y + down * share };
    await touches.send("Input.dispatchTouchEvent", { type: "touchMove", touchPoints: [point] });
  }
  if (releases) await touches.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
}
