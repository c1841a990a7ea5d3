/*
 * Renders the category suggestions as rows with a picture and a name, each opening the products of
 * its category.
 */
import type { RecommendedProductCategoryModel } from "@/modules/category/category.model";
import { openCategoryProducts } from "@/modules/category/openProducts";
import { TaggedText } from "@/ui/content/TaggedText";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";

interface SearchCategoryListProps {
  /**
   * Can lag behind `typed`: the bloc pauses 300 ms before it filters, while the bold part follows
   * each letter at once. The bloc passes at most five.
   */
  categories: readonly RecommendedProductCategoryModel[];
  /** The text in the search field. */
  typed: string;
}

/** The suggested categories, with the typed text in bold. */
export function SearchCategoryList({ categories, typed }: SearchCategoryListProps) {
  // Empty for a text under three characters, and when no category name matches.
  if (!categories.length) return null;
  return (
    <ul aria-label="Kategori" className="flex flex-col gap-8">
      {categories.map((category) => (
        <li key={category.id}>
          <button
            type="button"
            onClick={() => openCategoryProducts(category)}
            className="flex w-full items-center gap-8 text-left text-12"
          >
            <NetworkImageView url={category.image} className="size-28 rounded-4" />
            <span className="truncate">
              <TaggedText text={category.name ?? ""} tagged={typed.trim()} />
            </span>
          </button>
        </li>
      ))}
    </ul>
  );
}
