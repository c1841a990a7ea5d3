import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { type ProductBloc, productVariantOf } from "../../product.bloc";
import { ProductActionRow } from "./ProductActionRow";

/** The bottom bar of the variant sheet. The buttons for purchase and cart need a selected variant. */
export function VariantSheetActionBar({ bloc }: { bloc: ProductBloc }) {
  const sheet = usePage();
  const [product] = useBloc(bloc, (state) => valueIn(state.detailProduct));
  const [productVariant] = useBloc(bloc, productVariantOf);
  if (!product) return null;
  return (
    <ProductActionRow
      product={product}
      enabled={!!productVariant && product.stock !== 0}
      withChoice={(goOn) => productVariant && goOn(productVariant.id)}
      onAdded={() => sheet.close()}
    />
  );
}
