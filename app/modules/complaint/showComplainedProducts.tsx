import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { formatRupiah } from "@/ui/format/numbers";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";

/** Opens the sheet "Barang yang Bermasalah" with the given lines of an order. */
export function showComplainedProducts(lines: readonly TransactionModel[]) {
  return showBottomSheetView(() => (
    <SheetFrame title="Barang yang Bermasalah">
      <ul className="flex flex-col gap-12 pb-24">
        {lines.map((line) => (
          <li key={line.id}>
            <ComplaintOrderProductCard line={line} />
          </li>
        ))}
      </ul>
    </SheetFrame>
  ));
}

/** A line of an order, with its quantity and price. */
export const ComplaintOrderProductCard = ({ line }: { line: TransactionModel }) => (
  <ProductSummaryCard
    imageUrl={line.productImage}
    name={line.productName}
    line={`${line.qty ?? 1} x ${formatRupiah(line.amount)}`}
  />
);
