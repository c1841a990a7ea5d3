/*
 * Draws a long product grid in a scroll area of its own, which the grid gets through
 * `ScrollerContext`.
 */
import { useRef } from "react";
import { ScrollerContext } from "../lists/scroller";
import { ProductGrid } from "../products/ProductGrid";
import { productNumbers, sampleCard } from "./sampleProducts";

/**
 * Built once per module load, so each render passes the same array.
 */
const products = productNumbers(2000);

/** 2,000 products to test scrolling. The benchmark uses this page, too. */
export default function Grid() {
  // Null during the first render: React sets it when the element is in the document.
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <div ref={scroller} className="h-[calc(100dvh-96*var(--u))] overflow-y-auto pt-8">
      <ScrollerContext value={scroller}>
        <ProductGrid products={products} keyOf={Number} cardOf={sampleCard} empty={null} />
      </ScrollerContext>
    </div>
  );
}
