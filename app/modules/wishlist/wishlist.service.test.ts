/*
 * Tests the wishlist service with only the HTTP layer mocked, so that parsing and the order of
 * requests are real. A change reads the current state with a GET, toggles it with a POST, and
 * reads the state again if the POST got no response. Responses are queued in that same order, so a
 * test that queues them differently would feed the wrong request.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getWishlistProducts, setWishlisted } from "./wishlist.service";

vi.mock("@/platform/http");

const server = vi.mocked(send);
const answer = (data: unknown) => jsonResponse({ success: true, data });
const { signal } = new AbortController();
// `void` matters: mockReset returns the mock, and Vitest would call a function returned from
// beforeEach as cleanup. The reset also drops queued responses that a test left over.
beforeEach(() => void server.mockReset());

test("keeps a product with an unreadable field, skips unreadable products, and reads the wished variant", async () => {
  const odd = { id: 7, name: "Kartu", price: "90000", stock: { toko: 1 }, category_id: 3, product_variant_id: 5 };
  // The null of the first row must win over the 5 inside its product. The second row lacks the
  // required id and the third the whole product.
  const rows = [{ product: odd, product_variant_id: null }, { product: { name: "Tanpa nomor" } }, {}];
  server.mockResolvedValue(answer({ data: [...rows, { product: { id: 8 }, product_variant_id: 12 }] }));
  const { items } = await getWishlistProducts(1, true, signal);
  expect(items).toMatchObject([
    { id: 7, name: "Kartu", price: 90_000, stock: null, productVariantId: null },
    { id: 8, productVariantId: 12 },
  ]);

  server.mockResolvedValue(answer(null));
  expect((await getWishlistProducts(1, true, signal)).items).toEqual([]);
});

const product = (is_wishlist: number) => answer({ id: 7, is_wishlist });
const variants = (is_wishlist: number) => answer({ product_variants: [{ id: 12, is_wishlist }] });
test.each([
  ["a product", null, product],
  ["a variant", 12, variants],
])(
  "checks whether %s is on the wishlist before a change, and again if the change gets no response",
  async (_, productVariantId, now) => {
    const wish = { productId: 7, productVariantId, isWishlisted: true };
    // The first GET says that the entry isn't on the wishlist, then the POST fails. Each caller
    // appends the answer to the second GET, which decides between success and UnknownOutcomeError.
    const loseAnswer = () => server.mockResolvedValueOnce(now(0)).mockRejectedValueOnce(new NetworkError());
    loseAnswer().mockResolvedValueOnce(now(1));
    await expect(setWishlisted(wish, signal)).resolves.toBe(true);
    loseAnswer().mockResolvedValueOnce(now(0));
    await expect(setWishlisted(wish, signal)).rejects.toThrow(UnknownOutcomeError);
    const changes = () => server.mock.calls.filter(([{ method }]) => method === "POST");
    expect(changes()).toHaveLength(2);

    // another phone has already added the product: the same request would remove it again
    server.mockResolvedValueOnce(now(1));
    await expect(setWishlisted(wish, signal)).resolves.toBe(true);
    expect(changes()).toHaveLength(2);
  },
);

test.each([
  ["the product is gone", null, { ...answer(null), status: 404 }],
  ["the product is withheld", null, { ...answer(null), status: 422 }],
  ["the response doesn't say whether the product is on the wishlist", null, answer({ id: 7 })],
  ["the variant is gone", 12, answer({ product_variants: [] })],
])("removes an entry from the wishlist even when %s", async (_, productVariantId, gone) => {
  server.mockResolvedValueOnce(gone).mockResolvedValueOnce(answer(null));
  await expect(setWishlisted({ productId: 7, productVariantId, isWishlisted: false }, signal)).resolves.toBe(true);
  // An unknown state is undefined, which doesn't equal false, so the toggle is still sent.
  expect(server.mock.calls.map(([{ method }]) => method)).toEqual(["GET", "POST"]);
});
