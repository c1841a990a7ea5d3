import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { WishlistBloc, WishlistEvent } from "./wishlist.bloc";
import { WishlistModel } from "./wishlist.model";
import { getWishlistProducts, setWishlisted } from "./wishlist.service";

vi.mock("./wishlist.service");

test("a wish taken off far down leaves the list as long as it has grown", async () => {
  vi.useFakeTimers();
  const wishes = [1, 2, 3, 4, 5];
  vi.mocked(getWishlistProducts).mockImplementation(async (page) => ({
    items: wishes.slice(2 * page - 2, 2 * page).map((id) => WishlistModel({ id })),
    isLast: false,
  }));
  vi.mocked(setWishlisted).mockImplementation(async ({ productId }) => {
    wishes.splice(wishes.indexOf(productId), 1);
    return true;
  });

  const bloc = new WishlistBloc();
  await bloc.add(WishlistEvent.started());
  await bloc.add(WishlistEvent.getWishlists());
  bloc.add(WishlistEvent.addDeleteWishlist({ productId: 3, productVariantId: null, isWishlisted: false }));
  await vi.runAllTimersAsync();
  expect(valueIn(bloc.state.wishlists)?.map(({ id }) => id)).toEqual([1, 2, 4, 5]);
  await bloc.add(WishlistEvent.getWishlists());
  expect(bloc.state.wishlists.hasReachedMax).toBe(true);
});
