/*
 * Shows the products of one showcase and lets the buyer switch to another one without leaving the
 * page. The bloc is the shared state: the sheet behind the showcase button sends the choice to it,
 * and the chosen id is read back from the query of `listProductStore`. The title, the picture and
 * the page's address all follow from that id.
 */
import OpenIcon from "icon:caret-down";
import { useEffect } from "react";
import { valueIn } from "@/core/loaded";
import { relocatePage } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/productList/ProductListPage";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { StoreFrontBloc, StoreFrontEvent } from "../storeFront.bloc";
import { knownShowcaseOf } from "./openShowcase";
import { openShowcaseSheet } from "./widget/ShowcaseList";
import { StoreOrderChip } from "./widget/StoreProductFilterBar";
import { StoreSearchBar } from "./widget/storeBars";

interface ShowcaseProductsProps {
  storeId: number;
  storefrontId: number;
  isCertified: boolean;
}

/** The products of one showcase, with a way to the store's other showcases. */
export default function ShowcaseProductListPage(opening: ShowcaseProductsProps) {
  const { storeId } = opening;
  const page = usePage();
  const bloc = usePageBloc(() => new StoreFrontBloc(opening));
  const [{ storeDetail, listProductStore, listShowcase, isCertified }] = useBloc(bloc);
  // The id in the query wins over the one the page was opened with. Opened with 5 and switched to
  // 8 in the sheet, the page goes from 5 to 8; without a query, or with a null id in it, it stays
  // at 5.
  const storefrontId = listProductStore.query?.storefrontId ?? opening.storefrontId;
  // The showcase passed by the previous page comes last, so that a loaded entry with the same id
  // is found first. It can be undefined, which is why the search reads `one?.id`.
  const known = [...(valueIn(listShowcase) ?? []), knownShowcaseOf(page)];
  const showcase = known.find((one) => one?.id === storefrontId);
  // updates the page's address, so that a reload opens the showcase that was chosen last
  useEffect(
    () => relocatePage(page, "store-front-seller-detail-product-list", { storeId, storefrontId, isCertified }),
    [page, storeId, storefrontId, isCertified],
  );

  return (
    <>
      <StoreSearchBar storeId={storeId} store={valueIn(storeDetail)?.store} />
      <div className="flex items-center gap-12 px-16 pb-8">
        <button
          type="button"
          onClick={() => openShowcaseSheet(bloc)}
          className="flex min-w-0 flex-1 items-center gap-12 text-left font-medium text-12"
        >
          <NetworkImageView url={showcase?.image} className="size-48 shrink-0 rounded-8" />
          <span className="line-clamp-2 leading-135">{showcase?.name ?? "Etalase"}</span>
          <OpenIcon className="size-12 shrink-0" />
        </button>
        <StoreOrderChip bloc={bloc} />
      </div>
      <ProductListPage
        list={listProductStore}
        onRefresh={() => bloc.add(StoreFrontEvent.getListProductStore())}
        onLoadMore={() => bloc.add(StoreFrontEvent.getNextProducts())}
        onReset={() => bloc.add(StoreFrontEvent.reset())}
        showStores
      />
    </>
  );
}
