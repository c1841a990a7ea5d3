/*
 * Shows one of the seller's product lists with optional filter chips, paging and pull to refresh.
 * The page's bloc holds the products and the current query, and chips, scrolling and refreshes
 * only send events to it. Beside that, the page keeps the ids of products that lack photos, which
 * come from a separate lookup and affect the actions on the cards. All taps on cards end in
 * `press`, which chooses the next step from the action, the list and the product's status.
 */
import { useEffect, useRef, useState } from "react";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { type ProductStatus, productStatusLabel, productStatusOf } from "@/modules/consign/productStatus";
import { findProductsWithoutPhotos } from "@/modules/consign/unfinishedProduct";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import type { ProductModel } from "@/modules/product/product.model";
import { SellersOnly } from "@/modules/store/SellersOnly";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { FilterChips } from "@/ui/buttons/FilterChips";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import type { CardAction, SellerList } from "../../cardActions";
import { openProductForEdit } from "../../openProductForEdit";
import { ProductConsignBloc, ProductConsignEvent } from "../../productConsign.bloc";
import { openAdminChat, openOffer, runAction } from "./productActions";
import { SellerProductCard } from "./SellerProductCard";

interface SellerProductsPageProps {
  title: string;
  list: SellerList;
  /** The filter that is selected at first. */
  status: ProductStatus;
  /** The filters that the seller can choose from. */
  statuses?: readonly ProductStatus[];
}

/** Lists the seller's products. Reloads when the page is visible again, to show changes by buyers and staff. */
export function SellerProductsPage({ title, list, status, statuses = [] }: SellerProductsPageProps) {
  const page = usePage();
  const [{ products }, bloc] = useBloc(usePageBloc(() => new ProductConsignBloc(status)));
  const scroller = useRef<HTMLDivElement>(null);
  // Used for the pull gesture and by the list itself. Unlike `renewList`, it doesn't look up
  // missing photos or badge counts.
  const refresh = () => bloc.add(ProductConsignEvent.refresh());
  // Until the state has a query, the filter from the props counts as chosen.
  const chosen = products.query?.status ?? status;
  const choose = (next: ProductStatus) => {
    // Tapping the selected chip again sends nothing, so the list is neither loaded anew nor moved
    // to the top.
    if (next !== chosen) bloc.add(ProductConsignEvent.getProducts({ status: next }));
  };
  // Starts empty, so until the lookup has finished no card is treated as lacking photos.
  const [lackingPhotos, setLackingPhotos] = useState<ReadonlySet<number>>(new Set());
  // `void` makes the function return undefined instead of a promise. It is passed directly to
  // `useEffect`, which accepts only a cleanup function or nothing as the result.
  const findLackingPhotos = () => void findProductsWithoutPhotos().then(setLackingPhotos);
  useEffect(findLackingPhotos, []);
  // Renews three separate sources: the photo lookup, the product list and the badge counts.
  // Leaving one out would let the cards or the menu's counts lag behind the list.
  const renewList = () => {
    findLackingPhotos();
    bloc.add(ProductConsignEvent.renew());
    refreshBadgeCounts();
  };
  // a new order lowers the stock of a product
  useRenewal(renewList, { about: ["listing", "order"] });
  // a new filter starts at the top of the list
  useEffect(() => void (products.query && scroller.current?.scrollTo(0, 0)), [products.query]);

  /** Handles a tap on a product's card, or on one of the card's actions. */
  const press = (product: ProductModel, action?: CardAction) => {
    // Runs before the choice below, so in this list a tap on an action marks the product as read
    // just like a tap on the card.
    if (list === "submitted") bloc.add(ProductConsignEvent.readNotify({ product }));
    // An action takes precedence over the list. A tap on the card itself opens the editor for a
    // draft and the staff chat for a posted product. In the remaining case only a rejected product
    // opens its offer; with another status the tap leads nowhere.
    if (action) runAction(action, list, product);
    else if (list === "drafts") openProductForEdit(product);
    else if (list === "posted") openAdminChat(product);
    else if (productStatusOf(product) === "rejected") openOffer(product);
  };
  // Pages without filters get a small gap in place of the chips.
  return (
    <>
      <AppTopBar title={title} />
      <SellersOnly>
        {statuses.length > 0 ? (
          <FilterChips
            choices={statuses.map((value) => ({ value, label: productStatusLabel(value) }))}
            selected={chosen}
            onSelect={choose}
          />
        ) : (
          <div className="h-8" />
        )}
        <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
          <PagedListView
            of={products}
            keyOf={({ id }) => id}
            refresh={refresh}
            loadMore={() => bloc.add(ProductConsignEvent.loadMore())}
            skeleton={(count) => (
              <Skeleton preset="cardList" count={count} cardHeight={150} gap={12} gapAbove={false} />
            )}
            empty={
              <EmptyState
                title="Belum Ada Produk"
                message="Belum ada produk pada filter yang diterapkan."
                button={{ label: "Consign", onPress: () => page.close() }}
                bottomSpace
              />
            }
          >
            {(product) => (
              <div className="px-16 pb-12">
                <SellerProductCard
                  product={product}
                  list={list}
                  lacksPhotos={lackingPhotos.has(product.id)}
                  onPress={() => press(product)}
                  onAction={(action) => press(product, action)}
                />
              </div>
            )}
          </PagedListView>
        </PullToRefresh>
      </SellersOnly>
    </>
  );
}
