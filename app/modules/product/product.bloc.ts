import { ApiError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import type { DiscussionModel } from "../discussion/discussion.model";
import { fetchDiscussions } from "../discussion/discussion.service";
import { getRelatedProducts } from "../explore/explore.service";
import type { ProductModel } from "./product.model";
import { getDetailProduct, getProductVariant } from "./product.service";
import {
  chooseOption,
  chosenOptions,
  chosenProductVariant,
  optionsOf,
  type ProductVariant,
  type ProductVariantModel,
  type VariantChoice,
} from "./productVariant.model";

export const ProductEvent = events<{
  /** Loads the product and all that belongs to it, for the first time or anew. The chosen variant stays chosen. */
  getDetailProduct: void;
  /** The same for a product on show, which stays there in the meantime, and also when it fails. */
  renew: void;
  /** Loads the variants, unless the product was opened without one. */
  getProductVariant: void;
  setProductVariant: VariantChoice;
  /** The server has put the product, or one of its variants, on the member's wishlist or taken it off. */
  setWishlisted: { isWishlisted: boolean; productVariantId: number | null };
  getDiscussion: void;
  getRelatedProduct: { categoryId: number };
}>("ProductEvent");

export const ProductState = record("ProductState", {
  isLoading: value(true),
  /** The product can't be had, and the user has been told why. Its page closes. */
  hasFailed: value(false),
  detailProduct: value<ProductModel | null>(null),

  isLoadingProductVariant: value(false),
  /** The variant that the buyer wants, also while the variants are not there. */
  productVariantId: value<number | null>(null),
  variant: value<ProductVariantModel | null>(null),
  /** The chosen one, to be shown and sold in place of the bare product. */
  productVariant: value<ProductVariant | null>(null),

  /** Null until they are there. */
  listDiscussion: value<readonly DiscussionModel[] | null>(null),
  relatedProducts: value<readonly ProductModel[] | null>(null),
});
export type ProductState = RecordOf<typeof ProductState>;

/** One product on its page. Every open page has a bloc of its own, so it shows and sells its own product. */
export class ProductBloc extends Bloc<EventOf<typeof ProductEvent>, ProductState> {
  protected readonly handlers = this.define({
    getDetailProduct: latest(
      async (_, { emit, signal }) => {
        emit(this.state.copyWith({ isLoading: true }));
        this.add(ProductEvent.getProductVariant());
        this.add(ProductEvent.getDiscussion());
        try {
          const detailProduct = await getDetailProduct(this.productId, signal);
          emit(this.state.copyWith({ detailProduct, isLoading: false }));
          const { categoryId } = detailProduct;
          if (categoryId === null) emit(this.state.copyWith({ relatedProducts: [] }));
          else this.add(ProductEvent.getRelatedProduct({ categoryId }));
        } catch (error) {
          if (signal.aborted) throw error;
          showFailure(error);
          // A refresh without connection leaves the product as it was.
          const hasFailed = error instanceof ApiError || !this.state.detailProduct;
          emit(this.state.copyWith({ isLoading: false, hasFailed }));
        }
      },
      { group: "product" },
    ),
    renew: droppable(
      async (_, { emit, signal }) => {
        this.add(ProductEvent.getProductVariant());
        this.add(ProductEvent.getDiscussion());
        const detailProduct = await getDetailProduct(this.productId, signal, { handleError: false });
        emit(this.state.copyWith({ detailProduct }));
      },
      { group: "product" },
    ),

    getProductVariant: latest(async (_, { emit, signal }) => {
      const { productVariantId, isLoading } = this.state;
      if (productVariantId === null) return;
      emit(this.state.copyWith({ isLoadingProductVariant: isLoading || !hasVariants(this.state) }));
      try {
        const loaded = await getProductVariant(this.productId, signal);
        const { variant: last } = this.state;
        // What the buyer has put together in the meantime stays, even half of a choice.
        const choice = last?.variants.length ? chosenOptions(last) : optionsOf(loaded, productVariantId);
        const variant = choice.reduce(chooseOption, loaded);
        emit(this.state.copyWith({ variant, productVariant: chosenProductVariant(variant) }));
      } finally {
        emit(this.state.copyWith({ isLoadingProductVariant: false }));
      }
    }),

    setProductVariant: (choice, { emit }) => {
      if (!this.state.variant) return;
      const variant = chooseOption(this.state.variant, choice);
      const productVariant = chosenProductVariant(variant);
      emit(this.state.copyWith({ variant, productVariant, productVariantId: productVariant?.id }));
    },

    setWishlisted: ({ isWishlisted, productVariantId }, { emit }) => {
      const { detailProduct, variant } = this.state;
      const isWishlist = Number(isWishlisted);
      if (productVariantId === null) {
        return emit(this.state.copyWith({ detailProduct: detailProduct?.copyWith({ isWishlist }) }));
      }
      const changed = variant?.copyWith({
        productVariants: variant.productVariants.map((combination) =>
          combination.id === productVariantId ? combination.copyWith({ isWishlist }) : combination,
        ),
      });
      emit(this.state.copyWith({ variant: changed, productVariant: changed && chosenProductVariant(changed) }));
    },

    getDiscussion: latest(async (_, { emit, signal }) => {
      try {
        const listDiscussion = await fetchDiscussions(this.productId, signal);
        emit(this.state.copyWith({ listDiscussion }));
      } finally {
        emit(this.state.copyWith({ listDiscussion: this.state.listDiscussion ?? [] }));
      }
    }),

    getRelatedProduct: latest(async ({ categoryId }, { emit, signal }) => {
      try {
        const relatedProducts = await getRelatedProducts(categoryId, signal);
        emit(this.state.copyWith({ relatedProducts }));
      } finally {
        emit(this.state.copyWith({ relatedProducts: this.state.relatedProducts ?? [] }));
      }
    }),
  });

  constructor(
    readonly productId: number,
    productVariantId: number | null = null,
  ) {
    super(ProductState({ productVariantId }));
    this.add(ProductEvent.getDetailProduct());
  }
}

/** What the page shows and sells; nothing while any of it is on its way. */
export const productOnShow = ({ isLoading, isLoadingProductVariant, detailProduct }: ProductState) =>
  isLoading || isLoadingProductVariant ? null : detailProduct;

/** Whether the buyer could choose among variants. */
export const hasVariants = ({ variant }: ProductState) => !!variant?.variants.length;

/** Selling the bare product in its place would be wrong: the variants must be loaded first. */
export const isVariantMissing = (state: ProductState) => state.productVariantId !== null && !hasVariants(state);

/** Whether the chosen variant, or the product without variants, is on the member's wishlist. */
export const isWishlisted = (state: ProductState) =>
  (hasVariants(state) ? state.productVariant : state.detailProduct)?.isWishlist === 1;
