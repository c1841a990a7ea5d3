import { useEffect } from "react";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { getProductVariant } from "@/modules/product/product.service";
import type { ProductVariant, ProductVariantModel } from "@/modules/product/productVariant.model";

const VariantLabelsEvent = events<{ ask: { productId: number } }>("VariantLabelsEvent");

const VariantLabelsState = record("VariantLabelsState", {
  /** The label of each variant, by the variant's id. */
  labels: value<Readonly<Record<number, string>>>({}),
});
type VariantLabelsState = RecordOf<typeof VariantLabelsState>;

/**
 * Loads the labels of variants. Goods in a purchase only have the id of their variant. The labels come from the
 * product, and the whole app shares them.
 */
class VariantLabelsBloc extends Bloc<EventOf<typeof VariantLabelsEvent>, VariantLabelsState> {
  protected readonly handlers = this.define({
    ask: droppable(
      async ({ productId }, { emit, signal }) => {
        const model = await getProductVariant(productId, signal);
        const labels = model.productVariants.map((variant) => [variant.id, labelOf(variant, model)] as const);
        emit(this.state.copyWith({ labels: { ...this.state.labels, ...Object.fromEntries(labels) } }));
      },
      { by: ({ productId }) => productId },
    ),
  });

  constructor() {
    super(VariantLabelsState());
  }
}

/** Returns the label of a variant, such as "Merah, XL". Null for goods without variants, and until it is loaded. */
export function useVariantLabel(productId: number, productVariantId: number | null): string | null {
  const [label, bloc] = useBloc(VariantLabelsBloc, ({ labels }) => labels[productVariantId ?? 0] ?? null);
  const isOpen = productVariantId !== null && label === null;
  useEffect(() => {
    if (isOpen) bloc.add(VariantLabelsEvent.ask({ productId }));
  }, [isOpen, bloc, productId]);
  return label;
}

const labelOf = ({ variantOptions, name }: ProductVariant, { variants }: ProductVariantModel) =>
  variants
    .flatMap(({ options }) => options.filter(({ id }) => variantOptions.some(({ optionId }) => optionId === id)))
    .map((option) => option.name)
    .join(", ") ||
  (name ?? "");
