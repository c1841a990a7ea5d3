/*
 * Draws a coloured chip for one of two card types and opens an explanatory sheet on a tap.
 */
import CardsIcon from "icon:cards-fill";
import SealIcon from "icon:seal-check-fill";
import { showCardTypeInfoSheet } from "@/modules/product/CardTypeInfoSheet";
import type { PokemonCardTypeEnum } from "@/modules/product/product.model";

/**
 * The keys must cover each value of the card type, because the chip destructures the entry it
 * looks up: a type without an entry would throw while rendering.
 */
const types = {
  graded: { label: "Graded Cards", icon: SealIcon, ground: "bg-linear-to-r from-[#b8860b] to-star" },
  raw: { label: "Raw Cards", icon: CardsIcon, ground: "bg-linear-to-r from-brand-dark to-brand" },
};

/** Shows whether a trading card is sold graded or raw. A tap explains the difference. */
export function CardTypeChip({ type }: { type: PokemonCardTypeEnum }) {
  const { label, icon: TypeIcon, ground } = types[type];
  return (
    <button
      type="button"
      onClick={showCardTypeInfoSheet}
      className={`flex h-24 w-fit items-center gap-4 rounded-4 px-8 font-medium text-10 text-white leading-none shadow-card active:opacity-80 ${ground}`}
    >
      <TypeIcon className="size-14" />
      {label}
    </button>
  );
}
