/*
 * Lays brands out as a strip of tiles of one fixed size, keyed by the brand's id, and hands the
 * tapped brand to openBrandProducts.
 */
import { Strip } from "@/ui/content/Strip";
import { CategoryTile } from "@/ui/products/CategoryTile";
import type { BrandCategoryModel } from "./category.model";
import { openBrandProducts } from "./openProducts";

export function BrandCategoryStrip({ brands }: { brands: readonly BrandCategoryModel[] }) {
  return (
    <Strip>
      {brands.map((brand) => (
        <div key={brand.id} className="h-127 w-170">
          <CategoryTile imageUrl={brand.imagePath} title={brand.slug ?? ""} onPress={() => openBrandProducts(brand)} />
        </div>
      ))}
    </Strip>
  );
}
