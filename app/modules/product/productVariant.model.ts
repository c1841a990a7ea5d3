import { bool, int, list, money, type RecordOf, real, record, text } from "@/core/record";

export const Option = record("Option", {
  id: int(),
  name: text(),
  /** The stock of this option in all combinations together. */
  stock: int(),
  /** True if the buyer has chosen this option. The app sets this field. */
  selected: bool({ or: false }),
});
export type Option = RecordOf<typeof Option>;

/** A property to choose, such as the colour or the size. */
export const Variant = record("Variant", { id: int(), name: text(), options: list(Option, { or: [] }) });
export type Variant = RecordOf<typeof Variant>;

export const VariantOption = record("VariantOption", { optionId: int(), variantId: int() });
export type VariantOption = RecordOf<typeof VariantOption>;

/** A combination of one option from each variant, with its own price and stock. */
export const ProductVariant = record("ProductVariant", {
  id: int(),
  name: text(),
  variantOptions: list(VariantOption, { or: [] }),
  price: money(),
  stock: int(),
  status: text(),
  /** Null unless the combination is reduced. */
  discountPrice: money(),
  discountLimitUsage: int(),
  remainingDiscountUsage: int(),
  discountPercentage: real(),
  isWishlist: int({ or: 0 }),
  /** The id of one of the product's pictures. */
  imageId: int(),
});
export type ProductVariant = RecordOf<typeof ProductVariant>;

export const ProductVariantModel = record("ProductVariantModel", {
  variants: list(Variant, { or: [] }),
  productVariants: list(ProductVariant, { or: [] }),
});
export type ProductVariantModel = RecordOf<typeof ProductVariantModel>;

/** Chooses an option, in place of the previous choice for the same variant. */
export function chooseOption(model: ProductVariantModel, { variantId, optionId }: VariantChoice): ProductVariantModel {
  const choose = (variant: Variant) =>
    variant.copyWith({
      options: variant.options.map((option) => option.copyWith({ selected: option.id === optionId })),
    });
  return model.copyWith({
    variants: model.variants.map((variant) => (variant.id === variantId ? choose(variant) : variant)),
  });
}
export interface VariantChoice {
  readonly variantId: number | null;
  readonly optionId: number | null;
}

/** Returns the options of a combination; an empty list if there is no such combination. */
export const optionsOf = (
  { productVariants }: ProductVariantModel,
  productVariantId: number | null | undefined,
): readonly VariantChoice[] =>
  (productVariantId && productVariants.find(({ id }) => id === productVariantId)?.variantOptions) || [];

export const chosenOptions = ({ variants }: ProductVariantModel): readonly VariantChoice[] =>
  variants.flatMap(({ id: variantId, options }) =>
    options.filter(({ selected }) => selected).map(({ id: optionId }) => ({ variantId, optionId })),
  );

/** Returns the combination with exactly the chosen options; null if there is none. */
export function chosenProductVariant(model: ProductVariantModel): ProductVariant | null {
  const keyOf = ({ variantId, optionId }: VariantChoice) => `${variantId}-${optionId}`;
  const chosen = chosenOptions(model).map(keyOf);
  // otherwise, a combination without options would match a buyer who has not chosen anything
  if (!chosen.length) return null;
  const isChosen = ({ variantOptions }: ProductVariant) =>
    variantOptions.length === chosen.length && variantOptions.every((option) => chosen.includes(keyOf(option)));
  return model.productVariants.find(isChosen) ?? null;
}
