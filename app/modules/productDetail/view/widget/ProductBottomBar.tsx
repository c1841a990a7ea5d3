import { useEffect, useRef } from "react";
import { SnatchBidBar } from "@/modules/bidding/SnatchBidBar";
import { SnatchResultBar } from "@/modules/bidding/SnatchResultBar";
import { bottomBarKind, type ProductKind } from "@/modules/product/bottomBar";
import type { ProductModel } from "@/modules/product/product.model";
import { useCountdown } from "@/ui/countdown";
import { type ProductBloc, ProductEvent } from "../../product.bloc";
import { ProductActionBar } from "./ProductActionBar";
import { openVariantSheet } from "./VariantSheet";

interface ProductBottomBarProps {
  kind: ProductKind;
  bloc: ProductBloc;
  product: ProductModel;
}

/** What a buyer can do with the product at this moment. */
export function ProductBottomBar({ kind, bloc, product }: ProductBottomBarProps) {
  const isBiddingOver = useCountdown(product.duration ?? longAgo) === 0;
  useResultOfBidding(bloc, isBiddingOver);
  switch (bottomBarKind(kind, product, isBiddingOver)) {
    case "actions":
      return <ProductActionBar bloc={bloc} onChooseVariant={() => openVariantSheet(bloc)} />;
    case "bid":
      return <SnatchBidBar product={product} />;
    case "result":
      return <SnatchResultBar product={product} />;
  }
}
const longAgo = new Date(0);

/** Who has won, and for how much, only the server knows, once the last second is over. */
function useResultOfBidding(bloc: ProductBloc, isOver: boolean) {
  const wasOver = useRef(isOver);
  useEffect(() => {
    if (wasOver.current || !isOver) return;
    const timer = setTimeout(() => void bloc.add(ProductEvent.renew()), 1500);
    return () => clearTimeout(timer);
  }, [bloc, isOver]);
}
