/*
 * Talks to the API about the seller's own products: it lists them by status, changes, deletes or
 * reposts them, and reports that a decision was seen. The POST changes go through one helper,
 * which adds the headers and checks the answer, so that callers only supply a path and fields.
 * Nothing is returned after a change; a caller that needs the new product has to load it again.
 */
import { apiDelete, apiGet, apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { list } from "@/core/record";
import { ProductModel } from "../product/product.model";
import { type ProductStatus, productStatusKey } from "./productStatus";

/** The seller's own products. The server doesn't say which page is the last. */
export async function getProductByStatus(
  status: ProductStatus,
  page: number,
  signal?: AbortSignal,
): Promise<ListPage<ProductModel>> {
  // Different statuses can lead to the same list: "live" and "approve" both have the key
  // "approve", and "inReview" becomes "request".
  const path = `/product/status/${productStatusKey(status)}`;
  const answer = await apiGet(path, { query: { page }, headers: authorizedHeaders, signal });
  return { items: answer.data(list(ProductModel, { required: true })), isLast: false };
}

export const updatePrice = (productId: number, price: number) =>
  change(`downprice/${productId}`, { downprice: String(price) });

export const updateStock = (productId: number, stock: number) =>
  change(`update_stock/${productId}`, { stock: String(stock) });

/**
 * The weight is a bare number in the product's own unit, which updateWeightPackaging sends along.
 */
export interface Packaging {
  readonly weight: number;
  readonly isWoodPackage: boolean;
  readonly isInsurance: boolean;
}
export function updateWeightPackaging({ id, weightUnit }: ProductModel, packaging: Packaging) {
  // Fields are strings, so the flags travel as "1" or "0". If the product has no unit, spreading
  // false adds nothing, and weight_unit is left out instead of being sent as "null".
  return change(`update_product_delivery/${id}`, {
    weight: String(packaging.weight),
    is_wood_packing: packaging.isWoodPackage ? "1" : "0",
    is_insurance: packaging.isInsurance ? "1" : "0",
    ...(weightUnit !== null && { weight_unit: weightUnit }),
  });
}

export const markAsSold = (productId: number) => change(`marksold/${productId}`);
/** Asks the staff to put it up again; they will offer a lower price. */
export const repost = (productId: number) => change(`repost/${productId}`);

export async function deleteProduct(productId: number): Promise<void> {
  (await apiDelete(`/product/${productId}`, { headers: authorizedHeaders })).confirmUnlessRefused();
}

/**
 * The path is relative to /product/. Without fields, as for marksold and repost, the path alone
 * says what to do.
 */
async function change(path: string, fields?: Record<string, string>): Promise<void> {
  const answer = await apiPost(`/product/${path}`, { fields, headers: authorizedHeaders, handleError: true });
  answer.confirmUnlessRefused();
}

/** The seller has seen what the staff has done with his product. */
export async function readNotify(status: string, productId: number): Promise<void> {
  (await apiGet(`/feed/need_response/${status}/${productId}`, { headers: authorizedHeaders })).confirm();
}
