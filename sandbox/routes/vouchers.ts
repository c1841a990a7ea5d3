/*
 * Lists the vouchers for the seller's fee and tells whether a code can be used. Both calls read
 * the shared `feeVouchers`, and using a voucher leaves its stock as it is.
 */
import { type Api, member, ok, refuse } from "../api";
import { text } from "../contract";
import { type FeeVoucher, feeVouchers } from "../world/fees";
import { DAY, timeText } from "../world/time";

/** Vouchers that lower the fee for sellers. */
export function voucherRoutes(api: Api) {
  // Without a search text, lists all vouchers that aren't secret. A secret voucher is found only by its whole code.
  api.get("/voucher", { query: { search: text } }, (c, { search }) => {
    member(c);
    const code = search.trim().toUpperCase();
    const found = feeVouchers.filter((one) => (one.isSecret ? one.code === code : one.code.startsWith(code)));
    // Only a search that finds nothing is refused; without a search text, even an empty list is a
    // normal answer.
    return code && !found.length ? refuse(422, "Kode promo tidak ditemukan.") : ok(found.map(voucherJson));
  });

  api.get("/voucher/available/check", (c) => {
    member(c);
    return ok({ title: "Ada voucher fee buat kamu!", subtitle: "Pilih di sini sebelum titip jual" });
  });

  api.post("/voucher", { form: { voucher_code: text } }, (c, { voucher_code }) => {
    member(c);
    // Unlike the search, this compares the code as it was sent, without trimming it or changing
    // its case.
    const voucher = feeVouchers.find(({ code }) => code === voucher_code);
    if (!voucher) return refuse(422, "Kode promo tidak ditemukan.");
    if (!voucher.stock) return refuse(422, "Kuota voucher ini sudah habis.");
    return ok({ voucher_code }, "Voucher berhasil digunakan.");
  });
}

function voucherJson({ code, rate, discount_type, title, stock }: FeeVoucher) {
  // The dates move with the clock, so a voucher stays valid and the fixed text "3 hari lagi" stays
  // true.
  const start = timeText(Date.now() - 10 * DAY);
  return {
    id: feeVouchers.findIndex((one) => one.code === code) + 1,
    code,
    type: "consign_fee",
    rate,
    discount_type,
    description: `${title} untuk satu produk.`,
    valid_start: start,
    valid_end: timeText(Date.now() + 3 * DAY),
    discount_title: title,
    discount_subtitle: "Untuk semua kategori",
    stock,
    created_at: start,
    updated_at: start,
    valid_end_message: "3 hari lagi",
  };
}
