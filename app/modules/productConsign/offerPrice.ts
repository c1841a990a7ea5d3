import type { ProductModel } from "@/modules/product/product.model";

/** The price range from which the seller can choose in the staff's offer. If `max` is null, there is only `min`. */
export interface PriceRange {
  readonly min: number;
  readonly max: number | null;
}

export const recommendedRange = (product: ProductModel): PriceRange => ({
  min: product.rangePriceMin ?? 0,
  max: product.rangePriceMaxHalfCurated,
});
export const curatedRange = (product: ProductModel): PriceRange => ({
  min: product.rangePriceMinCurated ?? 0,
  max: product.rangePriceMaxCurated,
});

/** True if the price is in the curated range, which the marketplace has checked. */
export function isCuratedPrice({ rangePriceMinCurated: min, rangePriceMaxCurated: max }: ProductModel, price: number) {
  return min !== null && max !== null && min <= price && price <= max;
}

/** Returns the step between two prices on the slider. Expensive products have larger steps. */
export function offerStep({ rangePriceMin, rangePriceMax }: ProductModel): number {
  if ((rangePriceMax ?? 0) < 100_000) return 1_000;
  return (rangePriceMin ?? 0) < 500_000 ? 5_000 : 50_000;
}

/** Returns the price that is shown while the slider is dragged. */
export function draggedPrice(value: number, { min, max }: PriceRange, step: number): number {
  const highest = max ?? min;
  if (highest - min === step) return value;
  const rest = value % step;
  const stepped = rest > 1 ? value - rest + step : value - rest;
  return Math.max(min, Math.min(highest, stepped));
}

/** Returns the price when the slider is released. If the range has only one step, it is the nearer end of the range. */
export function releasedPrice(value: number, { min, max }: PriceRange, step: number): number {
  if (max === null || max - min !== step) return value;
  return value < max - step / 2 ? min : max;
}
