import { type ApiResponse, apiPost } from "@/core/api";
import type { IdempotentSender } from "@/core/idempotentSender";
import { getDetailProduct } from "@/modules/product/product.service";
import { signedInMember } from "@/modules/profile/signedInMember";
import { readBids } from "./bids";

/**
 * Places or changes the member's bid. The server refuses the same amount a second time. If the last try got no response,
 * `sender` therefore looks for its bid first.
 */
export function sendBid(productId: number, amount: number, sender: IdempotentSender<true>): Promise<true> {
  return sender.send(
    () => confirmed(apiPost(`/order/snatch/bid/${productId}`, { handleError: true, json: { amount } })),
    async () => (await ownBid(productId)) === amount || undefined,
    amount,
  );
}

export function cancelBid(productId: number, sender: IdempotentSender<true>): Promise<true> {
  return sender.send(
    () => confirmed(apiPost(`/order/snatch/bid/cancel/${productId}`, { handleError: true })),
    async () => (await ownBid(productId)) === null || undefined,
  );
}

async function confirmed(request: Promise<ApiResponse>): Promise<true> {
  (await request).confirm();
  return true;
}

/** The amount of the member's current bid for the product; null without a bid. */
async function ownBid(productId: number): Promise<number | null> {
  const [{ dataBidders }, member] = await Promise.all([getDetailProduct(productId), signedInMember()]);
  if (!member) throw new Error("Nobody knows who bids");
  return readBids(dataBidders).find(({ buyerId }) => buyerId === member.id)?.amount ?? null;
}
