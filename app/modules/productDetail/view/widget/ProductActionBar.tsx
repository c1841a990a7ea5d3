import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { openAdditionalDataSheet } from "@/modules/checkout/AdditionalDataSheet";
import { hasQuestions } from "@/modules/product/productKind";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { missingChoice, type ProductBloc, productVariantOf } from "../../product.bloc";
import { ProductActionRow } from "./ProductActionRow";
import { reloadVariants } from "./reloadVariants";

/** The bottom bar of a product's page with the buttons to buy the product. They are disabled if it is sold out. */
export function ProductActionBar({ bloc, onChooseVariant }: { bloc: ProductBloc; onChooseVariant: () => void }) {
  const [state] = useBloc(bloc);
  const product = valueIn(state.detailProduct);
  if (!product) return null;

  const questionOf = () => {
    if (hasQuestions(product)) return () => openAdditionalDataSheet(product);
    const missing = missingChoice(state);
    return missing && { variants: () => reloadVariants(bloc), choice: onChooseVariant }[missing];
  };
  return (
    <BottomActionBar>
      <ProductActionRow
        product={product}
        productVariantId={productVariantOf(state)?.id}
        enabled={product.stock !== 0}
        askFirst={questionOf()}
      />
    </BottomActionBar>
  );
}
