/*
 * Invents products from their numbers alone, by remainders, so that a number gives the same card
 * each time, apart from the end of an auction.
 */
import { formatRupiah } from "../format/numbers";
import type { ProductCardProps } from "../products/ProductCard";

const names = ["Konsol Orbit Pro", "Kartu Naga Api Edisi Pertama PSA 10", "Ponsel Nusa 5G", "Tablet Gambar Senja"];
const motifs = ["controller", "cards", "phone", "tablet"];
const cities = ["Bandung", "Jakarta Selatan", "Surabaya"];
const conditions = ["BNIB", "VERY_GOOD", "BNOB", "GOOD"] as const;

export const productNumbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

/** Returns the card of an invented product. */
export function sampleCard(product: number): ProductCardProps {
  // Index into `names`, `motifs` and `conditions`, which must therefore stay equally long.
  const kind = product % names.length;
  // From 150,000 to 1,050,000, repeating after 37 products.
  const price = 150_000 + (product % 37) * 25_000;
  // Product 7 costs 325,000 after a cut of 81,250 from 406,250, which is 20 percent.
  const isReduced = product % 7 === 0;
  return {
    onPress: () => {},
    name: `${names[kind]} #${product}`,
    imageUrl: `/produk/${motifs[kind]}/${product % 8}-1.svg`,
    priceText: formatRupiah(price),
    cityName: cities[product % cities.length] ?? "",
    condition: conditions[kind],
    rating: product % 3 ? 4.5 : null,
    soldOut: product % 19 === 0,
    ...(isReduced && { priceCutAmount: price * 0.25, priceBeforeCut: price * 1.25, discount: 20 }),
    bidEndsAt: product % 31 ? null : new Date(Date.now() + 3_600_000),
  };
}
