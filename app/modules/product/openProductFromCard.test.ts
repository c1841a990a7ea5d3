/*
 * Taps cards and checks two effects: the route on top of the navigator's stack, and the list of
 * seen products in secure storage. The route is there as soon as openProductFromCard returns, so
 * it is checked at once. The list is written in the background, so the tests poll for it with
 * vi.waitFor.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { readStack, setUpNavigator } from "@/core/navigator";
import { readSecureValue, StorageKey, writeSecureText, writeSecureValue } from "@/core/storage";
import { secureStore } from "@/platform/secureStore";
import { openProductFromCard } from "./openProductFromCard";

beforeEach(() => secureStore.clear());
// The fake routes accept each name and put name and query into the location, which lets opened()
// show what was pushed.
setUpNavigator({
  routes: {
    find: (name, query) => [{ name, location: `${name}?${query}`, title: "", content: () => null }],
    nameAt: () => undefined,
  },
  leaveApp: () => {},
});
const opened = () => readStack().at(-1)?.place.location;
const seen = () => readSecureValue(StorageKey.lastSeen);
const picture = "https://storage.test/a.jpg";

test("opens the tapped product, and remembers each product once, oldest first", async () => {
  openProductFromCard({ productId: 7, imageUrl: picture });
  expect(opened()).toBe("product?product_id=7");
  openProductFromCard({ productId: 8, imageUrl: null, productType: "account_item" });
  expect(opened()).toBe("product-account-item?product_id=8");
  // Product 7 is in the list already, so it keeps its place before 8 instead of moving to the end.
  openProductFromCard({ productId: 7, imageUrl: picture });

  const both = [
    { product_id: 7, image_url: picture },
    { product_id: 8, image_url: "" },
  ];
  await vi.waitFor(async () => expect(await seen()).toEqual({ last_seen: both }));
});

// Text that isn't JSON, JSON without last_seen, and a last_seen that is no array must each count
// as an empty list.
test.each(["{kaput", "[]", '{"last_seen":7}'])("starts a new list of seen products if %s is stored", async (text) => {
  await writeSecureText(StorageKey.lastSeen, text);
  openProductFromCard({ productId: 9, imageUrl: picture });
  await vi.waitFor(async () => expect(await seen()).toEqual({ last_seen: [{ product_id: 9, image_url: picture }] }));
});

test("remembers only the last 100 products", async () => {
  // The ids 0 to 99 fill the list. Product 100 makes 101 entries, and the oldest, id 0, drops out.
  const old = Array.from({ length: 100 }, (_, id) => ({ product_id: id, image_url: "" }));
  await writeSecureValue(StorageKey.lastSeen, { last_seen: old });
  openProductFromCard({ productId: 100, imageUrl: null });
  const newest = { product_id: 100, image_url: "" };
  await vi.waitFor(async () => expect(await seen()).toEqual({ last_seen: [...old.slice(1), newest] }));
});

test("opens the product even if the phone can't store the list of seen products", async () => {
  await writeSecureValue(StorageKey.lastSeen, null);
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  // The rejection serves for one write, so it is set up after the null above has been stored.
  vi.spyOn(secureStore, "write").mockRejectedValueOnce(new Error("full"));
  openProductFromCard({ productId: 10, imageUrl: picture });
  expect(opened()).toBe("product?product_id=10");
  await vi.waitFor(() => expect(log).toHaveBeenCalled());
});
