import { type ApiCall, member, Refusal } from "./api";
import { wonPrice } from "./world/bidding";
import type { SoldItem } from "./world/orders";
import { type Goods, priceOf, stockOf } from "./world/products";
import type { User } from "./world/users";
import type { World } from "./world/world";

interface Sale extends Goods {
  user: User;
  stock: number;
  /** The price of one piece for this member. */
  price: number;
}

/** Returns what the member wants to buy, or refuses with the reason why they can't. */
export function saleOf(c: ApiCall, id: number, variant?: number): Sale {
  const user = member(c);
  const product = c.var.world.products.get(id);
  if (!product) throw new Refusal(404, "Produk tidak ditemukan.");
  const goods = { product, variant };
  const isKnown = variant === undefined || product.variants?.combinations.some((one) => one.id === variant);
  if (!isKnown) throw new Refusal(422, "Varian produk tidak ditemukan.");
  if (!product.store) throw new Refusal(422, "Toko ini sudah tidak berjualan di Velunda.");
  if (product.store.owner === user) throw new Refusal(422, "Kamu tidak bisa membeli produk dari toko sendiri.");
  // the winner of a bidding takes over the piece that the first buyer has bought
  const stock = wonPrice(product, user) === null ? stockOf(goods) : 1;
  if (stock < 1) throw new Refusal(422, "Stok produk ini sudah habis.");
  return { ...goods, user, stock, price: wonPrice(product, user) ?? priceOf(goods) };
}

/** Refuses a quantity below the product's minimum or above its stock. */
export function checkQuantity({ product, ...goods }: Goods, quantity: number, stock = stockOf({ product, ...goods })) {
  if (quantity < product.minimumBuy) throw new Refusal(422, `Minimal pembelian ${product.minimumBuy} buah.`);
  if (quantity > stock) throw new Refusal(422, `Stok ${product.title} tinggal ${stock}. Kurangi jumlahnya dulu ya.`);
}

/** Remembers the price that the checkout shows the member. */
export function quote({ quotes }: World, user: User, goods: Goods, price = priceOf(goods)) {
  quotes.set(quoteKey(user, goods), price);
}

/**
 * Returns the goods as an item for an order, or refuses with the reason. The price must still be the price that the
 * member last saw at the checkout.
 */
export function sell(c: ApiCall, { product, variant }: Goods, quantity: number): SoldItem {
  const { stock } = saleOf(c, product.id, variant);
  checkQuantity({ product, variant }, quantity, stock);
  const goods = { product, variant };
  product.price = product.nextPrice ?? product.price;
  product.nextPrice = undefined;
  const { user, price } = saleOf(c, product.id, variant);
  const isWon = wonPrice(product, user) !== null;
  if (c.var.world.quotes.get(quoteKey(user, goods)) === price) return { ...goods, quantity, price, isWon };
  throw new Refusal(422, `Harga ${product.title} baru saja berubah. Kembali untuk melihat harga terbaru ya.`);
}

const quoteKey = (user: User, { product, variant }: Goods) => `${user.id}/${product.id}/${variant ?? ""}`;
