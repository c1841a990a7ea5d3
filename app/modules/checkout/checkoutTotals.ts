import { insuranceFeeOf, type Parcel } from "./parcel";

/** What a purchase costs, in rupiah, without the fee of the payment method. */
export interface CheckoutTotals {
  readonly goods: number;
  readonly delivery: number;
  readonly woodPacking: number;
  readonly insurance: number;
  readonly total: number;
}

/** The same while a fee for insurance is still on its way. */
export type OpenTotals =
  CheckoutTotals | (Omit<CheckoutTotals, "insurance" | "total"> & { insurance: null; total: null });

interface Line {
  readonly price: number | null;
  readonly qty: number | null;
}

/** For the cart: a store's fees count once its courier is chosen. */
export const cartTotals = (lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: number | null) =>
  totalsOf(
    lines,
    parcels.filter(({ courier }) => courier),
    woodenPackingFee,
  );

/** For a single product. */
export const productTotals = (line: Line, parcel: Parcel, woodenPackingFee: number | null) =>
  totalsOf([line], [parcel], woodenPackingFee);

function totalsOf(lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: number | null): OpenTotals {
  const goods = goodsTotal(lines);
  const delivery = sum(parcels.map(({ courier }) => courier?.price ?? 0));
  const woodPacking = parcels.filter(({ isWoodPacking }) => isWoodPacking).length * (woodenPackingFee ?? 0);
  const fees = parcels.map(insuranceFeeOf);
  if (!areKnown(fees)) return { goods, delivery, woodPacking, insurance: null, total: null };
  const insurance = sum(fees);
  return { goods, delivery, woodPacking, insurance, total: goods + delivery + woodPacking + insurance };
}

/** A line without a quantity is a single piece. */
export const goodsTotal = (lines: readonly Line[]) => sum(lines.map(({ price, qty }) => (price ?? 0) * (qty ?? 1)));

const areKnown = (fees: readonly (number | null)[]): fees is readonly number[] => !fees.includes(null);
const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
