/*
 * Turns an order into labelled rupiah texts for the buyer's or the seller's view. Rows that don't
 * apply are built as `false` and filtered out at the end, so the order of each array is the order
 * on the screen. The totals are read from the order and not added up from the rows. Nothing here
 * keeps state or changes the order.
 */
import { formatRupiah } from "@/ui/format/numbers";
import { isPickupCourierOrder } from "./courierKind";
import { isAccountItem } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";

export interface BreakdownRow {
  readonly label: string;
  /** As it is shown: "Rp10.000", or "-Rp10.000" for what goes off. */
  readonly value: string;
}

interface Viewed {
  readonly isPurchase: boolean;
  /** It is a top-up's own page. */
  readonly isTopup?: boolean;
}

/** What an order cost its buyer, or brings its seller, piece by piece. */
export function breakdownRows(
  order: TransactionModel,
  { isPurchase, isTopup = false }: Viewed,
): readonly BreakdownRow[] {
  const { qty, fee, shippingFee, shippingFeeToko, insuranceToko, woodPackingFee, adminTrf, invoiceToko } = order;
  const pieces = qty ?? 1;
  // Only a seller sees what is passed on to the courier. Insurance then appears twice with the
  // same amount, once added and once taken off, so it cancels out. Shipping uses two different
  // fields, so its two rows may differ.
  const isForwarded = !isPurchase && isPickupCourierOrder(order);
  const hasInsurance = (insuranceToko ?? 0) > 0;
  // Lines without a total count as 0: totals of 10000, null and 5000 give 15000.
  const goods =
    isTopup && isPurchase
      ? order.amount
      : (order.productOrders ?? []).reduce((sum, line) => sum + (line.total ?? 0), 0);

  // A missing quantity counts as one piece. The consign fee is charged per piece: 3 pieces at 2000
  // give 6000.
  const rows: (BreakdownRow | false)[] = [
    { label: `Total Harga (${pieces} barang)`, value: formatRupiah(goods) },
    !isTopup && !isAccountItem(order) && { label: "Biaya Pengiriman", value: formatRupiah(shippingFeeToko) },
    !isTopup && isForwarded && { label: "Biaya Pengiriman Diteruskan ke Kurir", value: off(shippingFee) },
    !isTopup && hasInsurance && { label: "Asuransi", value: formatRupiah(insuranceToko) },
    !isTopup && hasInsurance && isForwarded && { label: "Asuransi Diteruskan ke Kurir", value: off(insuranceToko) },
    !isTopup && (woodPackingFee ?? 0) > 0 && { label: "Packing Kayu", value: formatRupiah(woodPackingFee) },
    !isTopup && !isPurchase && { label: "Consign Fee", value: formatRupiah(pieces * (fee ?? 0)) },
    isPurchase && !invoiceToko?.includes("SO") && { label: "Payment Fee", value: feeText(adminTrf) },
  ];
  return rows.filter((row) => row !== false);
}

const off = (amount: number | null) => `-${formatRupiah(amount)}`;
/**
 * An unknown fee shows a dash, while a fee of 0 is still formatted as an amount.
 */
const feeText = (fee: number | null) => (fee === null ? "-" : formatRupiah(fee));

/** What a seller gets on top because several wanted the goods. */
export interface MarkupBonus {
  readonly value: string;
  readonly isInstantAuction: boolean;
}

export function markupBonuses({ markupSeller, isSnatch, isAuction }: TransactionModel): readonly MarkupBonus[] {
  // The two conditions are independent, so an order can give no bonus, one or both.
  return [
    ...(isSnatch === 1 && markupSeller !== null
      ? [{ value: `+${formatRupiah(markupSeller)}`, isInstantAuction: false }]
      : []),
    ...(isAuction ? [{ value: formatRupiah(markupSeller), isInstantAuction: true }] : []),
  ];
}

/** The sum as the server gives it. */
export function breakdownTotal(order: TransactionModel, { isPurchase }: Viewed): BreakdownRow {
  if (!isPurchase) return { label: "Total Penjualan ", value: formatRupiah(order.saleTotal) };
  // Only top-ups have the field `order`, so its presence decides which total applies, whatever the
  // caller passes as `isTopup`.
  return { label: "Total Pembayaran", value: formatRupiah(order.order ? order.total : order.buyingTotal) };
}

/** What is still to be paid, above "Lanjut Bayar". */
export function paymentSummary(order: TransactionModel, { isTopup = false } = {}) {
  const { countProduct, amount, shippingFee, woodPackingFee, adminTrf, buyingTotal, total } = order;
  // The price comes from `amount` here, not from the product lines as in `breakdownRows`.
  const rows: (BreakdownRow | false)[] = [
    { label: `Total Harga (${countProduct ?? 1} barang)`, value: formatRupiah(amount) },
    !isTopup && { label: "Biaya Pengiriman", value: formatRupiah(shippingFee) },
    !isTopup && woodPackingFee !== 0 && { label: "Packing Kayu", value: formatRupiah(woodPackingFee) },
    { label: "Payment Fee", value: feeText(adminTrf) },
  ];
  return {
    rows: rows.filter((row) => row !== false),
    total: formatRupiah(isTopup ? order.order && total : buyingTotal),
  };
}
