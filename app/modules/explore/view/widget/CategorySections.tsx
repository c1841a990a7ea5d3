/*
 * Draws two category sections of the home page, the recommended categories as a grid of tiles and
 * the special ones as a row of picture cards. Both get their content, retry and failure display
 * from `useSection` and leave the choice between skeleton, error and content to `LoadedSection`. A
 * tap in either ends in `openCategoryProducts` with the whole category, not just its id.
 */
import DiscountIcon from "icon:seal-percent-fill";
import { pushNamedRoute } from "@/core/navigator";
import type { SpecialCategoryModel } from "@/modules/category/category.model";
import { openCategoryProducts } from "@/modules/category/openProducts";
import { Strip } from "@/ui/content/Strip";
import { LoadedSection } from "@/ui/loading/LoadedSection";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import { CategoryTile } from "@/ui/products/CategoryTile";
import { useSection } from "./useSection";

/** The recommended categories, in two rows. */
export function ProductCategorySection() {
  // The grid fills column by column: the second category stands below the first, and the third
  // starts a new column, so five categories take three columns. `w-max` lets it grow wider than
  // the screen for the strip to scroll. The skeleton uses the same classes, so its ten boxes form
  // five columns of the final size.
  const rows = "grid w-max auto-cols-[calc(158*var(--u))] grid-flow-col grid-rows-[repeat(2,calc(119*var(--u)))] gap-6";
  return (
    <LoadedSection
      {...useSection("categories")}
      title="Kategori Produk"
      onSeeAll={() => pushNamedRoute("see-all-category")}
      skeleton={
        <div className="-mr-16 pt-4 pb-6">
          <SkeletonShimmer>
            <div className={rows}>
              {Array.from({ length: 10 }, (_, key) => (
                <SkeletonBox key={key} className="rounded-8" />
              ))}
            </div>
          </SkeletonShimmer>
        </div>
      }
    >
      {(categories) => (
        <Strip>
          <div className={rows}>
            {categories.map((category) => (
              <CategoryTile
                key={category.id}
                imageUrl={category.image}
                title={category.name ?? ""}
                ribbon={category.wordingSale}
                onPress={() => openCategoryProducts(category)}
              />
            ))}
          </div>
        </Strip>
      )}
    </LoadedSection>
  );
}

export function SpecialCategorySection() {
  // The waiting boxes have the size of `SpecialCategoryCard`, 120 by 156, so the page doesn't jump
  // when the cards arrive. Change both together.
  return (
    <LoadedSection
      {...useSection("specialCategories")}
      title="Special Category"
      skeleton={<WaitingStrip box="h-120 w-156 rounded-8" />}
    >
      {(categories) => (
        <Strip>
          {categories.map((category) => (
            <SpecialCategoryCard key={category.id} category={category} />
          ))}
        </Strip>
      )}
    </LoadedSection>
  );
}

function SpecialCategoryCard({ category }: { category: SpecialCategoryModel }) {
  const { name, imagePath, isPromo, promoDescription } = category;
  // The ribbon needs both the number 1 in `isPromo` and a text; with an empty description it is
  // left out. The dark background keeps the white name readable while there is no picture.
  return (
    <button
      type="button"
      onClick={() => openCategoryProducts(category)}
      className="relative h-120 w-156 overflow-hidden rounded-8 bg-ink text-left text-white transition-opacity active:opacity-80"
    >
      <NetworkImageView url={marketplacePictureUrl(imagePath)} className="absolute inset-0" error={null} />
      <span className="absolute inset-x-0 bottom-0 truncate bg-linear-to-t from-black/80 to-transparent px-8 pt-20 pb-8 font-medium text-12 leading-135">
        {name}
      </span>
      {isPromo === 1 && promoDescription && (
        <span className="absolute top-0 right-0 flex items-center gap-2 rounded-bl-8 bg-danger px-6 py-4 font-semibold text-8 leading-12">
          <DiscountIcon className="size-10" />
          {promoDescription}
        </span>
      )}
    </button>
  );
}
