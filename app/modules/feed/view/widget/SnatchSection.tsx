/*
 * Shows the feed's snatch products as a row that scrolls sideways, under a heading that opens the
 * full list. Loading, retrying and renewing all go through one event of FeedsBloc, and the result
 * comes back through its state. `isEnded` belongs to the whole result, not to a single product,
 * and turns every card from bidding to its ended look. Without products the section disappears
 * together with its heading.
 */
import ForwardIcon from "icon:caret-right";
import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import type { ProductModel } from "@/modules/product/product.model";
import { formatRupiah } from "@/ui/format/numbers";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { useRenewal } from "@/ui/loading/useRenewal";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { BidTimeBar } from "@/ui/products/BidTimeBar";
import { FeedsBloc, FeedsEvent } from "../../feeds.bloc";

/** The number of places in the row. If there are enough products, the last place is a link to all of them. */
const places = 6;

/** Sold products that members can still bid for or, if there are none, products whose bidding has ended. */
export function SnatchSection() {
  const [snatch, bloc] = useBloc(FeedsBloc, (state) => state.snatchProduct);
  // Can be called again while a load is running, since the bloc handles this event with `latest`:
  // the newer request takes over.
  const load = () => bloc.add(FeedsEvent.getSnatchProducts());
  // The empty array makes flatMap skip products without an end time, so the durations a, null, b
  // become a, b. The result is undefined as long as nothing has loaded.
  const ends = valueIn(snatch)?.products.flatMap(({ duration }) => duration ?? []);
  useRenewal(load, { about: "bid", times: ends });
  // The link takes up the last place only when the places run out. Five products give five cards
  // and no link; six give five cards and a link that reads "(6)", so the sixth product is reached
  // through the link. A single card fills the whole width.
  return (
    <LoadedView
      of={snatch}
      retry={load}
      failure={null}
      skeleton={
        <Frame>
          <div className="px-16">
            <SkeletonShimmer>
              <SkeletonBox height={150} className="w-288 rounded-4" />
            </SkeletonShimmer>
          </div>
        </Frame>
      }
    >
      {({ products, isEnded }) =>
        products.length > 0 && (
          <Frame>
            <ul className="scrollbar-none flex gap-8 overflow-x-auto px-16">
              {products.slice(0, places - 1).map((product) => (
                <li key={product.id} className="w-288 shrink-0 only:w-full">
                  <SnatchItemCard product={product} isEnded={isEnded} />
                </li>
              ))}
              {products.length >= places && (
                <li className="shrink-0">
                  <button
                    type="button"
                    onClick={openAll}
                    className="flex h-full items-center gap-4 rounded-4 bg-white px-24 font-medium text-12"
                  >
                    Lihat Semua ({products.length})
                    <ForwardIcon className="size-16" />
                  </button>
                </li>
              )}
            </ul>
          </Frame>
        )
      }
    </LoadedView>
  );
}

/**
 * Wraps the skeleton as well as the loaded row, so the heading stays put when the products arrive.
 * `whitespace-pre-line` turns the \n in the text into a line break.
 */
const Frame = ({ children }: { children: ReactNode }) => (
  <section aria-label="Bisa Di Tikung!" className="mb-12 bg-gradient-to-br from-brand-dark to-brand py-12">
    <button type="button" onClick={openAll} className="flex w-full items-end gap-12 px-16 pb-12 text-left text-white">
      <span className="flex-1 whitespace-pre-line text-10 leading-135">
        <span className="block font-semibold text-16">Bisa Di Tikung!</span>
        {"Kesempatan membeli barang yang sudah \nterjual."}
      </span>
      <span className="font-medium text-12 underline">Lihat Semua</span>
    </button>
    {children}
  </section>
);
/**
 * `void` discards the result of the navigation, so the click handlers return nothing.
 */
const openAll = () => void pushNamedRoute("snatch-product");

/**
 * Shows one product, with its bid or the ended notice at the bottom. A highest bid of 0 or none
 * falls back to the price: with a price of 50000 and no bid yet, the card shows 50000 as the
 * highest bid. Once bidding has ended, the time bar gets no end time.
 */
function SnatchItemCard({ product, isEnded }: { product: ProductModel; isEnded: boolean }) {
  const { id, name, images, price, highestBid, snatchStartAt, duration } = product;
  // Undefined when the product has no images. The same address goes to the picture and to the
  // product page that a press opens.
  const imageUrl = images?.[0]?.imagePath;
  // This `relative` is what the button's `after` layer stretches to, which makes the whole card
  // pressable. A positioned element between the card and the button would shrink that area to
  // itself, and another control inside the card would have to be raised above the layer to receive
  // presses.
  return (
    <div className="relative flex h-full w-full flex-col gap-8 rounded-4 bg-white p-8 text-12 leading-135">
      <span className="flex gap-8">
        <span className="relative size-64 shrink-0 overflow-hidden rounded-4">
          <NetworkImageView url={imageUrl} className="size-full" />
          {isEnded && <span className="absolute inset-0 bg-black/50" />}
        </span>
        <span className="min-w-0 flex-1">
          {/* the button covers the whole card, but its text is only the name: the countdown changes every second */}
          <button
            type="button"
            onClick={() => openProductFromCard({ productId: id, imageUrl, name })}
            className="text-left font-medium after:absolute after:inset-0 after:rounded-4 active:after:bg-black/5"
          >
            <span className="line-clamp-2">{name}</span>
          </button>
          <span className="mt-4 block text-10 text-ink-300">Starting Price: {formatRupiah(price)}</span>
        </span>
      </span>
      <BidTimeBar
        startsAt={typeof snatchStartAt === "string" ? snatchStartAt : null}
        endsAt={isEnded ? null : duration}
      />
      <span className="mt-auto flex h-40 flex-col justify-center rounded-4 bg-surface px-8">
        {isEnded ? (
          <span className="text-center text-ink-300">Telah Berakhir</span>
        ) : (
          <>
            <span className="text-10 text-ink-300">Highest Bid</span>
            <span className="font-semibold">{formatRupiah(highestBid || price)}</span>
          </>
        )}
      </span>
    </div>
  );
}
