import { type Amount, sumOf, times } from "@/core/money";
import { insuranceFeeOf, type Parcel } from "./parcel";

/** What a purchase costs, in rupiah, without the fee of the payment method. */
export interface CheckoutTotals {
  readonly goods: number;
  readonly delivery: number;
  readonly woodPacking: number;
  readonly insurance: number;
  readonly total: number;
}

/** The same while something of it is not known. */
export type OpenTotals = { readonly [Part in keyof CheckoutTotals]: Amount };

/** With its total, all of it is known. */
export const isKnown = (totals: OpenTotals): totals is CheckoutTotals => totals.total !== null;

interface Line {
  readonly price: Amount;
  readonly qty: number | null;
}

/** For the cart: a store's fees count once its courier is chosen. */
export const cartTotals = (lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: Amount) =>
  totalsOf(
    lines,
    parcels.filter(({ courier }) => courier),
    woodenPackingFee,
  );

/** For a single product. */
export const productTotals = (line: Line, parcel: Parcel, woodenPackingFee: Amount) =>
  totalsOf([line], [parcel], woodenPackingFee);

function totalsOf(lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: Amount): OpenTotals {
  const goods = goodsTotal(lines);
  const delivery = sumOf(...parcels.map(({ courier }) => (courier ? courier.price : 0)));
  const woodPacking = times(woodenPackingFee, parcels.filter(({ isWoodPacking }) => isWoodPacking).length);
  const insurance = sumOf(...parcels.map(insuranceFeeOf));
  return { goods, delivery, woodPacking, insurance, total: sumOf(goods, delivery, woodPacking, insurance) };
}

/** A line without a quantity is a single piece. */
export const goodsTotal = (lines: readonly Line[]) => sumOf(...lines.map(({ price, qty }) => times(price, qty ?? 1)));
