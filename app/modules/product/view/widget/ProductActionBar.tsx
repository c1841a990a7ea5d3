/*
 * Connects the product's bloc to the row of purchase buttons. On each render it works out what has
 * to happen before a purchase and hands that step to the row as `askFirst`.
 */
import { useBloc } from "@/core/useBloc";
import { openAdditionalDataSheet } from "@/modules/checkout/AdditionalDataSheet";
import { BottomActionBar } from "@/ui/BottomActionBar";
import { showSnackBar } from "@/ui/snackBar";
import { ProductActionRow } from "../../ProductActionRow";
import { hasVariants, isVariantMissing, type ProductBloc, ProductEvent } from "../../product.bloc";

/** The foot of a product's page, from where it is bought. */
export function ProductActionBar({ bloc, onChooseVariant }: { bloc: ProductBloc; onChooseVariant: () => void }) {
  const [state] = useBloc(bloc);
  const { detailProduct: product, productVariant } = state;
  if (!product) return null;

  const reloadVariants = () => {
    showSnackBar("Varian produk gagal dimuat. Tunggu sebentar lalu coba lagi ya.", { kind: "error" });
    bloc.add(ProductEvent.getProductVariant());
  };
  // The first case that applies wins, so the variant comes before the additional data. The result
  // is a function to run later, or undefined if nothing is left to ask.
  const questionOf = () => {
    if (isVariantMissing(state)) return reloadVariants;
    if (hasVariants(state) && !productVariant) return onChooseVariant;
    if (product.additionalData.length) return () => openAdditionalDataSheet(product);
  };
  return (
    <BottomActionBar shadow clearBottomInset padded>
      <ProductActionRow
        product={product}
        productVariantId={productVariant?.id}
        enabled={product.stock !== 0}
        askFirst={questionOf()}
      />
    </BottomActionBar>
  );
}
