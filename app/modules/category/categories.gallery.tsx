/*
 * Shows the brand strip in the gallery with sample brands. The negative margin lets the strip
 * reach past 16 units of padding on each side.
 */
import { Piece } from "@/ui/gallery/GalleryPage";
import { BrandCategoryStrip } from "./BrandCategoryStrip";
import { BrandCategoryModel } from "./category.model";

/**
 * Opening the first brand would give the title "Pekan Kartu" from wordingSale; the second has none
 * and falls back to its slug, "Konsol".
 */
const brands = [
  BrandCategoryModel({
    id: 1,
    slug: "Kartu",
    wordingSale: "Pekan Kartu",
    imagePath: "/kategori/cards/50.svg",
    url: "feed?category_id=3&min=100000&sort_price=lowprice",
  }),
  BrandCategoryModel({ id: 2, slug: "Konsol", imagePath: "/kategori/console/11.svg", url: "feed?search=konsol" }),
  BrandCategoryModel({ id: 3, slug: "Segera", imagePath: "/kategori/bear/31.svg", url: "" }),
];
export default function Categories() {
  return (
    <Piece name="BrandCategoryStrip">
      <div className="-mx-16">
        <BrandCategoryStrip brands={brands} />
      </div>
    </Piece>
  );
}
