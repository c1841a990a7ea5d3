/*
 * Lays out product cards of equal width side by side. The caller can pass `cardOf` to change what
 * a card shows.
 */
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import { ProductCard, type ProductCardProps } from "@/ui/products/ProductCard";
import type { ProductModel } from "./product.model";
import { productCardProps } from "./productCardProps";

interface ProductStripProps {
  products?: readonly ProductModel[] | null;
  cardOf?: (product: ProductModel) => ProductCardProps;
}

/** Products in a row that scrolls sideways. Shows placeholders until there is a list. */
export function ProductStrip({ products, cardOf = productCardProps }: ProductStripProps) {
  // Only a missing list counts as waiting. An empty one gives an empty row without placeholders.
  if (!products) return <WaitingStrip gap={8} box="h-325 w-160 rounded-4" />;
  // The negative margin and the equal padding let cards scroll up to the edges of a parent with a
  // padding of 16, while the first card still lines up with the content above.
  return (
    <ul className="-mx-16 scrollbar-none flex gap-8 overflow-x-auto px-16 pt-4 pb-6">
      {products.map((product) => (
        <li key={product.id} className="w-160 shrink-0">
          <ProductCard {...cardOf(product)} />
        </li>
      ))}
    </ul>
  );
}
