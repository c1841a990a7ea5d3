import { apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { getRangeFee } from "../consign/consign.service";
import type { ProductModel } from "../product/product.model";
import { isCuratedPrice } from "./offerPrice";
import { getProductDetail } from "./productConsign.service";
import { productStatusOf } from "./productStatus";

/** A product on which the staff waits for its seller, with all that he needs to decide. */
export async function getOffer(productId: number, signal: AbortSignal) {
  const [productData, fees] = await Promise.all([getProductDetail(productId, signal), getRangeFee(signal)]);
  return { productData, fees };
}
export type Offer = Awaited<ReturnType<typeof getOffer>>;

/** What the seller says to the price that the staff asks for. */
export interface OfferAnswer {
  readonly accept: boolean;
  readonly price: number;
}

/** Promises the server's confirmation, as `appealPrice` does. */
export function acceptRequestAdmin(product: ProductModel, answer: OfferAnswer): Promise<string> {
  const path = `/product/action/review/${product.id}`;
  return send(path, answerFields(product, answer), product, (now) => isAnswered(now, answer));
}

export function appealPrice(product: ProductModel, price: number): Promise<string> {
  const fields = { appeal_price: String(price) };
  // an older appeal says nothing of this one
  const hasArrived = ({ appealPrice }: ProductModel) => appealPrice === price && appealPrice !== product.appealPrice;
  return send(`/product/appeal/price/${product.id}`, fields, product, hasArrived);
}

/** When the answer gets lost, the product tells whether the staff has the seller's. */
function send(
  path: string,
  fields: Record<string, string>,
  { id }: ProductModel,
  hasArrived: (now: ProductModel) => boolean,
): Promise<string> {
  const request = apiPost(path, { fields, headers: authorizedHeaders, handleError: true });
  const confirmation = request.then((answer) => answer.confirm());
  return orFindOut(confirmation, async () =>
    hasArrived(await getProductDetail(id)) ? "Tanggapan kamu berhasil dikirim." : undefined,
  );
}

/** An offer also ends by itself: then nobody has heard the seller. */
export function isAnswered(now: ProductModel, { accept }: OfferAnswer): boolean {
  const status = productStatusOf(now);
  return accept ? status === "live" : status !== "adminRequest" && status !== "expired";
}

/** A product that was on sale before is asked to become cheaper: then the server also wants to know what is declined. */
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
