/*
 * Draws the game catalogue as two tabs of large picture tiles, one for top-ups and one for
 * vouchers. Both tabs read their list from the same `VoucherTopupBloc` and reload it with the same
 * `started` event. The page sends that event on mount if the bloc has no top-up list yet. A tap on
 * a tile passes the category and the kind of its tab to `openTopup`.
 */
import { useEffect, useState } from "react";
import { read } from "@/core/blocs";
import { waiting } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { CategoryTile } from "@/ui/products/CategoryTile";
import { categoryPictureUrl, openTopup } from "../TopupCategoryCard";
import { VoucherTopupBloc, VoucherTopupEvent } from "../topup.bloc";
import { topupTabs } from "./topupTabs";

/** Shows the games of `TopupCatalogPage` with larger pictures. */
export default function TopupExplorePage() {
  const [index, setIndex] = useState(0);
  // The tab bar and the pages get the same object, so the marked label and the visible page share
  // one index.
  const tabs = { labels: topupTabs, index, onChange: setIndex };
  useEffect(() => {
    const bloc = read(VoucherTopupBloc);
    // Any value in `topup` counts, whatever its status, so a visit that finds one starts no second
    // load.
    if (!bloc.state.topup) bloc.add(VoucherTopupEvent.started());
  }, []);
  return (
    <>
      <AppTopBar title="Top Up Game & Voucher Game" bottom={<TabBar {...tabs} color="brand" />} />
      <TabPages {...tabs}>
        {topupTabs.map((label, tab) => (
          <TopupTiles key={label} isVoucher={tab === 1} />
        ))}
      </TabPages>
    </>
  );
}

function TopupTiles({ isVoucher }: { isVoucher: boolean }) {
  // An unset list becomes `waiting` below, which shows the skeleton.
  const [categories, bloc] = useBloc(VoucherTopupBloc, (state) => (isVoucher ? state.voucher : state.topup));
  // Returns the result of `add`, so that it reaches `PullToRefresh`.
  const load = () => bloc.add(VoucherTopupEvent.started());
  return (
    <PullToRefresh onRefresh={load}>
      <LoadedView
        of={categories ?? waiting}
        retry={load}
        skeleton={<Skeleton preset="grid" columns={3} tileHeight={180} gap={6} />}
      >
        {(all) =>
          all.length ? (
            <ul className="grid grid-cols-3 gap-6 px-16 pt-8 pb-16">
              {all.map((category) => (
                <li key={category.slug} className="h-180">
                  <CategoryTile
                    imageUrl={categoryPictureUrl(category.image)}
                    title={category.name ?? "-"}
                    onPress={() => openTopup(category, isVoucher)}
                  />
                </li>
              ))}
            </ul>
          ) : (
            <EmptyState title="Oops, Belum Ada Produk" message="Produk tidak ditemukan." />
          )
        }
      </LoadedView>
    </PullToRefresh>
  );
}
