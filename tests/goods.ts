import { signedHeaders } from "../sandbox/tester";
import type { Consignment } from "../sandbox/world/consignments";
import type { Product } from "../sandbox/world/products";
import type { Showcase } from "../sandbox/world/showcases";
import { createWorld } from "../sandbox/world/world";
import type { Market } from "./journey";

const { products, consignments, showcases } = createWorld();

/** Finds the first product of the sandbox that meets a condition. Each reset restores the same products. */
export function findProduct(wanted: (product: Product) => unknown): Product {
  const found = [...products.values()].find(wanted);
  if (!found) throw new Error("The sandbox has no such product");
  return found;
}

/** Finds the first product that the demo seller has submitted and that meets a condition. */
export function findConsignment(wanted: (brought: Consignment) => unknown): Consignment {
  const found = [...consignments.values()].find((one) => one.store.owner.id === 2 && wanted(one));
  if (!found) throw new Error("The demo seller has no such product");
  return found;
}

/** The first showcase of a store. */
export function showcaseOf(storeId: number): Showcase {
  const found = [...showcases.values()].find(({ store }) => store.id === storeId);
  if (!found) throw new Error("The sandbox has no such showcase");
  return found;
}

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
  const answer = await fetch(market.url + url, { method, headers, body: fields && new URLSearchParams(fields) });
  const { success, message, data } = await answer.json();
  if (!success) throw new Error(`${method} ${path}: ${message}`);
  return data;
}

/** Puts a product, or a variant of it, on the buyer's wishlist. */
export const wishFor = (market: Market, product: number, variant?: number) =>
  onAnotherPhone(market, ["POST", `/wishlist/${product}${variant ? `/${variant}` : ""}`]);

/** Puts products into a member's cart, selected for the checkout. `pieces` has the quantity for each product id. */
export async function fillCart(market: Market, pieces: Readonly<Record<number, number>>, email = buyer) {
  for (const [product_id, qty] of Object.entries(pieces)) {
    await onAnotherPhone(market, ["POST", "/cart"], { product_id, qty: String(qty), is_checked: "1" }, email);
  }
}
