import { apiGet } from "@/core/api";
import { list } from "@/core/record";
import { BannerModel } from "@/modules/banner/banner.model";
import { CheckNumberModel, VoucherTopupCategoryModel } from "./topup.model";

/** Loads the games with top-ups or those with vouchers, without their products. */
export async function getVoucherTopupList(
  type: "topup" | "voucher",
  signal: AbortSignal,
): Promise<readonly VoucherTopupCategoryModel[]> {
  const response = await apiGet("/voucher-topup", { query: { type }, signal });
  return response.data(list(VoucherTopupCategoryModel, { required: true }));
}

export async function getVoucherTopupBanners(signal: AbortSignal): Promise<readonly BannerModel[]> {
  const response = await apiGet("/voucher-topup/banner", { signal });
  return response.data(list(BannerModel, { required: true }));
}

/** Loads one game with its products, or the credit or the data packages of one mobile operator. */
export async function getVoucherTopupByCategorySlug(
  slug: string,
  signal: AbortSignal,
): Promise<VoucherTopupCategoryModel> {
  const response = await apiGet(`/voucher-topup/${encodeURIComponent(slug)}`, { signal });
  return response.data(VoucherTopupCategoryModel);
}

/** Looks up the mobile operator of a phone number. */
export async function checkVoucherTopupNumber(number: string, signal: AbortSignal): Promise<CheckNumberModel> {
  const path = `/voucher-topup/check-number/${encodeURIComponent(number)}`;
  return (await apiGet(path, { signal })).data(CheckNumberModel);
}
