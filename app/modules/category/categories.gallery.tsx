import { Piece } from "@/ui/gallery/GalleryPage";
import { CategoryTile } from "@/ui/products/CategoryTile";
import { BrandCategoryStrip } from "./BrandCategoryStrip";
import { BrandCategoryModel } from "./category.model";
import { openCategoryProducts } from "./openProducts";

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
  const open = () => openCategoryProducts({ id: 5, name: "Kartu" });
  return (
    <>
      <Piece name="CategoryTile">
        <div className="flex gap-12">
          <div className="size-100">
            <CategoryTile imageUrl="/kategori/cards/50.svg" title="Kartu Koleksi" onPress={open} />
          </div>
          <div className="h-120 w-90">
            <CategoryTile imageUrl="/kategori/console/11.svg" title="Konsol" onPress={open} ribbon="s.d. 30%" />
          </div>
          <div className="h-120 w-90">
            <CategoryTile imageUrl={null} title="Buku dan Majalah Lama" onPress={open} />
          </div>
        </div>
      </Piece>
      <Piece name="BrandCategoryStrip">
        <div className="-mx-16">
          <BrandCategoryStrip brands={brands} />
        </div>
      </Piece>
    </>
  );
}
