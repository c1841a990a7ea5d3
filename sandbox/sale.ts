import { type ApiCall, member, Refusal } from "./api";
import type { Product } from "./world/products";
import type { User } from "./world/users";

interface Sale {
  user: User;
  product: Product;
  /** The variant that is bought; none for the product itself. */
  variant?: number;
  stock: number;
}

/** What a member may buy, or why he may not. */
export function saleOf(c: ApiCall, id: number, variantId?: number): Sale {
  const user = member(c);
  const product = c.var.world.products.get(id);
  if (!product) throw new Refusal(404, "Produk tidak ditemukan.");
  const variant = product.variants?.combinations.find((combination) => combination.id === variantId);
  const stock = Math.min(product.stock, variant?.stock ?? product.stock);
  if (variantId && !variant) throw new Refusal(422, "Varian produk tidak ditemukan.");
  if (product.store?.owner === user) throw new Refusal(422, "Kamu tidak bisa membeli produk dari toko sendiri.");
  if (stock < 1) throw new Refusal(422, "Stok produk ini sudah habis.");
  return { user, product, variant: variant?.id, stock };
}
