/*
 * Contains the two parts of a price offer: a card that folds open below its price range, and the
 * chooser that goes inside it. The card keeps no state of its own; the parent decides through
 * `isOpen` whether the children exist. The chooser keeps only the price of a running drag and
 * hands the final price to its parent, which passes it back as `price`.
 */
import OpenIcon from "icon:caret-down";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { curatedGround } from "@/modules/productDetail/curatedGround";
import { DividerLine } from "@/ui/content/DividerLine";
import { PriceRows } from "@/ui/content/PriceBreakdown";
import { formatRupiah } from "@/ui/format/numbers";
import { AssetImage } from "@/ui/pictures/AssetImage";
import type { PriceRange } from "../../offerPrice";
import { PriceSlider } from "./PriceSlider";

interface PriceOptionCardProps {
  title: string;
  look: keyof typeof looks;
  range: PriceRange;
  /** The percentage of similar products that sell at a price in this range, as text from the server. */
  demand: string | null;
  isOpen: boolean;
  onToggle: () => void;
  /** An explanation, shown above the price. */
  about?: string;
  children: ReactNode;
}

/**
 * The keys are also the allowed values of `look`, so a new style added here becomes available to
 * callers without another change.
 */
const looks = {
  recommended: {
    ground: "bg-[linear-gradient(100deg,#eaf1fb,#cfe0f7)]",
    demand: "bg-[#2f5a9f26] text-[#2f5a9f]",
    range: "text-grey-mid",
  },
  curated: { ground: `${curatedGround} text-white`, demand: "bg-white/15 text-white", range: "text-white/70" },
};

/** A card with a price range from the staff. The open card lets the seller choose a price. */
export function PriceOptionCard({
  title,
  look,
  range,
  demand,
  isOpen,
  onToggle,
  about,
  children,
}: PriceOptionCardProps) {
  const colors = looks[look];
  // A missing maximum, or one equal to the minimum, is shown as a single price. A range of 50000
  // to 50000 gives one amount, 50000 to 80000 gives both.
  const hasChoice = range.max !== null && range.max !== range.min;
  const card = useRef<HTMLElement>(null);
  useEffect(() => {
    // The effect runs after the content has been added, so the scroll uses the card's full height.
    // With "nearest", the page stays still if the card is already in view.
    if (isOpen) card.current?.scrollIntoView({ block: "nearest", behavior: "smooth" });
  }, [isOpen]);
  return (
    <section ref={card} aria-label={title} className="overflow-hidden rounded-8 border border-line">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={onToggle}
        className={`flex w-full items-center gap-12 p-12 text-left ${colors.ground}`}
      >
        <span className="flex min-w-0 flex-1 flex-col gap-6">
          <span className="flex flex-wrap items-center gap-x-8 gap-y-4 font-semibold text-12">
            {title}
            {demand && (
              <span className={`rounded-4 px-6 py-2 font-medium text-10 ${colors.demand}`}>
                Persentase Laku: {demand}
              </span>
            )}
          </span>
          <span className={`text-10 ${colors.range}`}>
            {formatRupiah(range.min)}
            {hasChoice && ` - ${formatRupiah(range.max)}`}
          </span>
        </span>
        <OpenIcon className={`size-20 transition-transform ${isOpen ? "rotate-180" : ""}`} />
      </button>
      {isOpen && (
        <div className="flex flex-col gap-12 px-16 py-14 text-12">
          {about && <p className="text-center text-grey-mid leading-135">{about}</p>}
          {children}
        </div>
      )}
    </section>
  );
}

interface PriceChooserProps {
  range: PriceRange;
  step: number;
  price: number;
  /**
   * Null if there is no fee to show; the row then has a dash. A fee of 0 is still passed on as an
   * amount.
   */
  feeOf: (price: number) => number | null;
  onChoose: (price: number) => void;
}

/**
 * The chosen price with its fee. If the range has more than one price, a slider changes the price. Price and fee follow
 * the slider while it is dragged.
 */
export function PriceChooser({ range, step, price, feeOf, onChoose }: PriceChooserProps) {
  // Null while nothing is dragged. Keeping this price local means that the parent hears of a new
  // price only through `onChoose`.
  const [dragged, setDragged] = useState<number | null>(null);
  // With a price of 100000 and a drag at 120000, text, fee and slider all use 120000; once the
  // drag is null, they use 100000 again.
  const shown = dragged ?? price;
  const choose = (chosen: number) => {
    // Without this reset, the old dragged price would keep hiding every later `price`, because it
    // comes first in `shown`.
    setDragged(null);
    onChoose(chosen);
  };
  // As separate constants, `max` is narrowed to a number by the null check below, which the
  // slider's range type requires.
  const { min, max } = range;
  return (
    <>
      <p className="flex items-center justify-between font-semibold text-16">
        {formatRupiah(shown)}
        <AssetImage path="image/badge-recommended.svg" height={32} />
      </p>
      <PriceRows rows={[{ label: "Fee", amount: feeOf(shown) ?? "-" }]} />
      {max !== null && max > min && (
        <>
          <DividerLine />
          <PriceSlider range={{ min, max }} step={step} value={shown} onDrag={setDragged} onChoose={choose} />
        </>
      )}
    </>
  );
}
