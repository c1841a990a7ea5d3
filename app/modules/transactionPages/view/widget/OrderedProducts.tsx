/*
 * Shows the goods of one order as a list of summary cards that can be folded, and below it the
 * extra information that came with an account item. One flag decides how many cards are drawn and
 * which text and arrow the toggle gets; the extra information doesn't depend on it. A tap on a
 * card opens that card's own product. An order without products leaves the section without
 * children, and `empty:hidden` then removes it together with its padding.
 */
import MoreIcon from "icon:caret-down";
import LessIcon from "icon:caret-up";
import CopyIcon from "icon:copy";
import { useState } from "react";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { openOrderedProduct } from "@/modules/transaction/openOrder";
import { isAccountItem } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { tapArea } from "@/ui/buttons/tapArea";
import { formatRupiah } from "@/ui/format/numbers";
import { copyWithNotice } from "@/ui/popups/copyWithNotice";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";

/** The products of an order: at first only one, and all of them after a tap. */
export function OrderedProducts({ order }: { order: TransactionModel }) {
  const [isExpanded, setExpanded] = useState(false);
  // A missing list counts as an empty one, so the slicing and the length checks below need no null
  // handling.
  const lines = order.productOrders ?? [];
  // Only the first product's answers are used, even when the list is unfolded. `||` turns both
  // `false` (not an account item) and missing data into an empty list; `??` would let the `false`
  // through.
  const answers = (isAccountItem(order) && lines[0]?.additionalData) || [];
  // The capital letter matters: JSX would take a lowercase name for an HTML tag.
  const Chevron = isExpanded ? LessIcon : MoreIcon;
  // With three products, the folded list shows one card and "+ 2"; with a single product there is
  // no toggle at all.
  return (
    <section aria-label="Produk" className="flex flex-col gap-8 px-16 pb-16 empty:hidden">
      {(isExpanded ? lines : lines.slice(0, 1)).map((line, index) => (
        <ProductLine key={index} line={line} isGame={isAccountItem(order)} />
      ))}
      {answers.length > 0 && <Answers answers={answers} />}
      {lines.length > 1 && (
        <button
          type="button"
          aria-expanded={isExpanded}
          onClick={() => setExpanded(!isExpanded)}
          className={`flex items-center justify-center gap-4 self-center whitespace-pre font-medium text-12 text-brand ${tapArea}`}
        >
          {isExpanded ? "Sembunyikan" : `Lihat  + ${lines.length - 1} Barang Lainnya`}
          <Chevron className="size-16" />
        </button>
      )}
    </section>
  );
}

function ProductLine({ line, isGame }: { line: TransactionModel; isGame: boolean }) {
  const { productName, productImage, qty, amount, salesTypeName, gameName } = line;
  // A missing quantity counts as 1, but a quantity of 0 stays 0. The filter drops a missing sales
  // type or game name, so that no stray space is left around the other one.
  return (
    <ProductSummaryCard
      imageUrl={productImage}
      name={productName}
      line={`${qty ?? 1} x ${formatRupiah(amount)}`}
      extraLine={isGame ? [salesTypeName, gameName].filter(Boolean).join(" ") : undefined}
      onPress={() => openOrderedProduct(line)}
    />
  );
}

/** The buyer's answers to the questions about a game item, with buttons to copy them. */
function Answers({ answers }: { answers: readonly AdditionalDataModel[] }) {
  return (
    <div className="flex flex-col rounded-8 border border-line px-12 pt-12 text-12 leading-135">
      <h2 className="font-semibold">Informasi Tambahan</h2>
      <ul className="divide-y divide-line">
        {answers.map(({ key, label, value }, index) => (
          <li key={key ?? index} className="flex items-center justify-between gap-12 py-8">
            <span className="flex min-w-0 flex-col">
              <span className="text-ink-300">{label}</span>
              <span className="break-words font-medium">{value || "-"}</span>
            </span>
            {value && (
              <button
                type="button"
                aria-label={`Salin ${label ?? ""}`}
                onClick={() => copyWithNotice(value, `${label ?? ""} berhasil disalin.`)}
                className={`shrink-0 text-brand ${tapArea}`}
              >
                <CopyIcon className="size-16" />
              </button>
            )}
          </li>
        ))}
      </ul>
    </div>
  );
}
