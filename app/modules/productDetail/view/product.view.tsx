/*
 * Maps the route's snake_case parameters to the props of the shared page and names goods as the
 * kind to assume until the product is loaded.
 */
import { ProductPage } from "./widget/ProductPage";

interface ProductDetailPageProps {
  product_id: number;
  product_variant_id: number | null;
}

export default function ProductDetailPage({
  product_id: productId,
  product_variant_id: productVariantId,
}: ProductDetailPageProps) {
  return <ProductPage productId={productId} productVariantId={productVariantId} expectedKind="goods" />;
}
