/*
 * Shows three lists of sold products below each other, all from the state of one bloc. The array
 * `strips` drives the page: it supplies the title and loading state of each section, the end times
 * for the renewal and the test for an empty page. Pulling down, retrying a section and the renewal
 * all add the same event, so each of them reloads all three lists.
 */
import ClockIcon from "icon:clock";
import InfoIcon from "icon:info";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { ProductStrip } from "@/modules/product/ProductStrip";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TextLink } from "@/ui/buttons/TextLink";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { useRenewal } from "@/ui/loading/useRenewal";
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import { SnatchProductBloc, SnatchProductEvent } from "../snatchProduct.bloc";

/** The page of sold products that members can still bid for, and of those whose bidding has ended. */
export default function SnatchProductPage() {
  // The bloc adds its first `started` event in its own constructor, so the page needs no effect to
  // begin loading.
  const [state, bloc] = useBloc(usePageBloc(() => new SnatchProductBloc()));
  const refresh = () => bloc.add(SnatchProductEvent.started());
  // Each entry is spread into a `LoadedSection`, so its property names must match the props there.
  // The titles serve as keys too and must differ.
  const strips = [
    { title: "Most Recent", of: state.snatchMostRecentProducts },
    { title: "Segera Berakhir", icon: ClockIcon, of: state.snatchEndingSoonProducts },
    { title: "Telah Berakhir", of: state.snatchEndedProducts },
  ];
  // Gathers the end times of all products loaded so far. A list without a value adds nothing, and
  // `duration ?? []` makes `flatMap` drop products without an end time: the durations [10:45,
  // null, 11:00] give [10:45, 11:00].
  const ends = strips.flatMap(({ of }) => valueIn(of)?.flatMap(({ duration }) => duration ?? []) ?? []);
  // Once its bidding ends, a product belongs in another list. The server decides what each list
  // holds, so the lists are loaded again and not rearranged here.
  useRenewal(refresh, { about: "bid", times: ends });
  // The empty state needs all three lists to be loaded and empty. For a list that has no value
  // yet, `valueIn(of)?.length` is undefined and not 0, so the picture doesn't appear too early.
  return (
    <>
      <AppTopBar title="Tikung Barang" actions={<HeaderShortcuts set="cart" />} />
      <PullToRefresh onRefresh={refresh}>
        <div className="flex flex-col gap-24 py-8">
          <p className="mx-16 flex items-center gap-8 rounded-4 border border-ink p-8 text-12">
            <InfoIcon className="size-18 shrink-0" />
            <span>
              Tikung Barang,{" "}
              <span className="font-medium text-brand">
                <TextLink onPress={() => void pushNamedRoute("snatch-information-details")}>
                  informasi lebih lanjut.
                </TextLink>
              </span>
            </span>
          </p>
          {strips.map((strip) => (
            <LoadedSection key={strip.title} {...strip} retry={refresh} skeleton={waitingBids}>
              {(products) => <ProductStrip products={products} cardOf={cardOf} />}
            </LoadedSection>
          ))}
        </div>
        {strips.every(({ of }) => valueIn(of)?.length === 0) && (
          <EmptyState
            picture="image/tikung.svg"
            title="Belum Ada Item Tersedia"
            message="Nantikan Tikung Barang di Velunda."
            bottomSpace
          />
        )}
      </PullToRefresh>
    </>
  );
}

/** A placeholder as tall as the cards, which are taller than other product cards because they show the bidding. */
const waitingBids = <WaitingStrip gap={8} box="h-396 w-160 rounded-4" />;

/** The card of a sold product. It shows the highest bid even after the bidding has ended. */
const cardOf = (product: ProductModel) => ({ ...productCardProps(product), showBidInfo: true });
