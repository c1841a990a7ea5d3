import { SnatchBidBar } from "@/modules/bidding/SnatchBidBar";
import { SnatchResultBar } from "@/modules/bidding/SnatchResultBar";
import type { ProductModel } from "@/modules/product/product.model";
import type { ProductKind } from "@/modules/product/productKind";
import { useIsCountdownOver } from "@/ui/countdown";
import { bottomBarKind } from "../../bottomBar";
import type { ProductBloc } from "../../product.bloc";
import { ProductActionBar } from "./ProductActionBar";
import { useVariantSheet } from "./VariantSheet";

interface ProductBottomBarProps {
  kind: ProductKind;
  bloc: ProductBloc;
  product: ProductModel;
}

/** The bottom bar of a product's page: to buy the product, to bid for it, or to see the result of the sale. */
export function ProductBottomBar({ kind, bloc, product }: ProductBottomBarProps) {
  const isBiddingOver = useIsCountdownOver(product.duration);
  const chooseVariant = useVariantSheet(bloc);
  switch (bottomBarKind(kind, product, isBiddingOver)) {
    case "actions":
      return <ProductActionBar bloc={bloc} onChooseVariant={chooseVariant} />;
    case "bid":
      return <SnatchBidBar product={product} />;
    case "result":
      return <SnatchResultBar product={product} />;
  }
}
