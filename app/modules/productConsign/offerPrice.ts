import type { ProductModel } from "../product/product.model";

/** The prices between which a card of the staff's offer lets the seller choose. Without an upper one there is no choice. */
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

/** Whether a price is the curated one, which the marketplace vouches for. */
export function isCuratedPrice({ rangePriceMinCurated: min, rangePriceMaxCurated: max }: ProductModel, price: number) {
  return min !== null && max !== null && min <= price && price <= max;
}

/** Dear things are priced in larger steps. */
export function offerStep({ rangePriceMin, rangePriceMax }: ProductModel): number {
  if ((rangePriceMax ?? 0) < 100_000) return 1_000;
  return (rangePriceMin ?? 0) < 500_000 ? 5_000 : 50_000;
}

/** Where the slider stands while it is dragged. */
export function draggedPrice(value: number, { min, max }: PriceRange, step: number): number {
  const highest = max ?? min;
  if (highest - min === step) return value;
  const rest = value % step;
  const stepped = rest > 1 ? value - rest + step : value - rest;
  return Math.max(min, Math.min(highest, stepped));
}

/** The price where it is let go: in a range of one step, one of its two ends. */
export function releasedPrice(value: number, { min, max }: PriceRange, step: number): number {
  if (max === null || max - min !== step) return value;
  return value < max - step / 2 ? min : max;
}
