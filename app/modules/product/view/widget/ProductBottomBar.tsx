/*
 * Picks the bar at the foot of the page from the product's kind, its data and whether its
 * countdown has reached zero. The countdown runs here, so the bar can change while the page stays
 * open.
 */
import { SnatchBidBar } from "@/modules/bidding/view/widget/SnatchBidBar";
import { SnatchResultBar } from "@/modules/bidding/view/widget/SnatchResultBar";
import { useCountdown } from "@/ui/countdown";
import { bottomBarKind, type ProductKind } from "../../bottomBar";
import type { ProductBloc } from "../../product.bloc";
import type { ProductModel } from "../../product.model";
import { ProductActionBar } from "./ProductActionBar";
import { openVariantSheet } from "./VariantSheet";

interface ProductBottomBarProps {
  kind: ProductKind;
  bloc: ProductBloc;
  product: ProductModel;
}

/** What a buyer can do with the product at this moment. */
export function ProductBottomBar({ kind, bloc, product }: ProductBottomBarProps) {
  const secondsLeft = useCountdown(product.duration ?? longAgo);
  switch (bottomBarKind(kind, product, secondsLeft === 0)) {
    case "actions":
      return <ProductActionBar bloc={bloc} onChooseVariant={() => openVariantSheet(bloc)} />;
    case "bid":
      return <SnatchBidBar product={product} />;
    case "result":
      return <SnatchResultBar product={product} />;
  }
}
/**
 * Stands in for a missing `duration`, since the hook cannot be skipped. As a constant it is the
 * same object at every render.
 */
const longAgo = new Date(0);
