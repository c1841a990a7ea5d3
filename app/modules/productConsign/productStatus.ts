/** Where a consigned product stands, or which of them a list shows. */
export type ProductStatus = keyof typeof statuses;

const underReview = "Under Review";
/** Each with the key by which the API lists it, and its name on the screen. */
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

/** What the server says of a product. Only a few screens tell a price under appeal from any other review. */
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

/** The staff or the market has it. All else is its seller's: not handed in yet, or back from the staff. */
export const isHandedIn = (product: { readonly stReview: string | null }) => !withSeller.has(productStatusOf(product));
const withSeller = new Set<ProductStatus>(["draft", "requestReturn", "rejected", "expired"]);

/** The staff asks for a lower price of what was on sale before. */
export const isDownprice = (product: { readonly stReview: string | null; readonly approvedAt: string | null }) =>
  productStatusOf(product) === "adminRequest" && product.approvedAt !== null;
