import { useEffect } from "react";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { getProductVariant } from "../product/product.service";
import type { ProductVariant, ProductVariantModel } from "../product/productVariant.model";

const VariantLabelsEvent = events<{ ask: { productId: number } }>("VariantLabelsEvent");

const VariantLabelsState = record("VariantLabelsState", {
  /** By the numbers of the variants. */
  labels: value<Readonly<Record<number, string>>>({}),
});
type VariantLabelsState = RecordOf<typeof VariantLabelsState>;

/** What goods in a purchase know of their variant is its number. Its product's variants tell the rest, once for all. */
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

/** "Merah, XL": what tells two variants of one product apart. Null for goods without variants, and until it is known. */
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
