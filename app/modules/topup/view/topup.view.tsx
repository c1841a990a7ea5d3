/*
 * Draws the catalogue as two tabs of game cards below a head with banners and the link to phone
 * credit. The banners and the two grids read separate fields of `VoucherTopupBloc`, so each has
 * its own loading and failure display. On mount the page requests the categories if they are
 * missing, and the banners in any case. Each grid can also reload both with a pull.
 */
import { useEffect, useState } from "react";
import { read } from "@/core/blocs";
import { waiting } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { Banners } from "@/modules/banner/Banners";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { CollapsingTabs, TabTop } from "@/ui/bars/CollapsingTabs";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { PhoneTopupLink } from "../PhoneTopupLink";
import { TopupCategoryCard } from "../TopupCategoryCard";
import { VoucherTopupBloc, VoucherTopupEvent } from "../topup.bloc";
import { topupTabs } from "./topupTabs";

/** The catalogue of games with top-ups and vouchers, with a link to phone credit. */
export default function TopupCatalogPage() {
  const [index, setIndex] = useState(0);
  useEffect(() => {
    const bloc = read(VoucherTopupBloc);
    // Categories that an earlier page has already requested are used again.
    if (!bloc.state.topup) bloc.add(VoucherTopupEvent.started());
    // Sent without a look at the state, so the banners are requested each time the page opens.
    bloc.add(VoucherTopupEvent.getVoucherTopupBanner());
  }, []);
  return (
    <>
      <AppTopBar title="Top Up Game & Voucher Game" />
      <CollapsingTabs
        labels={topupTabs}
        index={index}
        onChange={setIndex}
        color="brand"
        head={
          <div className="flex flex-col gap-12 px-16 pt-8 pb-12">
            <TopupBanners />
            <PhoneTopupLink />
          </div>
        }
      >
        {topupTabs.map((label, tab) => (
          <TopupCategoryGrid key={label} isVoucher={tab === 1} />
        ))}
      </CollapsingTabs>
    </>
  );
}

/**
 * The skeleton and the banners share this height, so the games below don't jump when the banners
 * arrive.
 */
const bannerHeight = 105;

/** The banners above the games. If they fail to load, no error is shown. */
function TopupBanners() {
  // Not set before the first request, which counts as waiting. An empty list draws nothing, so the
  // head then holds only the link to phone credit.
  const [listBanners, bloc] = useBloc(VoucherTopupBloc, (state) => state.listBanners);
  return (
    <LoadedView
      of={listBanners ?? waiting}
      retry={() => bloc.add(VoucherTopupEvent.getVoucherTopupBanner())}
      failure={null}
      skeleton={
        <SkeletonShimmer>
          <SkeletonBox height={bannerHeight} className="rounded-8" />
        </SkeletonShimmer>
      }
    >
      {(banners) => banners.length > 0 && <Banners banners={banners} height={bannerHeight} />}
    </LoadedView>
  );
}

function TopupCategoryGrid({ isVoucher }: { isVoucher: boolean }) {
  // The tab's position decides the list: tab 1 reads `voucher` and tab 0 reads `topup`.
  const [categories, bloc] = useBloc(VoucherTopupBloc, (state) => (isVoucher ? state.voucher : state.topup));
  // Used alone for the retry, because the error shown in the grid concerns only the categories.
  const load = () => bloc.add(VoucherTopupEvent.started());
  // A pull also renews the banners in the head. `Promise.all` joins both results, so whoever waits
  // for the refresh waits for the slower one.
  const refresh = () => Promise.all([load(), bloc.add(VoucherTopupEvent.getVoucherTopupBanner())]);
  return (
    <PullToRefresh onRefresh={refresh}>
      <TabTop />
      <LoadedView
        of={categories ?? waiting}
        retry={load}
        skeleton={<Skeleton preset="grid" columns={3} tileHeight={77} gap={12} />}
      >
        {(all) =>
          all.length ? (
            <ul className="grid grid-cols-3 gap-x-8 gap-y-12 px-16 pt-8 pb-16">
              {all.map((category) => (
                <li key={category.slug}>
                  <TopupCategoryCard category={category} isVoucher={isVoucher} className="h-77" />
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
