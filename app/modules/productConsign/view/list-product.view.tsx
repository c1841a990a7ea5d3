import type { ProductStatus } from "../productStatus";
import { SellerProductsPage } from "./widget/SellerProductsPage";

const statuses: readonly ProductStatus[] = ["posted", "live", "inactive"];

/** What the seller has for sale, or had. */
export default function SellerProductListPage() {
  return <SellerProductsPage title="Daftar Produk" list="posted" status="posted" statuses={statuses} />;
}
