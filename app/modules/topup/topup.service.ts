import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { VoucherTopupCategoryModel } from "./topup.model";

/** The games that credit or vouchers are sold for. */
export async function getVoucherTopupList(
  type: "topup" | "voucher",
  signal: AbortSignal,
): Promise<readonly VoucherTopupCategoryModel[]> {
  const answer = await apiGet("/voucher-topup", { query: { type }, headers: authorizedHeaders, signal });
  return answer.data(list(VoucherTopupCategoryModel, { required: true }));
}

export async function getVoucherTopupByCategorySlug(
  slug: string,
  signal: AbortSignal,
): Promise<VoucherTopupCategoryModel> {
  return (await apiGet(`/voucher-topup/${slug}`, { headers: authorizedHeaders, signal })).data(
    VoucherTopupCategoryModel,
  );
}
