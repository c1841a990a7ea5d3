import { SellerProductsPage } from "./widget/SellerProductsPage";

/** The seller's drafts, which are not submitted yet. */
export default function DraftProductPage() {
  return <SellerProductsPage title="Draft Produk" list="drafts" status="draft" />;
}
