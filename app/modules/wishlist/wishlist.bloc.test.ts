/*
 * Runs the real WishlistBloc against a mocked service, with the array `wishes` as the server's
 * list in pages of two. The mocked loader slices that array and the mocked removal shortens it, so
 * later products move up to earlier pages. Fake timers let a test act between a removal and the
 * reload that the bloc delays.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { valueIn } from "@/core/loaded";
import { WishlistBloc, WishlistEvent } from "./wishlist.bloc";
import { WishlistModel } from "./wishlist.model";
import { getWishlistProducts, setWishlisted } from "./wishlist.service";

vi.mock("./wishlist.service");

const wishes: number[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  // Refills the array in place, because the mocks and the tests share this one constant and the
  // tests shorten it.
  wishes.splice(0, wishes.length, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11);
  vi.mocked(getWishlistProducts).mockImplementation(async (page) => ({
    items: wishes.slice(2 * page - 2, 2 * page).map((id) => WishlistModel({ id })),
    isLast: false,
  }));
  vi.mocked(setWishlisted).mockImplementation(async ({ productId }) => {
    wishes.splice(wishes.indexOf(productId), 1);
    return true;
  });
});
const shown = ({ state }: WishlistBloc) => valueIn(state.wishlists)?.map(({ id }) => id);

test("removes a product from a long list without reloading the whole list", async () => {
  const bloc = new WishlistBloc();
  await bloc.add(WishlistEvent.started());
  for (const _ of [2, 3]) await bloc.add(WishlistEvent.getWishlists());
  vi.mocked(getWishlistProducts).mockClear();
  bloc.add(WishlistEvent.addDeleteWishlist({ productId: 3, productVariantId: null, isWishlisted: false }));
  // page 4 is loaded after the removal: product 7 has moved up to page 3, so the list lacks it until the reload
  await vi.advanceTimersByTimeAsync(100);
  for (const _ of [4, 5]) await bloc.add(WishlistEvent.getWishlists());
  await vi.runAllTimersAsync();
  expect(shown(bloc)).toEqual([1, 2, 4, 5, 6, 7, 8, 9, 10, 11]);
  // The first 4 and 5 are the two calls of getWishlists. The removal was requested with page 3
  // loaded, so the reload starts there: page 3 now holds [6, 7], which brings back 7, and pages 1
  // and 2 aren't requested again.
  expect(vi.mocked(getWishlistProducts).mock.calls.map(([page]) => page)).toEqual([4, 5, 3, 4, 5]);

  // removed products disappear even if the reload fails; the next reload finds all products that have moved up
  const remove = async (productId: number) => {
    bloc.add(WishlistEvent.addDeleteWishlist({ productId, productVariantId: null, isWishlisted: false }));
    await vi.runAllTimersAsync();
  };
  // Kept because mockRejectedValue replaces the implementation. Only loading fails: setWishlisted
  // still takes 4 and 5 out of `wishes`.
  const answer = vi.mocked(getWishlistProducts).getMockImplementation()!;
  vi.mocked(getWishlistProducts).mockRejectedValue(new Error("500"));
  for (const productId of [4, 5]) await remove(productId);
  expect(shown(bloc)).toEqual([1, 2, 6, 7, 8, 9, 10, 11]);
  vi.mocked(getWishlistProducts).mockImplementation(answer);
  await remove(6);
  expect(shown(bloc)).toEqual([1, 2, 7, 8, 9, 10, 11]);
  await bloc.add(WishlistEvent.getWishlists());
  expect(bloc.state.wishlists.hasReachedMax).toBe(true);
});

test("takes a 404 for a later page as the end of the list, and for the first page as an empty list", async () => {
  const answer = new ApiResponse(404, '{"success":false,"message":"Halaman tidak ditemukan"}');
  vi.mocked(getWishlistProducts).mockImplementation(async (page) => {
    // With two products, page 2 starts at offset 2 and throws; with none, page 1 starts at offset
    // 0 and throws as well.
    if (2 * page - 2 >= wishes.length) throw new ApiError(answer);
    return { items: wishes.slice(2 * page - 2, 2 * page).map((id) => WishlistModel({ id })), isLast: false };
  });
  wishes.length = 2;
  const bloc = new WishlistBloc();
  await bloc.add(WishlistEvent.started());
  await bloc.add(WishlistEvent.getWishlists());
  expect([shown(bloc), bloc.state.wishlists.hasReachedMax, bloc.state.wishlists.next]).toEqual([[1, 2], true, null]);
  wishes.length = 0;
  await bloc.add(WishlistEvent.catchUp());
  expect(bloc.state.wishlists).toMatchObject({ status: "there", value: [], renewal: null });
});
