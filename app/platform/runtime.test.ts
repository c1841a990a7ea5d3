/*
 * Shows with a plugin registered in Capacitor that simultaneous callers of `madeOnce` share one
 * instance.
 */
import { registerPlugin } from "@capacitor/core";
import { expect, test } from "vitest";
import { madeOnce } from "./runtime";

test("creates a plugin only once for simultaneous calls", async () => {
  let made = 0;
  const make = async () => {
    const number = ++made;
    return { number: async () => number };
  };
  const Trial = registerPlugin<{ number(): Promise<number> }>("Trial", { web: make });
  const plugin = madeOnce(
    async () => ({ Trial }),
    ({ Trial }) => Trial.number(),
  );
  // Both calls start before the plugin exists. If each made its own instance, the counter would
  // give them 1 and 2.
  const numbers = [1, 2].map(async () => (await plugin()).Trial.number());
  expect(await Promise.all(numbers)).toEqual([1, 1]);
});
