import { SellerProductsPage } from "./widget/SellerProductsPage";

/** What the seller has not handed in yet. */
export default function DraftProductPage() {
  return <SellerProductsPage title="Draft Produk" list="drafts" status="draft" />;
}
