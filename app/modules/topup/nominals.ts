import type { Amount } from "@/core/money";
import { numberToText } from "@/ui/format/numbers";
import type { VoucherTopupCategoryModel, VoucherTopupProductModel } from "./topup.model";

type Priced = Pick<VoucherTopupProductModel, "price" | "discountPrice">;

/** Without the marketplace's fee. */
export const priceToPay = ({ price, discountPrice }: Priced): Amount => discountPrice ?? price;

/** "6.67%" off the price; nothing where there is no discount. */
export function discountPercent({ price, discountPrice }: Priced, decimals = 2): string | undefined {
  if (!price || !discountPrice) return undefined;
  // divided last: a whole percentage stays whole, where 0.07 * 100 isn't 7
  return `${numberToText(((price - discountPrice) * 100) / price, decimals)}%`;
}

export const canBeBought = ({ status }: Pick<VoucherTopupProductModel, "status">) => status === "enabled";

/** What is chosen, as it is sold now. What is sold out can't be. */
export const chosenIn = (category: VoucherTopupCategoryModel | null | undefined, productId: number | null) =>
  category?.products.find((product) => product.id === productId && canBeBought(product)) ?? null;
