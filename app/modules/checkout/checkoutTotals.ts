import { type Amount, sumOf, times } from "@/core/money";
import type { CheckoutTotals } from "@/modules/payment/beginPayment";
import { insuranceFeeOf, type Parcel } from "./parcel";

/** The costs of a purchase while some of them may still be unknown. */
export type OpenTotals = { readonly [Part in keyof CheckoutTotals]: Amount };

/** Whether all costs are known. The total is only known if all its parts are. */
export const isKnown = (totals: OpenTotals): totals is CheckoutTotals => totals.total !== null;

interface Line {
  readonly price: Amount;
  readonly qty: number | null;
}

/** Returns the costs of a cart. The fees for a store's parcel count only after a courier has been chosen. */
export const cartTotals = (lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: Amount) =>
  totalsOf(
    lines,
    parcels.filter(({ courier }) => courier),
    woodenPackingFee,
  );

/** Returns the costs of a single product. */
export const productTotals = (line: Line, parcel: Parcel, woodenPackingFee: Amount) =>
  totalsOf([line], [parcel], woodenPackingFee);

function totalsOf(lines: readonly Line[], parcels: readonly Parcel[], woodenPackingFee: Amount): OpenTotals {
  const goods = goodsTotal(lines);
  const delivery = sumOf(...parcels.map(({ courier }) => (courier ? courier.price : 0)));
  const woodPacking = times(woodenPackingFee, parcels.filter(({ isWoodPacking }) => isWoodPacking).length);
  const insurance = sumOf(...parcels.map(insuranceFeeOf));
  return { goods, delivery, woodPacking, insurance, total: sumOf(goods, delivery, woodPacking, insurance) };
}

/** Returns the price of all goods. A line without a quantity counts as one piece. */
export const goodsTotal = (lines: readonly Line[]) => sumOf(...lines.map(({ price, qty }) => times(price, qty ?? 1)));
