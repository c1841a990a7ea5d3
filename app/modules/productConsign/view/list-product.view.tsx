import type { ProductStatus } from "@/modules/consign/productStatus";
import { SellerProductsPage } from "./widget/SellerProductsPage";

const statuses: readonly ProductStatus[] = ["posted", "live", "inactive"];

/** The seller's products that are or were on sale. */
export default function SellerProductListPage() {
  return <SellerProductsPage title="Daftar Produk" list="posted" status="posted" statuses={statuses} />;
}
