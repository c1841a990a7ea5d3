/*
 * Summarises a product on its page and leads to the sheet with everything else. Goods get a
 * highlights box and a category row, while other kinds get stock, game and sales type rows. The
 * function that opens the category is created once here and serves both the row on the page and
 * the link in the sheet.
 */
import { openCategoryProducts } from "@/modules/category/openProducts";
import type { ProductModel } from "@/modules/product/product.model";
import type { ProductKind } from "@/modules/product/productKind";
import { DashedBorder } from "@/ui/content/DashedBorder";
import { formatTimeAgo } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { warrantyText } from "../../warranty";
import { DetailRow } from "./DetailRow";
import { openProductDetailSheet, weightText } from "./ProductDetailSheet";

/** The main details of a product and the first lines of its description. */
export function ProductDetailsSection({ kind, product }: { kind: ProductKind; product: ProductModel }) {
  const { category, gameName, salesTypeName, secondMarketPrice, description } = product;
  const openCategory = () => openCategoryProducts({ id: product.categoryId, name: category });
  // This element is shared by both branches below, which place it at different positions.
  const publishedAt = (
    <DetailRow title="Tanggal Publish">{formatTimeAgo(product.approvedAt, { titleCase: true })}</DetailRow>
  );
  // A null second-market price hides its box, and decimals are cut off rather than rounded: 1999.9
  // is formatted as 1999. In the description, a run of whitespace that contains a line break
  // shrinks to one break, so "A \n\n B" becomes "A\nB". Otherwise blank lines would use up the
  // three visible lines. The sheet receives the unchanged text.
  return (
    <section className="flex flex-col gap-12 px-16 py-10 text-12">
      <h2 className="font-medium text-14 text-black leading-135">Detail Produk</h2>
      {kind === "goods" && <Highlights product={product} />}
      <div className="divide-y divide-line">
        {kind === "goods" ? (
          <>
            {publishedAt}
            <DetailRow title="Kategori" onPress={openCategory}>
              {category?.toUpperCase() ?? "-"}
            </DetailRow>
          </>
        ) : (
          <>
            <DetailRow title="Stok">{stockText(product)}</DetailRow>
            {publishedAt}
            <DetailRow title="Game" onPress={openCategory}>
              {gameName?.toUpperCase() ?? "-"}
            </DetailRow>
            <DetailRow title="Tipe Penjualan">{salesTypeName ?? "-"}</DetailRow>
          </>
        )}
      </div>
      {secondMarketPrice !== null && (
        <div className="w-fit max-w-full rounded-4 bg-surface px-12 py-8">
          <p className="text-10 text-ink-300">Second Marketprice</p>
          <p className="truncate font-semibold">{formatRupiah(Math.trunc(secondMarketPrice))}</p>
        </div>
      )}
      <h2 className="font-medium text-14 text-black leading-135">Deskripsi Produk</h2>
      <p className="line-clamp-3 whitespace-pre-line break-words leading-135">
        {description?.replace(/\s+/g, (gap) => (gap.includes("\n") ? "\n" : gap))}
      </p>
      <button
        type="button"
        onClick={() => openProductDetailSheet({ kind, product, openCategory })}
        className="-m-8 self-start p-8 font-medium text-brand"
      >
        Baca Selengkapnya
      </button>
    </section>
  );
}

/** A box with the most important details of goods: warranty, stock and weight. */
function Highlights({ product }: { product: ProductModel }) {
  // The keys are the visible titles, and their order here is the order of the columns, since
  // `Object.entries` keeps the insertion order of such keys.
  const highlights = { Garansi: warrantyText(product), Stok: stockText(product), Berat: weightText(product) };
  return (
    <DashedBorder color="ink">
      <dl className="grid grid-cols-3 gap-20 px-8 py-12 text-center">
        {Object.entries(highlights).map(([title, value]) => (
          <div key={title}>
            <dt className="text-10 text-ink-300">{title}</dt>
            <dd className="text-black">{value}</dd>
          </div>
        ))}
      </dl>
    </DashedBorder>
  );
}

/**
 * Unlike the function of the same name in the sheet, this one shows null and 0 alike as "Stok
 * Habis"; a stock of 3 gives "3 Buah".
 */
const stockText = ({ stock }: ProductModel) => (stock !== null && stock >= 1 ? `${stock} Buah` : "Stok Habis");
