/*
 * Advertises trading cards in a panel with a fanned-out hand of them. `TradingCardSection` waits
 * for the products and shows nothing if they fail or the list is empty. `TradingCards` reduces
 * them to their first pictures, and `Hand` computes a place for each, which reaches the stylesheet
 * as a custom property.
 */
import { type CSSProperties, useRef, useState } from "react";
import { openCategoryProducts } from "@/modules/category/openProducts";
import type { ProductModel } from "@/modules/product/product.model";
import { GradientLabel } from "@/ui/content/GradientLabel";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { useInView } from "@/ui/useInView";
import { tradingCards } from "../../explore.service";
import { useSection } from "./useSection";
import "./tradingCards.css";

/**
 * Used for both the placeholder and the panel, so they must keep sharing it to avoid a jump.
 */
const height = 300;

/** The newest trading cards, spread like a hand of cards. They are dealt when the section comes into view. */
export function TradingCardSection() {
  const { of, retry } = useSection("pokemonCards");
  return (
    <LoadedView
      of={of}
      retry={retry}
      failure={null}
      skeleton={
        <div className="px-16">
          <SkeletonShimmer>
            <SkeletonBox height={height} className="rounded-8" />
          </SkeletonShimmer>
        </div>
      }
    >
      {(cards) => cards.length > 0 && <TradingCards cards={cards} />}
    </LoadedView>
  );
}

function TradingCards({ cards }: { cards: readonly ProductModel[] }) {
  // The button's `after` layer stretches to the nearest positioned ancestor, which is the panel; a
  // position on the button itself would shrink that layer to the button. A product without images
  // still yields an undefined entry and so keeps its card in the hand.
  return (
    <section aria-label="Kartu koleksi" className="px-16">
      <div
        className="relative flex flex-col items-center overflow-hidden rounded-8 bg-[radial-gradient(circle_at_50%_85%,#6d5bd0,#2c2465_55%,#17123a)] px-20 pt-20 text-center text-white"
        style={{ height: `calc(${height} * var(--u))` }}
      >
        <h2 className="font-semibold text-18 leading-135">
          Temukan, kumpulkan, dan jual Kartu <GradientLabel text="Pokémon" colors={["#fff3b0", "#ffcb3c", "#ff9a3c"]} />{" "}
          terbaik
        </h2>
        <p className="mt-4 text-12 text-white/80">Koleksi eksklusif dan langka siap kamu temukan di sini</p>
        <button
          type="button"
          onClick={() => openCategoryProducts(tradingCards)}
          className="mt-12 rounded-full bg-white px-20 py-8 font-semibold text-12 text-[#2c2465] shadow-[0_0_24px_#ffffff80] after:absolute after:inset-0"
        >
          Lihat Semua
        </button>
        <Hand pictures={cards.map(({ images }) => images?.[0]?.imagePath)} />
      </div>
    </section>
  );
}

function Hand({ pictures }: { pictures: readonly (string | undefined)[] }) {
  const hand = useRef<HTMLDivElement>(null);
  const [isDealt, setDealt] = useState(false);
  // The cards are mounted only now. `isDealt` never goes back to false, so they aren't dealt again
  // on scrolling. The surrounding div is there from the start, to be observed.
  useInView(hand, 0.1, () => setDealt(true));
  // Centres the places around zero: five cards get -2 to 2, four get -1.5, -0.5, 0.5 and 1.5, and
  // a single card gets 0.
  const middle = (pictures.length - 1) / 2;
  return (
    <div ref={hand} className="relative h-full w-full">
      {isDealt &&
        pictures.map((picture, index) => {
          // `CSSProperties` has no custom properties, so the type is widened to allow names that
          // start with two dashes.
          const place: CSSProperties & Record<`--${string}`, number> = { "--place": index - middle };
          return (
            <span key={index} className="trading-card rounded-6 bg-white p-4 shadow-card" style={place}>
              <NetworkImageView url={picture} className="size-full rounded-4" />
            </span>
          );
        })}
    </div>
  );
}
