import { ProductCard } from "@/ui/ProductCard";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import type { ProductModel } from "../../product.model";
import { productCardProps } from "../../productCardProps";

/** Products side by side, to the edges of a page with its usual margins. Without a list they are on their way. */
export function ProductStrip({ products }: { products: readonly ProductModel[] | null | undefined }) {
  if (!products) return <WaitingCards />;
  return (
    <ul className="-mx-16 scrollbar-none flex min-h-355 gap-8 overflow-x-auto px-16">
      {products.map((product) => (
        <li key={product.id} className="w-160 shrink-0">
          <ProductCard {...productCardProps(product)} />
        </li>
      ))}
    </ul>
  );
}

function WaitingCards() {
  return (
    <div className="-mr-16">
      <SkeletonShimmer>
        <div className="flex gap-8">
          {[1, 2, 3].map((key) => (
            <SkeletonBox key={key} height={355} className="w-160 shrink-0 rounded-4" />
          ))}
        </div>
      </SkeletonShimmer>
    </div>
  );
}
