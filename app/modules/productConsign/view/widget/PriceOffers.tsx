/*
 * Turns an offer into one or two price cards and reports the seller's choice to the parent, which
 * owns it. One `choice` value holds both the open card and its price, so at most one card is open
 * at a time.
 */
import { offerFee } from "../../offerFee";
import { curatedRange, offerStep, type PriceRange, recommendedRange } from "../../offerPrice";
import type { Offer } from "../../responseConsign.service";
import { PriceChooser, PriceOptionCard } from "./PriceOptionCard";

/** The card that is open, and the price that is chosen on this card. */
export interface PriceChoice {
  readonly card: "recommended" | "curated";
  readonly price: number;
}
interface PriceOffersProps {
  offer: Offer;
  choice: PriceChoice | null;
  onChoose: (choice: PriceChoice | null) => void;
}

/** Shows one or two price ranges from the staff. The seller opens a card and chooses a price there. */
export function PriceOffers({ offer: { productData: product, fees }, choice, onChoose }: PriceOffersProps) {
  // Both cards get the chooser as soon as there is a choice, also the closed one. That works
  // because `PriceOptionCard` renders its children only while it is open, so a price never appears
  // beside the other card's range.
  const cardProps = (card: PriceChoice["card"], range: PriceRange) => ({
    look: card,
    range,
    isOpen: choice?.card === card,
    // Tapping the open card clears the choice. Tapping a closed card starts at its lowest price: a
    // range of 100000 to 150000 gives 100000.
    onToggle: () => onChoose(choice?.card === card ? null : { card, price: range.min }),
    children: choice && (
      <PriceChooser
        range={range}
        step={offerStep(product)}
        price={choice.price}
        feeOf={(price) => offerFee(fees, product, price)}
        onChoose={(price) => onChoose({ card, price })}
      />
    ),
  });
  const curated = curatedRange(product);
  return (
    <div className="flex flex-col gap-12 p-16">
      <h2 className="font-medium text-14 text-black">Silakan Pilih dan Atur Harga</h2>
      <PriceOptionCard
        title="Recommendation Price"
        demand={product.ratePriceDemand}
        {...cardProps("recommended", recommendedRange(product))}
      />
      {curated.min > 0 && (
        <PriceOptionCard
          title="Curated Price"
          demand={product.ratePriceCurated}
          about="Merupakan barang dengan harga yang sudah dikurasi oleh Velunda dan dijamin harga terbaik di pasaran."
          {...cardProps("curated", curated)}
        />
      )}
    </div>
  );
}
