/*
 * Opens the shared product page for goods, under the route's `product_id`.
 */
import { ProductPage } from "./widget/ProductPage";

export default function ProductDetailPage({ product_id: productId }: { product_id: number }) {
  return <ProductPage productId={productId} expectedKind="goods" />;
}
