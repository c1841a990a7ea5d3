import { readLocation, readStack } from "@/core/navigator";
import { type Page, usePage } from "@/core/page";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { priceOf } from "@/modules/product/productPrice";
import { formatRupiah } from "@/ui/format/numbers";
import { ProductSummaryCard } from "@/ui/products/ProductSummaryCard";

/** The product that a discussion is about, with a link to its page. */
export function DiscussedProduct({ product }: { product: ProductModel }) {
  const page = usePage();
  const { imageUrl, onPress: openProduct } = productCardProps(product);
  return (
    <ProductSummaryCard
      imageUrl={imageUrl}
      name={product.name ?? "Product (deprecated)"}
      line={formatRupiah(priceOf(product, null).price)}
      onPress={() => (liesOnProduct(page, product.id) ? page.close() : openProduct())}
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
