import { ApiError, apiGet, apiPost, nullIfGone, nullIfRefused, UserFacingError } from "@/core/api";
import { list, type RecordOf, record, text } from "@/core/record";
import { VoucherModel } from "./voucher.model";

/** Returns the vouchers that match the search text. For an empty text, returns all vouchers except secret ones. */
async function searchVouchers(words: string, signal?: AbortSignal): Promise<readonly VoucherModel[]> {
  const response = await apiGet("/voucher", { query: { search: words }, signal });
  return response.data(list(VoucherModel, { or: [] }));
}

/** Returns the vouchers to choose from. If there are none, the server may answer with 404. */
export const getVouchers = async (signal: AbortSignal) => (await nullIfGone(searchVouchers("", signal))) ?? [];

/** Returns the voucher with this code, in upper or lower case. If there is none, returns the first search result. */
export async function findVoucher(code: string, signal?: AbortSignal): Promise<VoucherModel> {
  const found = await searchVouchers(code, signal);
  const voucher = found.find((one) => one.code.toUpperCase() === code.trim().toUpperCase()) ?? found[0];
  if (voucher) return voucher;
  throw new UserFacingError("Kode promo tidak valid.");
}

/** Loads the current data of a voucher that was chosen earlier; null if the server refuses or no longer finds it. */
export async function findPresentVoucher(code: string, signal: AbortSignal): Promise<VoucherModel | null> {
  const found = await nullIfRefused(searchVouchers(code, signal));
  return found?.find((one) => one.code === code) ?? null;
}

/** Asks the server to apply a voucher, and returns the voucher. A second request changes nothing. */
export async function applyVoucher(code: string): Promise<VoucherModel> {
  const fields = { voucher_code: code };
  try {
    const response = await apiPost("/voucher", { fields, isRepeatable: true });
    response.confirm();
    return await findVoucher(response.data(Applied).voucherCode);
  } catch (error) {
    const isWordless = error instanceof ApiError && !error.serverMessage;
    throw isWordless ? new UserFacingError("Voucher gagal diterapkan.") : error;
  }
}
const Applied = record("Applied", { voucherCode: text({ required: true }) });

/** The offer that is shown at first: a voucher to apply at once, or an invitation to look for vouchers. */
export const VoucherOffer = record("VoucherOffer", {
  voucherCode: text(),
  title: text({ or: "Pakai voucher diskon yuk!" }),
  subtitle: text({ or: "Atau masukan kode promo" }),
});
export type VoucherOffer = RecordOf<typeof VoucherOffer>;

export async function checkAvailableVoucher(signal: AbortSignal): Promise<VoucherOffer> {
  return (await apiGet("/voucher/available/check", { signal })).data(VoucherOffer);
}
