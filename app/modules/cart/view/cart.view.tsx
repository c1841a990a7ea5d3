import { useEffect, useRef } from "react";
import { Virtualizer } from "virtua";
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { SectionBand } from "@/ui/content/DividerLine";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { CartBloc, CartEvent, cartsIn } from "../cart.bloc";
import type { CartModel } from "../cart.model";
import { processableIn, unprocessableIn } from "../cartLines";
import { CartActionBar } from "./widget/CartActionBar";
import { CartLine } from "./widget/CartLine";
import { StoreHead } from "./widget/StoreHead";
import { UnprocessableLines } from "./widget/UnprocessableLines";

/** The cart, grouped by store. Lines that can't be bought any more are shown separately. */
export default function CartPage() {
  const [carts, bloc] = useBloc(CartBloc, cartsIn);
  const scroller = useRef<HTMLDivElement>(null);
  const load = () => bloc.add(CartEvent.started());
  useEffect(() => void bloc.add(CartEvent.started()), [bloc]);
  // the cart may have changed on another page or another phone
  useRenewal(() => bloc.add(CartEvent.getCartItems()));

  return (
    <>
      <AppTopBar title="Keranjang" actions={<HeaderShortcuts set="wishlistAlone" />} />
      <PullToRefresh onRefresh={load} scrollRef={scroller}>
        <LoadedView of={carts} retry={load} skeleton={<CartSkeleton />}>
          {(all) =>
            all.some(({ products }) => products.length) ? (
              <>
                <Virtualizer data={rowsOf(all)} scrollRef={scroller}>
                  {(row, index) =>
                    "products" in row ? (
                      <div key={`store ${row.id}`} className={index > 0 ? "pt-8" : ""}>
                        {index > 0 && <SectionBand />}
                        <StoreHead store={row} />
                      </div>
                    ) : (
                      <CartLine key={row.cartId} line={row} />
                    )
                  }
                </Virtualizer>
                <UnprocessableLines lines={unprocessableIn(all)} />
              </>
            ) : (
              <EmptyState
                picture="image/empty_cart.svg"
                title="Belum Ada Produk di Keranjang"
                message="Yuk, temukan produk yang kamu suka dan tambahkan ke keranjangmu. "
              />
            )
          }
        </LoadedView>
      </PullToRefresh>
      <CartActionBar />
    </>
  );
}

/**
 * Returns each store followed by its lines that can still be bought. Each store and each line is a row of its own, so
 * that only the rows near the visible area are rendered.
 */
const rowsOf = (carts: readonly CartModel[]) => processableIn(carts).flatMap((store) => [store, ...store.products]);

const CartSkeleton = () => (
  <>
    <Skeleton preset="cart" />
    <Skeleton preset="cart" />
  </>
);
