/*
 * Holds the place of the details below the pictures, but shows the real title at once when the
 * caller already knows the product's name.
 */
import type { ProductKind } from "@/modules/product/productKind";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { ProductTitle } from "./ProductTitle";

/** The placeholder below the pictures while the product loads. */
export function ProductSkeleton({ kind, name }: { kind: ProductKind; name: string | null | undefined }) {
  // An empty name counts as unknown, like null. Both conditions test the same value, so either the
  // title or its placeholder box appears.
  return (
    <div className="flex flex-col gap-10 px-16 pt-10">
      {name && <ProductTitle kind={kind}>{name}</ProductTitle>}
      <SkeletonShimmer>
        <div className="flex flex-col gap-12">
          {!name && <SkeletonBox className="h-18 w-240 rounded-4" />}
          <SkeletonBox className="h-22 w-120 rounded-4" />
          <SkeletonBox className="h-48 rounded-4" />
          <SkeletonBox className="h-16 w-200 rounded-4" />
          <SkeletonBox className="h-36 rounded-4" />
          <SkeletonBox className="h-150 rounded-4" />
        </div>
      </SkeletonShimmer>
    </div>
  );
}
