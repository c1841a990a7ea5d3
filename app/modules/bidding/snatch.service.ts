import { apiGet, nullIfGone } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { ProductModel } from "@/modules/product/product.model";

/** Sold products that others can still bid for or, if there are none, products whose bidding has ended (`isEnded`). */
export interface SnatchProducts {
  readonly products: readonly ProductModel[];
  readonly isEnded: boolean;
}
export async function getSnatchProducts(signal: AbortSignal): Promise<SnatchProducts> {
  const products = await getProducts("/home/snatch", signal);
  return products.length ? { products, isEnded: false } : { products: await getSnatchEnded(signal), isEnded: true };
}

export const getSnatchMostRecent = (signal: AbortSignal) => getProducts("/home/snatch", signal, "recent");
export const getSnatchEndingSoon = (signal: AbortSignal) => getProducts("/home/snatch", signal, "soon");
export const getSnatchEnded = (signal: AbortSignal) => getProducts("/home/snatch/ended", signal);

/** While there are no such products, the server may answer with 404 or null. */
async function getProducts(path: string, signal: AbortSignal, type?: string): Promise<readonly ProductModel[]> {
  const query = type && { type, limit: 10 };
  const response = await nullIfGone(apiGet(path, { headers: publicHeaders, query: query || undefined, signal }));
  return response?.data(list(ProductModel, { or: [] })) ?? [];
}
