import { formatRupiah } from "@/ui/format/numbers";
import { discountPercent, priceToPay } from "../../nominals";
import type { VoucherTopupProductModel } from "../../topup.model";

interface TopupPriceProps {
  product: VoucherTopupProductModel;
  /** The number of decimals to which the discount's percentage is rounded. */
  decimals?: number;
  /** Shows the original price in the same line as the price to pay, not above it. */
  inLine?: boolean;
}

/** The price to pay and, if there is a discount, the original price. */
export function TopupPrice({ product, decimals, inLine = false }: TopupPriceProps) {
  const percent = discountPercent(product, decimals);
  return (
    <span className={`flex ${inLine ? "flex-row-reverse flex-wrap items-center justify-end gap-6" : "flex-col gap-4"}`}>
      {percent && (
        <span className="flex items-center gap-4 text-10">
          <s className="text-grey">{formatRupiah(product.price)}</s>
          <span className="rounded-4 bg-danger/20 px-4 py-1 font-medium text-8 text-price">{percent}</span>
        </span>
      )}
      <span className="font-semibold text-12">{formatRupiah(priceToPay(product))}</span>
    </span>
  );
}
