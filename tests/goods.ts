import { signedHeaders } from "../sandbox/tester";
import type { Consignment } from "../sandbox/world/consignments";
import type { Product } from "../sandbox/world/products";
import type { Showcase } from "../sandbox/world/showcases";
import { createWorld } from "../sandbox/world/world";
import type { Market } from "./journey";

const { products, consignments, showcases } = createWorld();

/** The first product of the sandbox with what a journey needs. Each reset brings the same ones. */
export function findProduct(wanted: (product: Product) => unknown): Product {
  const found = [...products.values()].find(wanted);
  if (!found) throw new Error("The sandbox has no such product");
  return found;
}

/** The first of what the demo seller has brought with what a journey needs. */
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

/** Puts a product, or a variant of it, on the buyer's wishlist, as he would on another phone. */
export async function wishFor(market: Market, product: number, variant?: number) {
  const path = `/v1/wishlist/${product}${variant ? `/${variant}` : ""}`;
  const token = await market.tokenOf("pembeli@velunda.test");
  const answer = await fetch(market.url + path, { method: "POST", headers: signedHeaders("POST", path, token) });
  if (!answer.ok) throw new Error(await answer.text());
}

/** Puts so many pieces of each product into a member's cart, chosen for the checkout. */
export async function fillCart(
  market: Market,
  pieces: Readonly<Record<number, number>>,
  email = "pembeli@velunda.test",
) {
  const token = await market.tokenOf(email);
  for (const [product_id, qty] of Object.entries(pieces)) {
    const body = new URLSearchParams({ product_id, qty: String(qty), is_checked: "1" });
    const answer = await fetch(`${market.url}/v1/cart`, {
      method: "POST",
      headers: signedHeaders("POST", "/v1/cart", token),
      body,
    });
    if (!(await answer.json()).success) throw new Error(`Product ${product_id} can't be put into the cart`);
  }
}
