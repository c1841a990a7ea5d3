import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { ProductActionRow } from "../../ProductActionRow";
import type { ProductBloc } from "../../product.bloc";

/** The foot of the sheet in which a variant is chosen. What is bought there is always a variant. */
export function VariantSheetActionBar({ bloc }: { bloc: ProductBloc }) {
  const sheet = usePage();
  const [{ detailProduct: product, productVariant }] = useBloc(bloc);
  if (!product) return null;
  return (
    <ProductActionRow
      product={product}
      productVariantId={productVariant?.id}
      enabled={!!productVariant && product.stock !== 0}
      onAdded={() => sheet.close()}
    />
  );
}
