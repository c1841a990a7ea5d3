import { type ApiResponse, apiPost, resolveOutcome } from "@/core/api";
import { getDetailProduct } from "@/modules/product/product.service";
import { signedInMember } from "@/modules/profile/signedInMember";
import { readBids } from "./bids";

export async function sendBid(productId: number, amount: number, signal: AbortSignal): Promise<true> {
  const options = { handleError: true, json: { amount } };
  const request = apiPost(`/order/snatch/bid/${productId}`, options);
  return resolveOutcome(confirmed(request), async () => (await ownBid(productId, signal)) === amount || undefined);
}

export async function cancelBid(productId: number, signal: AbortSignal): Promise<true> {
  const path = `/order/snatch/bid/cancel/${productId}`;
  const request = apiPost(path, { handleError: true });
  return resolveOutcome(confirmed(request), async () => (await ownBid(productId, signal)) === null || undefined);
}

async function confirmed(request: Promise<ApiResponse>): Promise<true> {
  (await request).confirm();
  return true;
}

/** The amount of the member's current bid for the product; null without a bid. */
async function ownBid(productId: number, signal: AbortSignal): Promise<number | null> {
  const [{ dataBidders }, member] = await Promise.all([getDetailProduct(productId, signal), signedInMember()]);
  if (!member) throw new Error("Nobody knows who bids");
  return readBids(dataBidders).find(({ buyerId }) => buyerId === member.id)?.amount ?? null;
}
