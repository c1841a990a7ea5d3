/*
 * Shows the wishlist as a grid of product cards, each with a button to buy and a menu to share or
 * remove the product. The page reads the paged list from WishlistBloc and sends it events to load,
 * extend or catch up. Card actions run outside the component, so they reach the bloc directly.
 * Buying passes the access gate first, then goes either to a sheet with questions or straight to
 * the purchase.
 */
import { useEffect } from "react";
import { read } from "@/core/blocs";
import { canGrow } from "@/core/paging";
import { isJsonObject } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { openAdditionalDataSheet } from "@/modules/checkout/AdditionalDataSheet";
import { buyNow } from "@/modules/checkout/buyNow";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import { productCardProps } from "@/modules/product/productCardProps";
import { hasQuestions } from "@/modules/product/productKind";
import { shareProduct } from "@/modules/product/shareProduct";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { useRenewal } from "@/ui/loading/useRenewal";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import type { ProductCardProps } from "@/ui/products/ProductCard";
import { ProductGrid, ProductGridSkeleton } from "@/ui/products/ProductGrid";
import { idOf, WishlistBloc, WishlistEvent } from "../wishlist.bloc";
import type { WishlistModel } from "../wishlist.model";

/** The products on the member's wishlist. */
export default function WishlistPage() {
  const [{ wishlists }, bloc] = useBloc(WishlistBloc);
  // Serves both as the retry after a failure and as the pull-down, which waits for the returned
  // result.
  const load = () => bloc.add(WishlistEvent.started());
  useEffect(() => void bloc.add(WishlistEvent.started()), [bloc]);
  useRenewal(() => bloc.add(WishlistEvent.catchUp()));

  // The grid gets a callback for its end only while canGrow allows another page. Without that
  // condition, scrolling to the end would keep asking for more.
  return (
    <>
      <AppTopBar title="Wishlist" />
      <PullToRefresh onRefresh={load}>
        <div className="flex flex-1 flex-col py-8">
          <LoadedView of={wishlists} retry={load} skeleton={<ProductGridSkeleton />}>
            {(wishes) => (
              <ProductGrid
                products={wishes}
                keyOf={idOf}
                cardOf={cardOf}
                next={wishlists.next}
                onEndReached={canGrow(wishlists) ? () => void bloc.add(WishlistEvent.getWishlists()) : undefined}
                empty={
                  <EmptyState
                    picture="image/empty_wishlist.svg"
                    title="Belum Ada Wishlist"
                    message="Barang yang sudah kamu tandai akan muncul di halaman ini."
                  />
                }
              />
            )}
          </LoadedView>
        </div>
      </PullToRefresh>
    </>
  );
}

/**
 * Starts from the common card properties and replaces some of them, so the spread must stay first
 * in the returned object; placed later, it could overwrite the names of the store and city.
 */
function cardOf(wish: WishlistModel): ProductCardProps {
  const { id, name, type, productVariantId } = wish;
  // The store is unchecked JSON, so its shape is tested at each level. A store with the name "Toko
  // A" and a district whose city_name is "Bandung" gives these two texts; if the store isn't an
  // object, both become empty.
  const { name: storeName, region_district: district } = isJsonObject(wish.store) ? wish.store : {};
  const card = productCardProps(wish);
  return {
    ...card,
    onPress: () =>
      openProductFromCard({ productId: id, imageUrl: card.imageUrl, name, productType: type, productVariantId }),
    // in this list, the server sends the names of the store and its city only inside `store`
    storeName: String(storeName ?? ""),
    cityName: isJsonObject(district) ? String(district.city_name ?? "") : "",
    footer: (
      <div className="flex gap-6">
        <div className="min-w-0 flex-1">
          <Button
            label="Beli Sekarang"
            height={26}
            enabled={!card.soldOut}
            onPress={() => passesAccessGate(() => buy(wish))}
          />
        </div>
        <MoreButton of={name} height={26} onPress={() => showWishActions(wish)} />
      </div>
    ),
  };
}

/** Starts the purchase. While the next page loads, an overlay blocks further taps, and its button "Batal" cancels. */
async function buy(wish: WishlistModel) {
  // Returns before the overlay appears, because the member has to fill in the sheet first.
  if (hasQuestions(wish)) return openAdditionalDataSheet(wish);
  const { productVariantId } = wish;
  // The choice of a variant is open only if the wish was saved without one: productVariantId null
  // gives true, while 12 gives false and buys that variant.
  await whileWaiting(() => buyNow({ product: wish, productVariantId, isChoiceOpen: productVariantId === null }));
}

function showWishActions(product: WishlistModel) {
  const { id: productId, productVariantId } = product;
  // The event both adds and deletes; isWishlisted is the state wanted afterwards, so false removes
  // the product.
  const wish = { productId, productVariantId, isWishlisted: false };
  // Uses read instead of useBloc, because this runs after a tap and not during rendering, where
  // hooks are allowed.
  const remove = () => void read(WishlistBloc).add(WishlistEvent.addDeleteWishlist(wish));
  showListBottomSheet({
    title: "Lainnya",
    entries: [
      { label: "Share", onPress: closingFirst(() => shareProduct(product)) },
      { label: "Hapus Wishlist", onPress: closingFirst(remove) },
    ],
  });
}
