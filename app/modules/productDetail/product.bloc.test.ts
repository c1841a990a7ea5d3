/*
 * Tests how the product page's bloc loads its parts, tracks the chosen variant and copes with
 * slow, failed or late responses. The HTTP layer is replaced by a small server that answers by
 * path from fixed data, unless a test has put a single answer in its place. Most tests open a
 * bloc, wait until its parts have settled, send events and then read the state through the
 * exported helper functions.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { isWishlisted, missingChoice, ProductBloc, ProductEvent, productVariantOf } from "./product.bloc";

vi.mock("@/platform/http");

const options = (...ids: number[]) => ids.map((id) => ({ id, name: `Pilihan ${id}`, stock: 1 }));
/**
 * Builds a sellable combination of one option from each of the two variants. Only combination 12
 * is wishlisted, which lets the tests tell a variant's mark from the product's own.
 */
const combination = (id: number, colour: number, size: number) => ({
  id,
  is_wishlist: Number(id === 12),
  variant_options: [
    { variant_id: 1, option_id: colour },
    { variant_id: 2, option_id: size },
  ],
});
const product = "/feed/public/3";
const variants = "/feed/3/product-variant";
const data: Record<string, object> = {
  [product]: { id: 3, category_id: 8, is_wishlist: 1 },
  [variants]: {
    variants: [
      { id: 1, options: options(10, 11) },
      { id: 2, options: options(20, 21) },
    ],
    // the options 11 and 21 are not sold together, and the combination 15 has lost its options
    product_variants: [
      { id: 15, variant_options: [] },
      combination(12, 10, 20),
      combination(13, 10, 21),
      combination(14, 11, 20),
    ],
  },
  "/feed/discuss/3": [{ id: 1 }],
  "/home/related": [{ id: 3 }, { id: 4 }],
};

const server = vi.mocked(send);
/** Responses by path. Each is used once, in place of the path's data. */
let answers: Record<string, () => ReturnType<typeof send>>;
/**
 * Paths whose fixed data arrives 10 ms late, so that the other parts are answered first.
 */
let slow: string[];
beforeEach(() => {
  answers = {};
  slow = [];
  // Also resets the mock, so no calls or answers carry over from one test to the next.
  server.mockReset().mockImplementation(async ({ url }) => {
    const path = new URL(url).pathname.replace("/v1", "");
    const answer = answers[path];
    // Removed before it is used, so the next request gets the fixed data again. Tests also rely on
    // this to see that a request has been made: the entry is gone.
    delete answers[path];
    if (answer) return answer();
    if (slow.includes(path)) await new Promise((done) => setTimeout(done, 10));
    return jsonResponse({ success: true, data: data[path] });
  });
});
const noConnection = () => Promise.reject(new NetworkError());
const refusal = (status: number) => async () => jsonResponse({ message: "Maaf" }, status);
const answerOf = (data: unknown) => async () => jsonResponse({ data });

/**
 * Opens product 3 and returns once no part is loading. A failed product ends the wait early,
 * because the other parts may then never settle.
 */
async function open(productVariantId?: number) {
  const bloc = new ProductBloc(3, { productVariantId });
  await vi.waitUntil(() => {
    const { detailProduct, variant, listDiscussion, relatedProducts } = bloc.state;
    return failureOf(detailProduct) || ![detailProduct, variant, listDiscussion, relatedProducts].some(isLoading);
  });
  return bloc;
}
/**
 * Chooses one option and returns the id of the matching combination, or null if the options chosen
 * so far match none.
 */
const choose = async (bloc: ProductBloc, variantId: number, optionId: number) => {
  await bloc.add(ProductEvent.setProductVariant({ variantId, optionId }));
  return productVariantOf(bloc.state)?.id ?? null;
};

// Takes each path in turn as the slow one, so the result must not depend on the order in which the
// parts arrive. The server's similar products include 3 itself, which has to be removed.
test.each(Object.keys(data))(
  "shows every part when %s responds slowly, and leaves the product out of its similar products",
  async (path) => {
    slow = [path];
    const { state } = await open(12);
    expect(productVariantOf(state)?.id).toBe(12);
    expect(state).toMatchObject({
      detailProduct: { value: { id: 3 } },
      listDiscussion: { value: [{ id: 1 }] },
      relatedProducts: { value: [{ id: 4 }] },
    });
  },
);

test("requires a complete choice before a product with variants can be bought", async () => {
  const bloc = await open();
  // The product itself is wishlisted, yet the result is false: with variants, the mark belongs to
  // a combination, and none is chosen yet.
  expect([missingChoice(bloc.state), isWishlisted(bloc.state)]).toEqual(["choice", false]);
  await choose(bloc, 1, 10);
  expect(missingChoice(bloc.state)).toBe("choice");
  await choose(bloc, 2, 20);
  expect([missingChoice(bloc.state), isWishlisted(bloc.state)]).toEqual([null, true]);
});

// `hasVariants: false` is only what the opener assumed. The variants that the server returns must
// still lead to a required choice.
test("requires a choice also if a link has opened the product on the page for game accounts", async () => {
  const bloc = new ProductBloc(3, { hasVariants: false });
  await vi.waitFor(() => expect(missingChoice(bloc.state)).toBe("choice"));
});

// All four answers mean that the product has no variants. Nothing is missing then, and the
// product's own wishlist mark counts.
test.each([
  ["empty lists of variants", answerOf({ variants: [], product_variants: [] })],
  ["an empty list", answerOf([])],
  ["null", answerOf(null)],
  ["404", refusal(404)],
])("requires no choice when the server responds to the request for variants with %s", async (_, answer) => {
  answers[variants] = answer;
  const { state } = await open();
  expect([missingChoice(state), isWishlisted(state)]).toEqual([null, true]);
});

// Starts with options 10 and 20, which is combination 12. Option 21 gives 13, then option 11 gives
// the pair 11 and 21, which isn't sold, so null. Option 20 then completes 11 and 20, which is 14.
// The null step shows that an unmatched choice is kept rather than reset.
test("replaces one option at a time, knows which combinations exist, and keeps the choice in a refresh", async () => {
  const bloc = await open(12);
  expect(isWishlisted(bloc.state)).toBe(true);
  expect(await choose(bloc, 2, 21)).toBe(13);
  expect(isWishlisted(bloc.state)).toBe(false);
  expect(await choose(bloc, 1, 11)).toBeNull();
  expect(await choose(bloc, 2, 20)).toBe(14);

  await bloc.add(ProductEvent.getDetailProduct());
  expect(productVariantOf(bloc.state)?.id).toBe(14);
});

test("marks the given variant as wishlisted", async () => {
  const bloc = await open(13);
  await bloc.add(ProductEvent.setWishlisted({ isWishlisted: true, productVariantId: 13 }));
  expect(isWishlisted(bloc.state)).toBe(true);
  await choose(bloc, 1, 11);
  await choose(bloc, 2, 20);
  expect(isWishlisted(bloc.state)).toBe(false);
});

test("keeps a variant wishlisted when the response to an older request arrives after the change", async () => {
  const bloc = await open(13);
  // Replaced by the real function only when the mock server receives the request. The test
  // therefore waits for the entry to disappear before it goes on; otherwise the later call would
  // do nothing and the reload would never finish.
  let answerEarlier = () => {};
  const earlier = await answerOf(data[variants])();
  answers[variants] = () => new Promise((answer) => (answerEarlier = () => answer(earlier)));
  const reload = bloc.add(ProductEvent.getDetailProduct());
  await vi.waitUntil(() => !answers[variants]);
  const wished = { ...combination(13, 10, 21), is_wishlist: 1 };
  // From here the server reports 13 as wishlisted, while the response still held back says it is
  // not. If that older response won, the mark would vanish again.
  answers[variants] = answerOf({ ...data[variants], product_variants: [wished] });
  await bloc.add(ProductEvent.setWishlisted({ isWishlisted: true, productVariantId: 13 }));
  answerEarlier();
  await reload;
  await vi.waitUntil(() => !isLoading(bloc.state.variant));
  expect(isWishlisted(bloc.state)).toBe(true);
});

// The failed answer is used once, so the retry gets the fixed data. The product stays visible
// meanwhile, and the variant given on opening must still be remembered for the retry.
test("reports missing variants after they failed to load, and selects the given variant after a retry", async () => {
  answers[variants] = noConnection;
  const bloc = await open(12);
  expect([valueIn(bloc.state.detailProduct)?.id, missingChoice(bloc.state)]).toEqual([3, "variants"]);
  await bloc.add(ProductEvent.getProductVariant());
  expect([missingChoice(bloc.state), productVariantOf(bloc.state)?.id]).toEqual([null, 12]);
});

// The variants never arrive here. At 900 ms the product is still held back, and at 1000 ms it
// appears with its variants reported as missing.
test("shows the product after one second if its variants have not arrived", async () => {
  vi.useFakeTimers();
  answers[variants] = () => new Promise(() => {});
  const bloc = new ProductBloc(3);
  await vi.advanceTimersByTimeAsync(900);
  expect(valueIn(bloc.state.detailProduct)).toBeUndefined();
  await vi.advanceTimersByTimeAsync(100);
  expect([valueIn(bloc.state.detailProduct)?.id, missingChoice(bloc.state)]).toEqual([3, "variants"]);
  vi.useRealTimers();
});

// A failed refresh must be recorded beside the old value, not in place of it.
test.each([
  ["there is no connection", noConnection],
  ["the server fails", refusal(500)],
])("keeps the loaded product when %s during a refresh", async (_, answer) => {
  const bloc = await open();
  answers[product] = answer;
  await bloc.add(ProductEvent.getDetailProduct());
  expect(bloc.state.detailProduct).toMatchObject({ value: { id: 3 }, renewal: { status: "failed" } });
});

// The choice of 11 and 21 matches no combination. The first reload fails and the second succeeds,
// and option 20 must still find 14, which is possible only if option 11 was kept. `toBe` checks
// that the similar products are the very same object.
test("keeps the similar products, and a choice that matches no variant, when the product is reloaded", async () => {
  const bloc = await open(13);
  await choose(bloc, 1, 11);
  const { relatedProducts } = bloc.state;
  answers[product] = noConnection;
  await bloc.add(ProductEvent.getDetailProduct());
  await bloc.add(ProductEvent.getDetailProduct());
  expect(bloc.state.relatedProducts).toBe(relatedProducts);
  expect(await choose(bloc, 2, 20)).toBe(14);
});

// The first request is held back until the second has been answered. Its late response must not
// put the older name back.
test("ignores the response to an older request that arrives after a newer response", async () => {
  const bloc = await open();
  let answerEarlier = () => {};
  const earlier = jsonResponse({ data: { id: 3, name: "Sebelumnya" } });
  answers[product] = () => new Promise((answer) => (answerEarlier = () => answer(earlier)));
  const first = bloc.add(ProductEvent.getDetailProduct());
  await vi.waitUntil(() => !answers[product]);
  answers[product] = answerOf({ id: 3, name: "Sekarang" });
  await bloc.add(ProductEvent.getDetailProduct());
  answerEarlier();
  await first;
  expect(valueIn(bloc.state.detailProduct)?.name).toBe("Sekarang");
});
