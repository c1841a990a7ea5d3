/*
 * Builds a bottom sheet that lists a product's details as titled rows above its collapsible
 * description. Each kind has a function that turns the product into rows of title, value and an
 * optional link mark, and one loop renders them. Missing values mostly become "-", so the rows
 * keep their places.
 */
import ChevronIcon from "icon:caret-right";
import { type ReactNode, useId, useState } from "react";
import type { ProductModel } from "@/modules/product/product.model";
import type { ProductKind } from "@/modules/product/productKind";
import { formatTimeAgo } from "@/ui/format/dates";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { conditionFromCode, ProductConditionChip } from "@/ui/products/ProductConditionChip";
import { warrantyText } from "../../warranty";
import { DetailRow } from "./DetailRow";

interface DetailedProduct {
  kind: ProductKind;
  product: ProductModel;
  openCategory: () => void;
}

/** Opens a bottom sheet with the details of a product and its whole description. */
export function openProductDetailSheet(detailed: DetailedProduct) {
  showBottomSheetView((close) => <ProductDetailSheet {...detailed} onClose={close} />, { maxHeight: "90%" });
}

function ProductDetailSheet({ kind, product, openCategory, onClose }: DetailedProduct & { onClose: () => void }) {
  const { name, images, description } = product;
  // The sheet closes before the category opens, so that it doesn't stay over the new page.
  const goOn = () => {
    onClose();
    openCategory();
  };
  // Every kind other than goods gets the account item rows. Titles serve as React keys and must
  // therefore be unique within a list.
  return (
    <SheetFrame title="Detail Produk" showClose>
      <div className="flex items-center gap-12 pb-12">
        <NetworkImageView url={images?.[0]?.imagePath} className="size-42 rounded-4" />
        <p className="line-clamp-2 font-semibold text-12 leading-135">{name}</p>
      </div>
      <div className="divide-y divide-line">
        {(kind === "goods" ? goodsRows : accountItemRows)(product).map(([title, value, isLink]) => (
          <DetailRow key={title} title={title} onPress={isLink ? goOn : undefined}>
            {value}
          </DetailRow>
        ))}
      </div>
      <Description>{description}</Description>
    </SheetFrame>
  );
}

/**
 * The third element turns the row into a button that leads to the category; leave it out for plain
 * text.
 */
type Row = readonly [title: string, value: ReactNode, isLink?: "link"];

const goodsRows = (product: ProductModel): Row[] => [
  ["Kondisi", conditionOf(product)],
  ["Garansi", warrantyText(product)],
  ["Stok", stockText(product)],
  ["Berat", weightText(product)],
  ["Min. Beli", minimumText(product)],
  ["Tanggal Publish", publishedText(product)],
  ["Kategori", product.category ?? "-", "link"],
];
const accountItemRows = (product: ProductModel): Row[] => [
  ["Stok", stockText(product)],
  ["Min. Beli", minimumText(product)],
  ["Tanggal Publish", publishedText(product)],
  ["Game", product.gameId === null ? "-" : product.gameName?.toUpperCase(), "link"],
  ["Tipe Penjualan", product.salesTypeName ?? "-"],
];

/**
 * A condition code that yields no grade shows "-" instead of a chip. The wording is simplified
 * only for certified stores.
 */
function conditionOf({ condition, store }: ProductModel) {
  const grade = conditionFromCode(condition);
  return grade ? (
    <ProductConditionChip condition={grade} simpleWording={store?.isCertified === 1} size="detail" />
  ) : (
    "-"
  );
}
/**
 * Only an unknown stock becomes "-"; a stock of 0 is shown as "0 Buah".
 */
const stockText = ({ stock }: ProductModel) => (stock === null ? "-" : `${stock} Buah`);
/**
 * Also used by the details section of the page. A weight of 500 with the unit "g" gives "500 g".
 */
export const weightText = ({ weight, weightUnit }: ProductModel) =>
  weight === null ? "-" : `${weight} ${weightUnit ?? ""}`;
/**
 * Null, 0 and negative minimums all show "-"; 1 is the smallest number displayed.
 */
const minimumText = ({ minimumBuy }: ProductModel) => (minimumBuy && minimumBuy >= 1 ? minimumBuy : "-");
const publishedText = ({ approvedAt }: ProductModel) =>
  approvedAt === null ? "-" : formatTimeAgo(approvedAt, { titleCase: true });

function Description({ children: description }: { children: string }) {
  // The description starts unfolded each time the sheet is opened.
  const [isOpen, setOpen] = useState(true);
  const id = useId();
  // The text stays mounted while folded, so that the grid row can animate between 1fr and 0fr.
  // `inert` then keeps the hidden text away from keyboard focus and screen readers.
  return (
    <div className="py-12 text-12">
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={id}
        onClick={() => setOpen(!isOpen)}
        className="flex w-full items-center justify-between py-4 font-semibold"
      >
        Deskripsi Produk
        <ChevronIcon className={`size-16 transition-transform duration-300 ${isOpen ? "-rotate-90" : "rotate-90"}`} />
      </button>
      <div
        id={id}
        className={`grid transition-[grid-template-rows] duration-300 ${isOpen ? "grid-rows-[1fr] ease-in" : "grid-rows-[0fr] ease-out"}`}
      >
        <p inert={!isOpen} className="overflow-hidden whitespace-pre-line break-words leading-135">
          {description}
        </p>
      </div>
    </div>
  );
}
