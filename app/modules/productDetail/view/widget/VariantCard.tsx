/*
 * Previews a product's variants on its page: a summary of all of them, then chips for the first
 * one. The summary button and the chips share one function that opens the variant sheet.
 */
import ChevronIcon from "icon:caret-right";
import type { ProductVariantModel } from "@/modules/product/productVariant.model";
import { SectionBand } from "@/ui/content/DividerLine";
import type { ProductBloc } from "../../product.bloc";
import { OptionChip } from "./OptionChip";
import { useVariantSheet } from "./VariantSheet";

/**
 * Limits the chips on the card; the options beyond it are only counted.
 */
const shownOptions = 3;

/** Lists the variants, with the first options of the first variant. A tap opens a bottom sheet with all options. */
export function VariantCard({ bloc, variants }: { bloc: ProductBloc; variants: ProductVariantModel["variants"] }) {
  const open = useVariantSheet(bloc);
  const [first] = variants;
  // An empty list renders nothing, not even the band above the card.
  if (!first) return null;
  // Five options give three chips and "+2". Two options give -1, and the counter stays away.
  const hidden = first.options.length - shownOptions;
  // The button's `after` layer fills the bordered box, which is `relative` to confine it.
  return (
    <section>
      <SectionBand />
      <div className="relative mx-16 my-12 flex flex-col gap-10 rounded-4 border border-line p-12 text-12">
        <button type="button" onClick={open} className="flex items-center gap-4 after:absolute after:inset-0">
          <span className="shrink-0 font-medium">Pilih Variant</span>
          <span className="min-w-0 flex-1 truncate text-left text-ink-300">
            ({variants.map(({ name, options }) => `${options.length} ${name ?? ""}`).join(", ")})
          </span>
          <ChevronIcon className="size-18 text-grey-mid" />
        </button>
        <div className="flex gap-8 overflow-hidden">
          {first.options.slice(0, shownOptions).map((option) => (
            <OptionChip key={option.id} bloc={bloc} variant={first} option={option} onChosen={open} />
          ))}
          {hidden > 0 && (
            <span className="flex h-32 items-center rounded-4 bg-surface px-10 text-grey-mid">+{hidden}</span>
          )}
        </div>
      </div>
    </section>
  );
}
