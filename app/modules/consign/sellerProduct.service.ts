import { apiDelete, apiGet, apiPost, isGone, ownList, resolveOutcome, UserFacingError } from "@/core/api";
import { equal } from "@/core/equal";
import type { ListPage } from "@/core/paging";
import { sessionSignal } from "@/core/session";
import { ProductModel } from "@/modules/product/product.model";
import { DataProductReviewModel } from "@/modules/product/productReview.model";
import { type ProductStatus, productStatusKey } from "./productStatus";

/** Loads one page of results with the seller's products. The server doesn't say which page is the last. */
export async function getProductByStatus(
  status: ProductStatus,
  page: number,
  signal?: AbortSignal,
): Promise<ListPage<ProductModel>> {
  const path = `/product/status/${productStatusKey(status)}`;
  const request = apiGet(path, { query: { page }, signal });
  return { items: await ownList(request, ProductModel), isLast: false };
}

/** Loads the seller's first products that are or were on sale, and the total number of such products. */
export async function getProductReviews(signal: AbortSignal): Promise<DataProductReviewModel> {
  return (await apiGet("/product/list/review", { signal })).data(DataProductReviewModel);
}

/** Loads a product of the member's own store, whatever its status. */
export async function getProductDetail(productId: number, signal?: AbortSignal): Promise<ProductModel> {
  return (await apiGet(`/product/${productId}`, { signal })).data(ProductModel);
}

/**
 * Loads a product that the seller is about to change. Fails if the session ends meanwhile: otherwise, the change could be
 * sent for another member, who has signed in.
 */
const getProductToChange = (productId: number) => getProductDetail(productId, sessionSignal());

/**
 * Lowers the price of a product on sale. The product status "downprice" is something else: the staff asks for a lower
 * price (`isDownprice`).
 */
export const updatePrice = (product: ProductModel, price: number) =>
  change(product, "downprice", { downprice: String(price) }, (now) => now.price === price);

/**
 * Takes pieces off sale that the seller no longer has. The server expects the remaining stock. It is calculated from
 * the current stock, so that pieces sold in the meantime don't go back on sale.
 */
export async function takeOffSale(product: ProductModel, pieces: number): Promise<string> {
  const { stock } = await getProductToChange(product.id);
  if (stock === null) throw unknownStock;
  const left = Math.max(0, stock - pieces);
  return change(product, "update_stock", { stock: String(left) }, (now) => now.stock === left);
}
/** The error when the current stock is unknown, and the remaining stock can't be calculated. */
export const unknownStock = new UserFacingError("Stok produk ini belum bisa dibaca.");

export interface Packaging {
  readonly weight: number;
  readonly isWoodPackage: boolean;
  readonly isInsurance: boolean;
}
/** Saves the given changes. All other fields keep their current values on the server, even if the page is outdated. */
export async function updateWeightPackaging(product: ProductModel, changes: Partial<Packaging>): Promise<string> {
  const now = await getProductToChange(product.id);
  const packaging = { ...packagingOf(now), ...changes };
  const { weightUnit } = now;
  const fields = {
    weight: String(packaging.weight),
    is_wood_packing: packaging.isWoodPackage ? "1" : "0",
    is_insurance: packaging.isInsurance ? "1" : "0",
    ...(weightUnit !== null && { weight_unit: weightUnit }),
  };
  return change(product, "update_product_delivery", fields, (now) => equal(packagingOf(now), packaging));
}
/** Returns the weight and packaging of a product. Unknown values count as 0 and false. */
export const packagingOf = ({ weight, isWood, is_insurance }: ProductModel): Packaging => ({
  weight: weight ?? 0,
  isWoodPackage: isWood === 1,
  isInsurance: is_insurance === 1,
});

export const markAsSold = (product: ProductModel) =>
  change(product, "marksold", undefined, (now) => now.marksoldAt !== product.marksoldAt);
/** Asks the staff to put the product on sale again. They will offer a lower price. */
export const repost = (product: ProductModel) =>
  change(product, "repost", undefined, (now) => now.stReview !== product.stReview);

/** Sends a change, and returns the server's message. Without a response, checks the product for the change. */
function change(
  { id }: ProductModel,
  what: string,
  fields: Record<string, string> | undefined,
  isDone: (now: ProductModel) => boolean,
): Promise<string> {
  const request = apiPost(`/product/${what}/${id}`, { fields, handleError: true });
  const confirmation = request.then((response) => response.confirmUnlessRefused());
  return resolveOutcome(confirmation, async () =>
    isDone(await getProductDetail(id)) ? "Perubahan berhasil disimpan." : undefined,
  );
}

export function deleteProduct({ id }: ProductModel): Promise<string> {
  const request = apiDelete(`/product/${id}`);
  const confirmation = request.then((response) => response.confirmUnlessRefused());
  const findOut = () =>
    getProductDetail(id).then(
      () => undefined,
      (error) => (isGone(error) ? "Produk berhasil dihapus." : undefined),
    );
  return resolveOutcome(confirmation, findOut);
}

/** Tells the server that the seller has seen the staff's latest decision on the product. */
export async function readNotify(status: string, productId: number): Promise<void> {
  (await apiGet(`/feed/need_response/${status}/${productId}`)).confirm();
}
