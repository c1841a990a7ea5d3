import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { BannerModel } from "../explore/explore.model";
import { CheckNumberModel, VoucherTopupCategoryModel } from "./topup.model";

/** The games that credit or vouchers are sold for. */
export async function getVoucherTopupList(
  type: "topup" | "voucher",
  signal: AbortSignal,
): Promise<readonly VoucherTopupCategoryModel[]> {
  const answer = await apiGet("/voucher-topup", { query: { type }, headers: authorizedHeaders, signal });
  return answer.data(list(VoucherTopupCategoryModel, { required: true }));
}

export async function getVoucherTopupBanners(signal: AbortSignal): Promise<readonly BannerModel[]> {
  const answer = await apiGet("/voucher-topup/banner", { headers: authorizedHeaders, signal });
  return answer.data(list(BannerModel, { required: true }));
}

/** One of them, or a phone company, with what it sells. */
export async function getVoucherTopupByCategorySlug(
  slug: string,
  signal: AbortSignal,
): Promise<VoucherTopupCategoryModel> {
  const answer = await apiGet(`/voucher-topup/${encodeURIComponent(slug)}`, { headers: authorizedHeaders, signal });
  return answer.data(VoucherTopupCategoryModel);
}

/** Whose number it is. */
export async function checkVoucherTopupNumber(number: string, signal: AbortSignal): Promise<CheckNumberModel> {
  const path = `/voucher-topup/check-number/${encodeURIComponent(number)}`;
  return (await apiGet(path, { headers: authorizedHeaders, signal })).data(CheckNumberModel);
}
