import type {
  ShippingDeliveryServiceModell,
  ShippingInsuranceModel,
  ShippingSelectedCourierModel,
} from "./shipping.model";

/** What a purchase costs, in rupiah, without the fee of the payment method. */
export interface CheckoutTotals {
  readonly goods: number;
  readonly delivery: number;
  readonly woodPacking: number;
  readonly insurance: number;
  readonly total: number;
}

interface Line {
  readonly price: number | null;
  readonly qty: number | null;
}

/** For the cart: a fee counts once the store's courier is chosen. */
export function cartTotals(
  lines: readonly Line[],
  couriers: readonly ShippingSelectedCourierModel[],
  woodenPackingFee: number | null,
): CheckoutTotals {
  const chosen = couriers.filter(({ courier }) => courier);
  return withTotal({
    goods: goodsTotal(lines),
    delivery: sum(chosen, ({ courier }) => courier?.price ?? 0),
    woodPacking: chosen.filter(({ isWoodPackage }) => isWoodPackage === 1).length * (woodenPackingFee ?? 0),
    insurance: sum(chosen, ({ insuranceFee }) => insuranceFee),
  });
}

interface DirectPurchase extends Line {
  readonly courier: ShippingDeliveryServiceModell | null;
  readonly insurances: readonly ShippingInsuranceModel[];
  readonly isInsurance: boolean;
  readonly isWoodPacking: boolean;
  readonly woodenPackingFee: number | null;
}

/** For a single product. */
export function productTotals(purchase: DirectPurchase): CheckoutTotals {
  const { courier, insurances, isInsurance, isWoodPacking, woodenPackingFee } = purchase;
  return withTotal({
    goods: goodsTotal([purchase]),
    delivery: courier?.price ?? 0,
    woodPacking: isWoodPacking ? (woodenPackingFee ?? 0) : 0,
    insurance: isInsurance && courier ? insuranceFeeOf(courier, insurances) : 0,
  });
}

/** What the courier takes for insuring the parcel. Of several answers the last counts. */
export function insuranceFeeOf(
  { code }: ShippingDeliveryServiceModell,
  insurances: readonly ShippingInsuranceModel[],
): number {
  const courier = code?.split(":")[0]?.toLowerCase();
  return insurances.findLast((insurance) => insurance.code.toLowerCase() === courier)?.insuranceFee ?? 0;
}

/** A line without a quantity is a single piece. */
export const goodsTotal = (lines: readonly Line[]) => sum(lines, ({ price, qty }) => (price ?? 0) * (qty ?? 1));

const withTotal = (parts: Omit<CheckoutTotals, "total">): CheckoutTotals => ({
  ...parts,
  total: sum(Object.values(parts), (part) => part),
});
const sum = <T>(items: readonly T[], amount: (item: T) => number) =>
  items.reduce((total, item) => total + amount(item), 0);
