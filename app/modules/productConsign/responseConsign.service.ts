import { apiPost, resolveOutcome } from "@/core/api";
import { getRangeFee } from "@/modules/consign/consign.service";
import { productStatusOf } from "@/modules/consign/productStatus";
import { getProductDetail } from "@/modules/consign/sellerProduct.service";
import type { ProductModel } from "@/modules/product/product.model";
import { isCuratedPrice } from "./offerPrice";

/** Loads the product with the staff's offer, and the fee bands that the seller needs to decide. */
export async function getOffer(productId: number, signal: AbortSignal) {
  const [productData, fees] = await Promise.all([getProductDetail(productId, signal), getRangeFee(signal)]);
  return { productData, fees };
}
export type Offer = Awaited<ReturnType<typeof getOffer>>;

/** The seller's answer to the price that the staff has offered. */
export interface OfferAnswer {
  readonly accept: boolean;
  readonly price: number;
}

/** Accepts or declines the offer, and returns a message for the seller. */
export function acceptRequestAdmin(product: ProductModel, answer: OfferAnswer): Promise<string> {
  const path = `/product/action/review/${product.id}`;
  return send(path, answerFields(product, answer), product, (now) => isAnswered(now, answer));
}

export function appealPrice(product: ProductModel, price: number): Promise<string> {
  const fields = { appeal_price: String(price) };
  // an older appeal with the same price does not prove that the new appeal has arrived
  const hasArrived = ({ appealPrice }: ProductModel) => appealPrice === price && appealPrice !== product.appealPrice;
  return send(`/product/appeal/price/${product.id}`, fields, product, hasArrived);
}

/** Sends the seller's answer. Without a response, checks the product for the answer. */
function send(
  path: string,
  fields: Record<string, string>,
  { id }: ProductModel,
  hasArrived: (now: ProductModel) => boolean,
): Promise<string> {
  const request = apiPost(path, { fields, handleError: true });
  const confirmation = request.then((response) => response.confirm());
  return resolveOutcome(confirmation, async () =>
    hasArrived(await getProductDetail(id)) ? "Tanggapan kamu berhasil dikirim." : undefined,
  );
}

/** True if the product's status proves that the answer arrived. An expired offer proves nothing. */
export function isAnswered(now: ProductModel, { accept }: OfferAnswer): boolean {
  const status = productStatusOf(now);
  return accept ? status === "live" : status !== "adminRequest" && status !== "expired";
}

/**
 * Returns the request fields. `is_decline_downprice` is "1" if the seller declines a lower price for a product that was
 * already on sale. It is left out only if the seller accepts the offer for a new product.
 */
export function answerFields(product: ProductModel, { accept, price }: OfferAnswer): Record<string, string> {
  const isCurated = accept && isCuratedPrice(product, price);
  const wasOnSale = product.approvedAt !== null;
  return {
    st_review: accept ? "approve" : "decline",
    price_fix: String(Math.trunc(price)),
    is_curated: isCurated ? "1" : "0",
    ...((wasOnSale || !accept) && {
      ...(!isCurated && { cancel_reason: "Harga downprice tidak cocok." }),
      is_decline_downprice: wasOnSale && !accept ? "1" : "0",
    }),
  };
}
