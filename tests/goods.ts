import { signedHeaders } from "../sandbox/tester";
import type { Product } from "../sandbox/world/products";
import { createWorld } from "../sandbox/world/world";
import type { Market } from "./journey";

const { products } = createWorld();

/** The first product of the sandbox with what a journey needs. Each reset brings the same ones. */
export function findProduct(wanted: (product: Product) => unknown): Product {
  const found = [...products.values()].find(wanted);
  if (!found) throw new Error("The sandbox has no such product");
  return found;
}

/** Puts a product, or a variant of it, on the buyer's wishlist, as he would on another phone. */
export async function wishFor(market: Market, product: number, variant?: number) {
  const path = `/v1/wishlist/${product}${variant ? `/${variant}` : ""}`;
  const token = await market.tokenOf("pembeli@velunda.test");
  const answer = await fetch(market.url + path, { method: "POST", headers: signedHeaders("POST", path, token) });
  if (!answer.ok) throw new Error(await answer.text());
}
