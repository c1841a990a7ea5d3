/*
 * Renders one row of a purchase with its picture, name, variant label and cost. The bold figure is
 * the cost of the whole row, so the price of a single piece is repeated beside it only when there
 * is more than one piece.
 */
import { type Amount, times } from "@/core/money";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { useVariantLabel } from "./variantLabels";

interface PurchasedGoodsProps {
  id: number;
  productVariantId: number | null;
  name: string | null;
  imageUrl: string | null | undefined;
  price: Amount;
  qty: number | null;
}

/** Shows one product of a purchase. Without a quantity, it counts as one piece. */
export function PurchasedGoods({ id, productVariantId, name, imageUrl, price, qty }: PurchasedGoodsProps) {
  // With a `price` of 50,000, a `qty` of 3 shows 150,000 and "3 x" the single price, whereas null
  // shows just 50,000.
  const pieces = qty ?? 1;
  const variant = useVariantLabel(id, productVariantId);
  return (
    <div className="flex items-center gap-12 text-12 leading-135">
      <NetworkImageView url={imageUrl} className="size-56 rounded-4" />
      <div className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="line-clamp-2">{name ?? "-"}</span>
        {variant && <span className="truncate text-ink-300">{variant}</span>}
        <span className="flex items-baseline justify-between gap-8">
          <strong className="font-semibold">{formatRupiah(times(price, pieces))}</strong>
          {pieces > 1 && (
            <span className="text-ink-300">
              {pieces} x {formatRupiah(price)}
            </span>
          )}
        </span>
      </div>
    </div>
  );
}
