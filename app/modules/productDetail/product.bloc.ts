import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { isLoading, type Loaded, load, valueIn, waiting, withValue } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { DiscussionModel } from "@/modules/discussion/discussion.model";
import { fetchDiscussions } from "@/modules/discussion/discussion.service";
import { getRelatedProducts } from "@/modules/explore/explore.service";
import type { ProductModel } from "@/modules/product/product.model";
import { getDetailProduct, getProductVariant } from "@/modules/product/product.service";
import { kindOf } from "@/modules/product/productKind";
import {
  chooseOption,
  chosenOptions,
  chosenProductVariant,
  optionsOf,
  type ProductVariant,
  type ProductVariantModel,
  type VariantChoice,
} from "@/modules/product/productVariant.model";

export const ProductEvent = events<{
  /** Loads or reloads the product, its variants and its discussion. The selected options stay selected. */
  getDetailProduct: void;
  getProductVariant: void;
  setProductVariant: VariantChoice;
  /** The server has added the product, or one of its variants, to the member's wishlist or removed it. */
  setWishlisted: { isWishlisted: boolean; productVariantId: number | null };
  getDiscussion: void;
  getRelatedProduct: { categoryId: number };
}>("ProductEvent");

export const ProductState = record("ProductState", {
  detailProduct: value<Loaded<ProductModel>>(waiting),
  /** The variants with the options that the buyer has selected. Empty for a product without variants. */
  variant: value<Loaded<ProductVariantModel>>(waiting),
  listDiscussion: value<Loaded<readonly DiscussionModel[]>>(waiting),
  relatedProducts: value<Loaded<readonly ProductModel[]>>(waiting),
});
export type ProductState = RecordOf<typeof ProductState>;

interface Opening {
  /** The variant that is selected at first. */
  productVariantId?: number | null;
  /** False for game accounts and game items. Variants are then requested only for another kind of product. */
  hasVariants?: boolean;
}

const maxWait = 1000;

/** The product of one page. Each page has a bloc of its own, since pages of several products can be open at once. */
export class ProductBloc extends Bloc<EventOf<typeof ProductEvent>, ProductState> {
  /** Keeps the selected options when a guest signs in to buy, and when the member's session expires. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    getDetailProduct: latest(async (_, work) => {
      this.add(ProductEvent.getDiscussion());
      const { hasVariants = true } = this.opening;
      const variants = hasVariants && this.add(ProductEvent.getProductVariant());
      const product = getDetailProduct(this.productId, work.signal).then(async (detailProduct) => {
        // waits up to a second for the variants, so that they appear together with the product
        await Promise.race([variants, delay(maxWait, work.signal)]);
        return detailProduct;
      });
      await load(this, "detailProduct", product, work);
      const loaded = valueIn(this.state.detailProduct);
      if (!hasVariants && loaded && kindOf(loaded) === "goods") this.add(ProductEvent.getProductVariant());
      const categoryId = loaded?.categoryId ?? null;
      // loads similar products only once, so that their order stays the same after a visit to one of them
      if (categoryId !== null && !valueIn(this.state.relatedProducts)) {
        this.add(ProductEvent.getRelatedProduct({ categoryId }));
      }
    }),

    getProductVariant: latest((_, work) => {
      const variants = getProductVariant(this.productId, work.signal).then((loaded) => this.#withChoice(loaded));
      return load(this, "variant", variants, work);
    }),

    setProductVariant: (choice, { emit }) =>
      emit(this.state.copyWith({ variant: withValue(this.state.variant, (variant) => chooseOption(variant, choice)) })),

    setWishlisted: ({ isWishlisted, productVariantId }, { emit }) => {
      const isWishlist = Number(isWishlisted);
      const { detailProduct, variant } = this.state;
      // the response to a running request may be older than this change
      const isReloading = [detailProduct, variant].some((part) => part.status === "there" && isLoading(part));
      if (isReloading) this.add(ProductEvent.getDetailProduct());
      if (productVariantId === null) {
        const changed = withValue(detailProduct, (product) => product.copyWith({ isWishlist }));
        return emit(this.state.copyWith({ detailProduct: changed }));
      }
      const mark = (combination: ProductVariant) =>
        combination.id === productVariantId ? combination.copyWith({ isWishlist }) : combination;
      const changed = withValue(variant, (model) =>
        model.copyWith({ productVariants: model.productVariants.map(mark) }),
      );
      emit(this.state.copyWith({ variant: changed }));
    },

    getDiscussion: latest((_, work) =>
      load(this, "listDiscussion", fetchDiscussions(this.productId, work.signal), work),
    ),

    getRelatedProduct: latest(({ categoryId }, work) =>
      load(this, "relatedProducts", this.#getOthers(categoryId, work.signal), work),
    ),
  });

  constructor(
    readonly productId: number,
    private readonly opening: Opening = {},
  ) {
    super(ProductState());
    this.add(ProductEvent.getDetailProduct());
  }

  async #getOthers(categoryId: number, signal: AbortSignal): Promise<readonly ProductModel[]> {
    return (await getRelatedProducts(categoryId, signal)).filter(({ id }) => id !== this.productId);
  }

  /**
   * Selects options in newly loaded variants: those that the buyer has selected so far, even if the choice is
   * incomplete, or at first those of the variant that the page was opened with.
   */
  #withChoice(loaded: ProductVariantModel): ProductVariantModel {
    const last = valueIn(this.state.variant);
    return (last ? chosenOptions(last) : optionsOf(loaded, this.opening.productVariantId)).reduce(chooseOption, loaded);
  }
}

/** The selected variant, shown and sold in place of the product; null if no variant has the selected options. */
export function productVariantOf({ variant }: ProductState): ProductVariant | null {
  const model = valueIn(variant);
  return model ? chosenProductVariant(model) : null;
}

/**
 * Returns what is missing before the product can be bought: "variants" if they are not loaded, "choice" if none is
 * selected. A product that has variants must never be sold without a selected variant.
 */
export function missingChoice(state: ProductState): "variants" | "choice" | null {
  const product = valueIn(state.detailProduct);
  if (product && kindOf(product) === "accountItem") return null;
  const variants = valueIn(state.variant)?.variants;
  if (!variants) return "variants";
  return variants.length && !productVariantOf(state) ? "choice" : null;
}

/** Whether the selected variant is on the member's wishlist, or the product itself if no variants are loaded. */
export function isWishlisted(state: ProductState): boolean {
  const hasVariants = valueIn(state.variant)?.variants.length;
  return (hasVariants ? productVariantOf(state) : valueIn(state.detailProduct))?.isWishlist === 1;
}
