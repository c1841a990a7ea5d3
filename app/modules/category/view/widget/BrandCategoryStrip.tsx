/*
 * Puts the brands into a titled section with a strip of tiles. A tap hands over the whole brand,
 * because openBrandProducts needs its url for the path and its wordingSale or slug for the title.
 */
import { CategoryTile } from "@/ui/CategoryTile";
import { SectionHeader } from "@/ui/SectionHeader";
import { Strip } from "@/ui/Strip";
import type { BrandCategoryModel } from "../../category.model";
import { openBrandProducts } from "../../openProducts";

/** The home page's brands. Without any, the section takes no space. */
export function BrandCategoryStrip({ brands }: { brands: readonly BrandCategoryModel[] }) {
  // Without this return, an empty list would still leave the section header on the page.
  if (!brands.length) return null;
  return (
    <section aria-label="Brand Category" className="flex flex-col gap-12 px-16">
      <SectionHeader title="Brand Category" />
      <Strip>
        {brands.map((brand) => (
          <div key={brand.id} className="h-127 w-170">
            <CategoryTile
              imageUrl={brand.imagePath}
              title={brand.slug ?? ""}
              onPress={() => openBrandProducts(brand)}
            />
          </div>
        ))}
      </Strip>
    </section>
  );
}
