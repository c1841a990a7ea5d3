/** The status of a consigned product. A product list uses the same values as its filter. */
export type ProductStatus = keyof typeof statuses;

const underReview = "Under Review";
/** Each status with its key in the API and its label on the screen. */
const statuses = {
  all: { key: "all", label: "Semua" },
  live: { key: "approve", label: "Active" },
  inReview: { key: "request", label: underReview },
  rejected: { key: "decline", label: "Ditolak" },
  adminRequest: { key: "change", label: underReview },
  approve: { key: "approve", label: "Active" },
  inactive: { key: "inactive", label: "Inactive" },
  sold: { key: "sold", label: "Terjual" },
  draft: { key: "draft", label: "Draft" },
  requestReturn: { key: "return", label: underReview },
  expired: { key: "expired", label: "Expired" },
  downprice: { key: "downprice", label: "Downprice" },
  posted: { key: "posted", label: "Semua" },
  underReview: { key: "under-review", label: underReview },
  appeal: { key: "appeal", label: "Banding Harga" },
} as const;

export const productStatusKey = (status: ProductStatus) => statuses[status].key;
export const productStatusLabel = (status: ProductStatus) => statuses[status].label;

/** Returns the product's status. A price appeal counts as "inReview", unless `knowsAppeal` is set. */
export function productStatusOf(
  { stReview }: { readonly stReview: string | null },
  { knowsAppeal = false } = {},
): ProductStatus {
  if (stReview === "appeal" && knowsAppeal) return "appeal";
  return meanings.get(stReview) ?? "inReview";
}
const meanings = new Map<string | null, ProductStatus>([
  ["all", "all"],
  ["change", "adminRequest"],
  ["draft", "draft"],
  ["return", "requestReturn"],
  ["decline", "rejected"],
  ["approve", "live"],
  ["live", "live"],
  ["inactive", "inactive"],
  ["sold", "sold"],
  ["expired", "expired"],
]);

/**
 * True if the product is under review, on sale, inactive or sold. False for drafts, and for returned, rejected or
 * expired products.
 */
export const isHandedIn = (product: { readonly stReview: string | null }) => !withSeller.has(productStatusOf(product));
const withSeller = new Set<ProductStatus>(["draft", "requestReturn", "rejected", "expired"]);

/** True if the staff asks for a lower price for a product that was already on sale. */
export const isDownprice = (product: { readonly stReview: string | null; readonly approvedAt: string | null }) =>
  productStatusOf(product) === "adminRequest" && product.approvedAt !== null;

/** An unknown stock counts as sold out, unlike in `productKind.ts`. */
export const isSoldOut = ({ stock }: { readonly stock: number | null }) => (stock ?? 0) < 1;
