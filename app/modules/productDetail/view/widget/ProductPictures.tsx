import type { ProductPrice } from "@/modules/product/productPrice";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { showImageGallery } from "@/ui/pictures/ImageGalleryViewer";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { DiscountBanner } from "@/ui/products/DiscountBanner";
import { SoldOutOverlay } from "@/ui/products/SoldOutOverlay";
import { PageDots } from "@/ui/progress/PageDots";
import { scaleWidth } from "@/ui/scale";

interface ProductPicturesProps {
  /** Undefined until the pictures are known. */
  imageUrls: readonly string[] | undefined;
  index: number;
  onIndexChange: (index: number) => void;
  isSoldOut: boolean;
  /** Null until the product is loaded. */
  price: ProductPrice | null;
  /** True when the page is scrolled down: the page dots or the price are hidden, and a tap opens no gallery. */
  isCollapsed: boolean;
}

/** The square pictures of a product, with page dots or, for a discounted product, the price at the bottom edge. */
export function ProductPictures({
  imageUrls,
  index,
  onIndexChange,
  isSoldOut,
  price,
  isCollapsed,
}: ProductPicturesProps) {
  if (!imageUrls) {
    return (
      <SkeletonShimmer>
        <SkeletonBox className="aspect-square" />
      </SkeletonShimmer>
    );
  }
  const openGallery = () => void showImageGallery({ imageUrls, initialIndex: index });
  const pictures = imageUrls.map((url, position) => (
    <button
      key={position}
      type="button"
      aria-label={`Foto ${position + 1}`}
      disabled={isCollapsed}
      onClick={openGallery}
      className="relative block size-full ring-inside"
    >
      <Picture url={url} isSoldOut={isSoldOut} />
    </button>
  ));
  return (
    <div className="relative">
      {pictures.length ? (
        <BannerCarousel
          height={scaleWidth(360)}
          animationMs={300}
          pages={pictures}
          page={index}
          onPageChange={onIndexChange}
        />
      ) : (
        <div className="relative aspect-square">
          <Picture url={null} isSoldOut={isSoldOut} />
        </div>
      )}
      {price && (
        <div
          className={`pointer-events-none absolute inset-x-0 bottom-0 transition-opacity duration-150 ${isCollapsed ? "opacity-0" : ""}`}
        >
          {price.reduction ? (
            <DiscountBanner price={price.price} {...price.reduction} />
          ) : (
            <div className="pb-12">
              <PageDots count={pictures.length} current={index} color="white" />
            </div>
          )}
        </div>
      )}
    </div>
  );
}

const Picture = ({ url, isSoldOut }: { url: string | null; isSoldOut: boolean }) => (
  <>
    <NetworkImageView url={url} className="size-full" />
    {isSoldOut && <SoldOutOverlay />}
  </>
);
