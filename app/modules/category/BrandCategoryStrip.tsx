import { CategoryTile } from "@/ui/CategoryTile";
import { SectionHeader } from "@/ui/SectionHeader";
import { Strip } from "@/ui/Strip";
import { WaitingStrip } from "@/ui/WaitingStrip";
import type { BrandCategoryModel } from "./category.model";
import { openBrandProducts } from "./openProducts";

/** The home page's brands; without a list they are on their way. When there are none, the section takes no space. */
export function BrandCategoryStrip({ brands }: { brands: readonly BrandCategoryModel[] | null | undefined }) {
  if (brands?.length === 0) return null;
  return (
    <section aria-label="Brand Category" className="flex flex-col gap-8 px-16">
      <SectionHeader title="Brand Category" />
      {brands ? (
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
      ) : (
        <WaitingStrip box="h-127 w-170 rounded-8" />
      )}
    </section>
  );
}
