import type { Amount } from "@/core/money";
import { numberToText } from "@/ui/format/numbers";
import type { VoucherTopupCategoryModel, VoucherTopupProductModel } from "./topup.model";

type Priced = Pick<VoucherTopupProductModel, "price" | "discountPrice">;

/** The price after the discount, without the marketplace's fee. */
export const priceToPay = ({ price, discountPrice }: Priced): Amount => discountPrice ?? price;

/** The discount as a text such as "6.67%"; undefined if there is none. */
export function discountPercent({ price, discountPrice }: Priced, decimals = 2): string | undefined {
  if (!price || !discountPrice) return undefined;
  // multiplies before it divides, so that 7% stays exactly 7: 0.07 * 100 is 7.000000000000001
  return `${numberToText(((price - discountPrice) * 100) / price, decimals)}%`;
}

export const canBeBought = ({ status }: Pick<VoucherTopupProductModel, "status">) => status === "enabled";

/** The selected product with its current data; null if none is selected, or if it can't be bought any more. */
export const chosenIn = (category: VoucherTopupCategoryModel | null | undefined, productId: number | null) =>
  category?.products.find((product) => product.id === productId && canBeBought(product)) ?? null;
