/*
 * Puts the purchase buttons into the bottom bar and supplies the check that runs between a tap and
 * the actual purchase step.
 */
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { openAdditionalDataSheet } from "@/modules/checkout/AdditionalDataSheet";
import { hasQuestions } from "@/modules/product/productKind";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { missingChoice, type ProductBloc, productVariantOf } from "../../product.bloc";
import { ProductActionRow } from "./ProductActionRow";
import { withVariants } from "./withVariants";

/** The bottom bar of a product's page with the buttons to buy the product. They are disabled if it is sold out. */
export function ProductActionBar({ bloc, onChooseVariant }: { bloc: ProductBloc; onChooseVariant: () => void }) {
  const [product] = useBloc(bloc, (state) => valueIn(state.detailProduct));
  if (!product) return null;

  // Products with questions go to the additional data sheet, and `goOn` is not called for them.
  // Otherwise the state is read from the bloc inside the callback, not from this render, since
  // variants may have arrived in between. Missing variants and a missing choice both lead to the
  // chooser; `goOn` gets null when the product has no variants.
  const withChoice = (goOn: (productVariantId: number | null) => void) => {
    if (hasQuestions(product)) return openAdditionalDataSheet(product);
    void withVariants(bloc, () => {
      if (missingChoice(bloc.state)) onChooseVariant();
      else goOn(productVariantOf(bloc.state)?.id ?? null);
    });
  };
  return (
    <BottomActionBar>
      <ProductActionRow product={product} enabled={product.stock !== 0} withChoice={withChoice} />
    </BottomActionBar>
  );
}
