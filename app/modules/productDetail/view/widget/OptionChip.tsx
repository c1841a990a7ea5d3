import type { Option, Variant } from "@/modules/product/productVariant.model";
import type { ProductBloc } from "../../product.bloc";
import { ProductEvent } from "../../product.bloc";

interface OptionChipProps {
  bloc: ProductBloc;
  variant: Variant;
  option: Option;
  /** Called when the buyer selects the option. */
  onChosen?: () => void;
}

/** An option of a variant, such as a colour or size. If it is sold out, a tap goes through to the element behind it. */
export function OptionChip({ bloc, variant, option, onChosen }: OptionChipProps) {
  const { id, name, stock, selected } = option;
  const isAvailable = stock !== null && stock > 0;
  const choose = () => {
    bloc.add(ProductEvent.setProductVariant({ variantId: variant.id, optionId: id }));
    onChosen?.();
  };
  return (
    <button
      type="button"
      aria-pressed={selected}
      disabled={!isAvailable}
      onClick={choose}
      className={`relative h-32 disabled:pointer-events-none shrink-0 whitespace-nowrap rounded-4 border px-12 text-12 ${lookOf(isAvailable, selected)}`}
    >
      {name ?? "-"}
    </button>
  );
}

function lookOf(isAvailable: boolean, isSelected: boolean) {
  if (!isAvailable) return "border-disabled text-grey line-through";
  return isSelected ? "border-[#1476d9] text-[#1476d9]" : "border-line text-grey-mid";
}
