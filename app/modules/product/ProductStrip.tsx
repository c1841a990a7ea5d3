import { ProductCard } from "@/ui/ProductCard";
import { WaitingStrip } from "@/ui/WaitingStrip";
import type { ProductModel } from "./product.model";
import { productCardProps } from "./productCardProps";

/** Products side by side. Without a list they are on their way. */
export function ProductStrip({ products }: { products?: readonly ProductModel[] | null }) {
  if (!products) return <WaitingStrip gap={8} box="h-325 w-160 rounded-4" />;
  return (
    <ul className="-mx-16 scrollbar-none flex gap-8 overflow-x-auto px-16 pt-4 pb-6">
      {products.map((product) => (
        <li key={product.id} className="w-160 shrink-0">
          <ProductCard {...productCardProps(product)} />
        </li>
      ))}
    </ul>
  );
}
