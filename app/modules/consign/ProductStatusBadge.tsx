/*
 * Turns a product's status into coloured labels that share one table of tones. The badge lets
 * facts about the product itself, such as a lowered price, override its status, while the chip has
 * only a status to go by. The line draws a bar in the same tones and asks productStatusOf to tell
 * appeals apart.
 */
import type { ProductModel } from "@/modules/product/product.model";
import { NewsDot } from "@/ui/content/NewsDot";
import { isDownprice, isSoldOut, type ProductStatus, productStatusLabel, productStatusOf } from "./productStatus";

type Tone = "good" | "open" | "bad";
const tones: Readonly<Record<Tone, { chip: string; bar: string }>> = {
  good: { chip: "bg-success/10 text-success-dark", bar: "bg-success-dark" },
  open: { chip: "bg-ink-50 text-ink", bar: "bg-ink" },
  bad: { chip: "bg-danger/10 text-danger", bar: "bg-danger" },
};
/**
 * Reads exceptions, which is declared below it, so it must not be called while the module is still
 * loading. A status without an entry there counts as good.
 */
const toneOf = (status: ProductStatus): Tone => exceptions[status] ?? "good";
const exceptions: Partial<Record<ProductStatus, Tone>> = {
  inReview: "open",
  adminRequest: "open",
  requestReturn: "open",
  rejected: "bad",
  sold: "bad",
  expired: "bad",
};

/** Shows the product's status. A dot marks a new offer, return or rejection. Drafts have no badge. */
export function ProductStatusBadge({ product }: { product: ProductModel }) {
  const status = productStatusOf(product);
  if (status === "draft") return null;
  const { label, look } = chipOf(product, status);
  const isNews = product.isNotify === 1 && ["requestReturn", "adminRequest", "rejected"].includes(status);
  return (
    <span className="flex shrink-0 items-center gap-8">
      {isNews && <NewsDot label="Baru" />}
      <span className={`rounded-2 px-8 py-3 font-semibold text-10 ${look}`}>{label}</span>
    </span>
  );
}

/** Shows a status without its product, such as in the staff's chat messages. */
export function ProductStatusChip({ status }: { status: ProductStatus }) {
  // An appeal has no entry in exceptions, so toneOf alone would show it as good; here it is open.
  const look =
    status === "downprice" ? "bg-amber/15 text-alert" : tones[status === "appeal" ? "open" : toneOf(status)].chip;
  return (
    <span className={`self-start rounded-2 px-8 py-3 font-semibold text-10 ${look}`}>{productStatusLabel(status)}</span>
  );
}

/**
 * The first match wins, so a product with a lowered price shows Downprice even if it is also
 * marked as sold. The general label comes last, as it fits whatever status is left.
 */
function chipOf(product: ProductModel, status: ProductStatus) {
  if (isDownprice(product)) return { label: "Downprice", look: "bg-amber/15 text-alert" };
  if (product.marksoldAt !== null) return { label: "Cancel", look: tones.bad.chip };
  if (status === "inactive") return { label: "Inactive", look: tones.bad.chip };
  if (isSoldOut(product)) return { label: "Sold Out", look: tones.bad.chip };
  return { label: productStatusLabel(status), look: tones[toneOf(status)].chip };
}

/** Shows the product's status next to a coloured bar, on the page where the seller answers the staff. */
export function ProductStatusLine({ product }: { product: ProductModel }) {
  const status = productStatusOf(product, { knowsAppeal: true });
  return (
    <p className="flex items-center gap-12 font-semibold text-12">
      <span className={`h-32 w-4 shrink-0 ${tones[toneOf(status)].bar}`} />
      {productStatusLabel(status)}
    </p>
  );
}
