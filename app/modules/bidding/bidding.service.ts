import { apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";

export async function sendBid(productId: number, amount: number): Promise<void> {
  const headers = async () => ({ ...(await authorizedHeaders()), "Content-Type": "application/json" });
  const fields = JSON.stringify({ amount });
  (await apiPost(`/order/snatch/bid/${productId}`, { headers, handleError: true, fields })).confirm();
}

export async function cancelBid(productId: number): Promise<void> {
  const path = `/order/snatch/bid/cancel/${productId}`;
  (await apiPost(path, { headers: authorizedHeaders, handleError: true })).confirm();
}
