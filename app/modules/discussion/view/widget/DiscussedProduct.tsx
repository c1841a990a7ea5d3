import { readLocation, readStack } from "@/core/navigator";
import { type Page, usePage } from "@/core/page";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import type { ProductModel } from "@/modules/product/product.model";
import { priceOf } from "@/modules/product/productPrice";
import { formatRupiah } from "@/ui/format/numbers";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";

/** The product that a discussion is about, with a link to its page. */
export function DiscussedProduct({ product }: { product: ProductModel }) {
  const page = usePage();
  const { id, name, type, images, imageablePath } = product;
  const imageUrl = images?.[0]?.imagePath ?? imageablePath;
  const open = () => {
    if (liesOnProduct(page, id)) page.close();
    else openProductFromCard({ productId: id, imageUrl, name, productType: type });
  };
  return (
    <ProductSummaryCard
      imageUrl={imageUrl}
      name={name ?? "Product (deprecated)"}
      line={formatRupiah(priceOf(product, null).price)}
      onPress={open}
    />
  );
}

/** Whether the page below this one is already about the product: then it is enough to go back. */
function liesOnProduct(page: Page, productId: number): boolean {
  const pages = readStack().filter(({ kind }) => kind === "page");
  const beneath = pages[pages.findIndex(({ id }) => id === page.id) - 1];
  const { pathname, searchParams } = readLocation(beneath?.place.location ?? "/");
  return pathname.startsWith("/product") && searchParams.get("product_id") === String(productId);
}
