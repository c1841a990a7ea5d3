/*
 * Runs a real ProductBloc against a fake server: send is replaced, while the services, models and
 * variant rules stay real. Each path answers from `data`, unless a test enters a failure in
 * `failures` or a delay in `slow`. The bloc starts loading in its constructor, so open() creates
 * it and waits in settled() until the page is complete or has failed. The tests then add events
 * and read the state.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { NetworkError, send } from "@/platform/http";
import { showSnackBar } from "@/ui/snackBar";
import { hasVariants, isVariantMissing, isWishlisted, ProductBloc, ProductEvent, productOnShow } from "./product.bloc";

// The rest of the module stays real, because noConnection needs its NetworkError.
vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/ui/snackBar");
vi.mock("@/core/log");

const options = (...ids: number[]) => ids.map((id) => ({ id, name: `Pilihan ${id}`, stock: 1 }));
/**
 * Variant 1 has the options 10 and 11, variant 2 has 20 and 21. The product is on the wishlist,
 * but of its combinations only 12 is, so a false for 13 shows that the variant was asked and not
 * the product.
 */
const combination = (id: number, colour: number, size: number) => ({
  id,
  is_wishlist: Number(id === 12),
  variant_options: [
    { variant_id: 1, option_id: colour },
    { variant_id: 2, option_id: size },
  ],
});
const data: Record<string, object> = {
  "/feed/public/3": { id: 3, category_id: 8, is_wishlist: 1 },
  "/feed/3/product-variant": {
    variants: [
      { id: 1, options: options(10, 11) },
      { id: 2, options: options(20, 21) },
    ],
    // nobody sells 11 with 21
    product_variants: [combination(12, 10, 20), combination(13, 10, 21), combination(14, 11, 20)],
  },
  "/feed/discuss/3": [{ id: 1 }],
  "/home/related": [{ id: 4 }],
};

const server = vi.mocked(send);
/** What each path answers first, in place of its data. */
let failures: Record<string, () => Promise<never>>;
let slow: string[];
beforeEach(() => {
  failures = {};
  slow = [];
  vi.mocked(showSnackBar).mockClear();
  // mockReset also forgets earlier calls, so a test can count its own requests.
  server.mockReset().mockImplementation(async ({ url }) => {
    const path = new URL(url).pathname.replace("/v1", "");
    const failure = failures[path];
    // Removed before it is used, so the next request for this path gets the data.
    delete failures[path];
    if (failure) return failure();
    if (slow.includes(path)) await new Promise((done) => setTimeout(done, 10));
    return { status: 200, headers: {}, text: JSON.stringify({ success: true, data: data[path] }) };
  });
});
const noConnection = () => Promise.reject(new NetworkError());

async function open(variantId?: number) {
  const bloc = new ProductBloc(3, variantId);
  await settled(bloc);
  return bloc;
}
const settled = (bloc: ProductBloc) =>
  vi.waitUntil(() => {
    // The two lists are null until their handlers finish, and become empty if the request fails.
    // After hasFailed no related products are requested, so waiting for them would never end.
    const { hasFailed, isLoading, isLoadingProductVariant, listDiscussion, relatedProducts } = bloc.state;
    return hasFailed || !(isLoading || isLoadingProductVariant || !listDiscussion || !relatedProducts);
  });
const choose = async (bloc: ProductBloc, variantId: number, optionId: number) => {
  await bloc.add(ProductEvent.setProductVariant({ variantId, optionId }));
  return bloc.state.productVariant?.id ?? null;
};

// Handlers run side by side, and each copies this.state after its await. A copy taken before it
// would overwrite what the others had stored by then.
test.each(Object.keys(data))("nothing is lost when %s answers last", async (path) => {
  slow = [path];
  const { state } = await open(12);
  expect(state).toMatchObject({
    detailProduct: { id: 3 },
    productVariant: { id: 12 },
    listDiscussion: [{ id: 1 }],
    relatedProducts: [{ id: 4 }],
  });
});

test("a product opened without a variant asks for none", async () => {
  const { state } = await open();
  expect([hasVariants(state), isVariantMissing(state), isWishlisted(state)]).toEqual([false, false, true]);
  // Without a productVariantId the handler returns before it sends anything.
  expect(server.mock.calls.filter(([{ url }]) => url.includes("product-variant"))).toHaveLength(0);
});

test("each choice replaces one option; what nobody sells is no variant, and a refresh keeps the last one", async () => {
  const bloc = await open(12);
  expect(isWishlisted(bloc.state)).toBe(true);
  // 12 stands for 10 with 20. Replacing 20 by 21 gives 10 with 21, which is 13.
  expect(await choose(bloc, 2, 21)).toBe(13);
  expect(isWishlisted(bloc.state)).toBe(false);
  expect(await choose(bloc, 1, 11)).toBeNull();
  // The 11 from the unsold pair 11 with 21 is still chosen, so 20 completes 14.
  expect(await choose(bloc, 2, 20)).toBe(14);

  // Fresh variants arrive without a choice. The bloc applies the options 11 and 20 to them again,
  // so the result is 14 and not the 12 that the page was opened with.
  await bloc.add(ProductEvent.getDetailProduct());
  await settled(bloc);
  expect(bloc.state.productVariant?.id).toBe(14);
});

test("the wishlist knows each variant", async () => {
  const bloc = await open(13);
  await bloc.add(ProductEvent.setWishlisted({ isWishlisted: true, productVariantId: 13 }));
  expect(isWishlisted(bloc.state)).toBe(true);
  await choose(bloc, 1, 11);
  // 11 with 21 is no variant, and the wishlist mark of the product itself must not stand in for
  // it.
  expect(isWishlisted(bloc.state)).toBe(false);
});

test("while the wanted variant can't be had the bare product is not sold; another try brings it", async () => {
  failures["/feed/3/product-variant"] = noConnection;
  const bloc = await open(12);
  expect(isVariantMissing(bloc.state)).toBe(true);
  // No earlier choice exists, so the options 10 and 20 are taken from the wanted variant 12.
  await bloc.add(ProductEvent.getProductVariant());
  expect(isVariantMissing(bloc.state)).toBe(false);
  expect(bloc.state.productVariant?.id).toBe(12);
});

test("a product that can't be had ends its page, but a refresh without connection keeps it", async () => {
  failures["/feed/public/3"] = noConnection;
  expect((await open()).state.hasFailed).toBe(true);

  const bloc = await open();
  failures["/feed/public/3"] = noConnection;
  await bloc.add(ProductEvent.getDetailProduct());
  expect(bloc.state).toMatchObject({ hasFailed: false, isLoading: false, detailProduct: { id: 3 } });
  // Once for the page that failed to open, once for the failed refresh.
  expect(showSnackBar).toHaveBeenCalledTimes(2);
});

test("whoever comes back finds the page as he left it, even half a choice and without connection", async () => {
  const bloc = await open(13);
  await choose(bloc, 1, 11);
  const isWaiting = vi.fn();
  // Counts the states in which the page would have nothing to show. A renewal that set isLoading
  // would be caught here, even if the final state were right.
  bloc.listen((_, next) => !productOnShow(next) && isWaiting());

  failures["/feed/public/3"] = noConnection;
  await bloc.add(ProductEvent.renew());
  // The first renewal has used up the failure, so this one succeeds.
  await bloc.add(ProductEvent.renew());
  await bloc.add(ProductEvent.getProductVariant());
  expect(showSnackBar).not.toHaveBeenCalled();
  expect(isWaiting).not.toHaveBeenCalled();
  expect(await choose(bloc, 2, 20)).toBe(14);
});
