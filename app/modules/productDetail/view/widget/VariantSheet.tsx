/*
 * Opens the sheet for choosing a variant and renders its contents. The sheet receives nothing but
 * the bloc; the preview on top, the option lists and the action bar each subscribe to it. A choice
 * recorded in the bloc therefore reaches all of them while the sheet stays open.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { priceOf } from "@/modules/product/productPrice";
import { formatRupiah, numberToText } from "@/ui/format/numbers";
import { useCloseOnUnmount } from "@/ui/pages/useCloseOnUnmount";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { type ProductBloc, productVariantOf } from "../../product.bloc";
import { OptionChip } from "./OptionChip";
import { VariantSheetActionBar } from "./VariantSheetActionBar";

/**
 * Returns a function that opens a bottom sheet, in which the buyer selects a variant and buys it. The sheet closes with
 * the product's page.
 */
export function useVariantSheet(bloc: ProductBloc): () => void {
  // The hook runs while the component renders, whereas the returned function runs later, on a tap.
  // That is why `keep` is obtained here and not inside the function.
  const keep = useCloseOnUnmount();
  return () => {
    const sheet = showBottomSheetView(() => (
      <SheetFrame footer={<VariantSheetActionBar bloc={bloc} />}>
        <VariantSheet bloc={bloc} />
      </SheetFrame>
    ));
    // Ties the new sheet to the component that called the hook. Without this, the sheet could
    // outlive the product's page.
    void keep(sheet);
  };
}

function VariantSheet({ bloc }: { bloc: ProductBloc }) {
  // Until the variants are loaded this is undefined, and the sheet shows no option lists.
  const [variants] = useBloc(bloc, (state) => valueIn(state.variant)?.variants);
  return (
    <div className="flex flex-col text-12">
      <ChosenVariant bloc={bloc} />
      {variants?.map((dimension) => (
        <fieldset key={dimension.id} className="border-line border-t py-12">
          <legend className="sr-only">{dimension.name}</legend>
          <p className="pb-8">
            <b className="font-semibold">{dimension.name}</b>{" "}
            <span className="text-ink-300">
              ({dimension.options.length} {dimension.name})
            </span>
          </p>
          <div className="-mx-16 scrollbar-none flex gap-8 overflow-x-auto px-16">
            {dimension.options.map((option) => (
              <OptionChip key={option.id} bloc={bloc} variant={dimension} option={option} />
            ))}
          </div>
        </fieldset>
      ))}
    </div>
  );
}

/**
 * The picture, the options and the price of the selected variant. While no variant is selected, the picture and the
 * price of the product.
 */
function ChosenVariant({ bloc }: { bloc: ProductBloc }) {
  const [state] = useBloc(bloc);
  const product = valueIn(state.detailProduct);
  // This is the one sellable combination, not a single option. It decides the picture, the price
  // and whether the chosen options are listed.
  const productVariant = productVariantOf(state);
  if (!product) return null;
  // Falls back to the product's first picture when no variant is selected, or when the variant's
  // image is not among the product's pictures.
  const picture = product.images?.find(({ id }) => id === productVariant?.imageId) ?? product.images?.[0];
  const { price, reduction } = priceOf(product, productVariant);
  // Collects the selected options across all variants in their order, so a red shirt in size M
  // gives "Red" and "M". The list can already hold an option while the combination is incomplete,
  // which is why it is shown only along with `productVariant`.
  const chosen =
    valueIn(state.variant)?.variants.flatMap(({ options }) => options.filter(({ selected }) => selected)) ?? [];
  // The price is always shown, but the crossed-out initial price and the percentage need a
  // selected variant too.
  return (
    <div className="flex gap-12 pb-16">
      <NetworkImageView url={picture?.imagePath} className="size-86 rounded-4" />
      <div className="flex min-w-0 flex-col items-start justify-center gap-6">
        {productVariant && (
          <ul className="flex flex-wrap gap-4">
            {chosen.map(({ id, name }) => (
              <li
                key={id}
                className="rounded-2 border border-grey-mid/30 bg-grey-mid/10 px-6 py-2 text-10 text-grey-mid"
              >
                {name}
              </li>
            ))}
          </ul>
        )}
        <p className="font-semibold text-16 text-ink-800">{formatRupiah(price)}</p>
        {productVariant && reduction && (
          <p className="flex items-center gap-6 text-10">
            <s className="text-ink-300">{formatRupiah(reduction.initialPrice)}</s>
            <span className="rounded-4 bg-price px-4 py-2 font-semibold text-white">
              {numberToText(reduction.percent)}%
            </span>
          </p>
        )}
      </div>
    </div>
  );
}
