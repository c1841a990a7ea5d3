import type { ProductStatus } from "../productStatus";
import { SellerProductsPage } from "./widget/SellerProductsPage";

const statuses: readonly ProductStatus[] = ["all", "underReview", "downprice", "expired", "rejected"];

/** What has become of the products that the seller has handed in. */
export default function ProductStatusPage({ status }: { status: "all" | "inReview" }) {
  return <SellerProductsPage title="Status Pengajuan Produk" list="submitted" status={status} statuses={statuses} />;
}
