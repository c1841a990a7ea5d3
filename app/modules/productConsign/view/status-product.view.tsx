/*
 * Opens the shared product list in its submitted mode, with the route's status as the first filter
 * and a fixed row of filter chips.
 */
import type { ProductStatus } from "@/modules/consign/productStatus";
import { SellerProductsPage } from "./widget/SellerProductsPage";

const statuses: readonly ProductStatus[] = ["all", "underReview", "downprice", "expired", "rejected"];

/** Submitted products with their review status. */
export default function ProductStatusPage({ status }: { status: "all" | "inReview" }) {
  return <SellerProductsPage title="Status Pengajuan Produk" list="submitted" status={status} statuses={statuses} />;
}
