import { secondsUntil } from "@/ui/countdown";
import { formatRupiah } from "@/ui/format/numbers";
import type { ProductCardProps } from "@/ui/products/ProductCard";
import { conditionFromCode } from "@/ui/products/ProductConditionChip";
import { openProductFromCard } from "./openProductFromCard";
import type { ProductModel } from "./product.model";

type Facts = "id" | "name" | "type" | "images" | "price" | "stock" | "condition" | "isCertified" | "totalRating";
type Cut = "priceDown" | "priceDownChange" | "discount";
type Bidding = "duration" | "snatchStartAt" | "highestBid";
type Surroundings = "imageablePath" | "isCurated" | "cityName" | "storeName" | "totalReview";

/** A product in a list. Some lists contain only part of the data. */
type ListedProduct = Pick<ProductModel, Facts | Cut> & Partial<Pick<ProductModel, Bidding | Surroundings>>;

/** Returns the props for a product's card, which opens the product. Some lists have the picture in `imageablePath`. */
export function productCardProps(product: ListedProduct): ProductCardProps {
  const { id, name, type, images, imageablePath, snatchStartAt } = product;
  const imageUrl = images?.[0]?.imagePath ?? imageablePath;
  return {
    onPress: () => openProductFromCard({ productId: id, imageUrl, name, productType: type }),
    name: name ?? "",
    imageUrl,
    priceText: formatRupiah(product.price),
    cityName: product.cityName ?? "",
    condition: conditionFromCode(product.condition),
    isAccountItem: type === "account_item",
    soldOut: (product.stock ?? 0) < 1,
    curated: product.isCurated === 1,
    priceCutAmount: product.priceDownChange,
    priceBeforeCut: product.priceDown,
    discount: product.discount,
    bidEndsAt: stillAhead(product.duration),
    bidStartsAt: typeof snatchStartAt === "string" ? snatchStartAt : null,
    highestBid: product.highestBid,
    certified: product.isCertified === 1,
    storeName: product.storeName,
    rating: product.totalRating,
    ratingCount: product.totalReview,
  };
}

/** Returns when the bidding ends; null if it is over, because the server may still send the past end. */
const stillAhead = (end: Date | null | undefined) => (end && secondsUntil(end) > 0 ? end : null);
