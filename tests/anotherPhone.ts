import { signedHeaders } from "../sandbox/tester";
import type { Market } from "./journey";

const buyer = "pembeli@velunda.test";

/** Sends a request as a member would on another phone, and returns the data of the response. */
export async function onAnotherPhone(
  market: Market,
  [method, path]: readonly [method: string, path: string],
  fields?: Record<string, string>,
  email = buyer,
) {
  const url = `/v1${path}`;
  const headers = signedHeaders(method, url, await market.tokenOf(email));
  const response = await fetch(market.url + url, { method, headers, body: fields && new URLSearchParams(fields) });
  const { success, message, data } = await response.json();
  if (!success) throw new Error(`${method} ${path}: ${message}`);
  return data;
}

/** Puts a product, or a variant of it, on the buyer's wishlist. If it is there already, the server removes it. */
export const wishFor = (market: Market, product: number, variant?: number) =>
  onAnotherPhone(market, ["POST", `/wishlist/${product}${variant ? `/${variant}` : ""}`]);

/** Puts products into a member's cart, selected for the checkout. `pieces` has the quantity for each product id. */
export async function fillCart(market: Market, pieces: Readonly<Record<number, number>>, email = buyer) {
  for (const [product_id, qty] of Object.entries(pieces)) {
    await onAnotherPhone(market, ["POST", "/cart"], { product_id, qty: String(qty), is_checked: "1" }, email);
  }
}
