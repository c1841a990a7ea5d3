/*
 * Opens the shared product page with the account-item kind, so variants aren't requested up front.
 */
import { ProductPage } from "./widget/ProductPage";

export default function AccountItemDetailPage({ product_id: productId }: { product_id: number }) {
  return <ProductPage productId={productId} expectedKind="accountItem" />;
}
