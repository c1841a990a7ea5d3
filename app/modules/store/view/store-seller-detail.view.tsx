/*
 * Puts a store's page together from a bar, a header and three tabs, with one `StoreFrontBloc`
 * behind the header and most of the tabs. The `isCertified` flag in the bloc's state picks the set
 * of tabs and also decides where reviews open: in a tab for an ordinary store, on a page of their
 * own for a certified one. The current tab is local state, which the header and the info page can
 * change through `showRatings`.
 */
import { useState } from "react";
import { isGone, messageOf } from "@/core/api";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { session } from "@/core/session";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { CollapsingTabs, TabTop } from "@/ui/bars/CollapsingTabs";
import { EmptyState } from "@/ui/loading/EmptyState";
import { useRenewal } from "@/ui/loading/useRenewal";
import { knownStoreOf } from "../openStorePage";
import { StoreFrontBloc, StoreFrontEvent } from "../storeFront.bloc";
import { useIsOwnStore } from "../useIsOwnStore";
import { StoreHomeTab } from "./widget/StoreHomeTab";
import { StorePageHeader } from "./widget/StorePageHeader";
import { StoreProductsTab } from "./widget/StoreProductsTab";
import { StoreRatingTab } from "./widget/StoreRatingTab";
import { StoreShowcaseTab } from "./widget/StoreShowcaseTab";
import { OwnStoreBar, StoreSearchBar } from "./widget/storeBars";

interface StorePageProps {
  storeId: number;
  initialTabIndex: number;
  isCertified: boolean;
}

/**
 * The order must match the children of `CollapsingTabs` below, because labels and tabs are paired
 * by position.
 */
const tabsOf = { certified: ["Home", "Produk", "Etalase"], ordinary: ["Produk", "Etalase", "Rating"] };

/** A store as buyers see it. Until the store is loaded, the header shows data from the previous page, if any. */
export default function StoreSellerDetailPage({ initialTabIndex, ...opening }: StorePageProps) {
  const { storeId } = opening;
  const page = usePage();
  const bloc = usePageBloc(() => new StoreFrontBloc(opening));
  const [{ storeDetail, isCertified }] = useBloc(bloc);
  const store = valueIn(storeDetail)?.store ?? knownStoreOf(page);
  // Stays false until both the store and the member's profile are known; until then the buyers'
  // search bar is shown.
  const isOwn = useIsOwnStore(store);
  // the seller may have changed the address or the opening hours in the settings, which open above this page
  useRenewal(() => isOwn && bloc.add(StoreFrontEvent.getCertifiedStore()));

  const labels = isCertified ? tabsOf.certified : tabsOf.ordinary;
  // stored by name, not by index, because a store that has lost its certificate has other tabs
  const [tab, setTab] = useState(labels[initialTabIndex]);
  // A name that is not among the labels gives -1, which becomes the first tab. If a store turns
  // out not to be certified while "Home" is open, -1 becomes 0 and "Produk" is shown, while
  // "Etalase" just moves from 2 to 1.
  const index = Math.max(0, labels.indexOf(tab ?? ""));
  // A certified store has no "Rating" tab, and setting that name would land on the first tab, so
  // its reviews are pushed as a page.
  const showRatings = () => {
    if (isCertified) pushNamedRoute("rating-store-view", { store_id: storeId });
    else setTab("Rating");
  };
  // The push resolves to the value the info page closes with. That page passes "reviews" after a
  // tap on the rating; any other way back leaves the tab unchanged.
  const showInfo = async () => {
    if ((await pushNamedRoute("store-seller-info", { storeId })) === "reviews") showRatings();
  };

  // Only a failure that `isGone` accepts replaces the whole page; after another failure the normal
  // page stays, with whatever store is known. This return has to come after all the hooks, because
  // React needs the same hooks in each render.
  if (storeDetail.status === "failed" && isGone(storeDetail.reason))
    return (
      <>
        <AppTopBar title="Toko" />
        <EmptyState
          title="Toko Tidak Tersedia"
          message={messageOf(storeDetail.reason)}
          button={{ label: "Kembali", onPress: () => page.back() }}
        />
      </>
    );

  const ratings = (
    <StoreRatingTab storeId={storeId} store={store} canMarkHelpful={session.isLoggedIn && !isOwn}>
      <TabTop />
    </StoreRatingTab>
  );
  const products = <StoreProductsTab bloc={bloc} />;
  const showcases = <StoreShowcaseTab bloc={bloc} />;
  return (
    <>
      {isOwn ? <OwnStoreBar /> : <StoreSearchBar storeId={storeId} store={store} />}
      <CollapsingTabs
        labels={labels}
        index={index}
        onChange={(next) => setTab(labels[next])}
        color="brand"
        head={<StorePageHeader bloc={bloc} store={store} onRatings={showRatings} onPress={showInfo} />}
      >
        {isCertified ? [<StoreHomeTab key="home" bloc={bloc} />, products, showcases] : [products, showcases, ratings]}
      </CollapsingTabs>
    </>
  );
}
