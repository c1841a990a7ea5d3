/*
 * Checks the price rows that buyer and seller see, the seller's bonuses, and the summary shown
 * before payment. Orders are built with only the fields that a case needs, so a missing field
 * shows whether its row disappears or gets a dash. Totals are fields of the order here, never the
 * sum of the rows.
 */
import { expect, test } from "vitest";
import { TransactionModel, VoucherTopupOrder } from "@/modules/transaction/transaction.model";
import { breakdownRows, breakdownTotal, markupBonuses, paymentSummary } from "./orderBreakdown";

const line = (about: object) => TransactionModel({ id: 1, ...about });
/**
 * The amounts fit together for the buyer: 60_000 + 40_000 + 24_000 + 1_500 + 4_000 = 129_500. For
 * the seller, 100_000 less the fee of 2_500 for each of 2 pieces is 95_000.
 */
const goods = line({
  qty: 2,
  productOrders: [line({ total: 60_000 }), line({ total: 40_000 })],
  shippingFeeToko: 24_000,
  shippingFee: 20_000,
  insuranceToko: 1_500,
  fee: 2_500,
  adminTrf: 4_000,
  buyingTotal: 129_500,
  saleTotal: 95_000,
});
/**
 * Puts the total last, as the page's breakdown ends with it, and writes a row as "label: amount".
 */
const rows = (order: TransactionModel, isPurchase: boolean, isTopup = false) =>
  [...breakdownRows(order, { isPurchase, isTopup }), breakdownTotal(order, { isPurchase })].map(
    ({ label, amount }) => `${label}: ${amount}`,
  );

test("shows the buyer what the order cost, and the seller what it brings", () => {
  expect(rows(goods, true)).toEqual([
    "Total Harga (2 barang): Rp100.000",
    "Biaya Pengiriman: Rp24.000",
    "Asuransi: Rp1.500",
    "Payment Fee: Rp4.000",
    "Total Pembayaran: Rp129.500",
  ]);
  // The pickup courier adds the two deductions, which only a seller sees. The shipping row reads
  // `shippingFeeToko` and its deduction reads `shippingFee`, hence 24_000 against 20_000. The
  // total stays at 95_000 despite the added crate, because it is read from `saleTotal`.
  expect(rows(goods.copyWith({ courierCode: "gosend:instant", woodPackingFee: 25_000 }), false)).toEqual([
    "Total Harga (2 barang): Rp100.000",
    "Biaya Pengiriman: Rp24.000",
    "Biaya Pengiriman Diteruskan ke Kurir: -Rp20.000",
    "Asuransi: Rp1.500",
    "Asuransi Diteruskan ke Kurir: -Rp1.500",
    "Packing Kayu: Rp25.000",
    "Consign Fee: Rp5.000",
    "Total Penjualan : Rp95.000",
  ]);
});

test("has no row for a part that an order lacks, and a dash for an unknown amount", () => {
  // The type removes the shipping row, and "SO" in the invoice number removes the payment fee.
  const paid = { type: "account_item", invoiceToko: "SO-1" };
  expect(rows(line(paid), true)).toEqual(["Total Harga (1 barang): -", "Total Pembayaran: -"]);
  // Having `order` makes the total come from `total` instead of `buyingTotal`. The goods are taken
  // from `amount`, as a buyer's top-up doesn't sum its products.
  const topup = line({ amount: 50_000, total: 51_000, order: VoucherTopupOrder() });
  expect(rows(topup, true, true)).toEqual([
    "Total Harga (1 barang): Rp50.000",
    "Payment Fee: -",
    "Total Pembayaran: Rp51.000",
  ]);
});

// A snatch without a markup brings no bonus, while an auction keeps its row with a dash. Only the
// snatch amount carries a plus sign.
test.each([
  [{ isSnatch: 1, markupSeller: 9_000 }, ["+Rp9.000"]],
  [{ isSnatch: 1 }, []],
  [{ isAuction: true }, ["-"]],
  [{ isSnatch: 1, isAuction: true, markupSeller: 9_000 }, ["+Rp9.000", "Rp9.000"]],
])("a sale with %o has the bonuses %j", (about, bonuses) => {
  expect(markupBonuses(line(about)).map(({ amount }) => amount)).toEqual(bonuses);
});

// A crate fee of 0 gives no row, while an unknown shipping fee gives a dash. The last top-up has a
// total of 6 but no `order`, so its total is null.
test.each([
  ["an order of which only the total is known", { woodPackingFee: 0, buyingTotal: 7 }, false, ["-", "-", "-"], 7],
  [
    "an order with a wooden crate",
    { amount: 1, shippingFee: 2, woodPackingFee: 3, buyingTotal: 7 },
    false,
    ["Rp1", "Rp2", "Rp3", "-"],
    7,
  ],
  ["an order with insurance", { shippingFee: 2, insuranceToko: 4, buyingTotal: 7 }, false, ["-", "Rp2", "Rp4", "-"], 7],
  ["a top-up", { amount: 5, adminTrf: 1, total: 6, order: VoucherTopupOrder() }, true, ["Rp5", "Rp1"], 6],
  ["a top-up without details", { total: 6 }, true, ["-", "-"], null],
])("before the payment, lists the amounts and the total of %s", (_, about, isTopup, values, total) => {
  const summary = paymentSummary(line(about), { isTopup });
  // The rows hold formatted text, but the total is still the plain number.
  expect([summary.rows.map(({ amount }) => amount), summary.total]).toEqual([values, total]);
});
