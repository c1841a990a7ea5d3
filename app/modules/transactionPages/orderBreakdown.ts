import { type Amount, sumOf, times } from "@/core/money";
import { isPickupCourierOrder } from "@/modules/transaction/courierKind";
import { isAccountItem } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import type { PriceRow as Row } from "@/ui/content/PriceBreakdown";
import { formatRupiah } from "@/ui/format/numbers";

/** A row with its amount as text, such as "-Rp10.000" for a deduction. */
type PriceRow = Row<string>;

interface Viewed {
  readonly isPurchase: boolean;
  /** Whether the rows are for the page of a top-up. */
  readonly isTopup?: boolean;
}

/** Returns the rows of the price breakdown: what the order cost its buyer, or what it brings its seller. */
export function breakdownRows(order: TransactionModel, { isPurchase, isTopup = false }: Viewed): readonly PriceRow[] {
  const { qty, fee, shippingFee, shippingFeeToko, insuranceToko, woodPackingFee, adminTrf, invoiceToko } = order;
  const pieces = qty ?? 1;
  const isForwarded = !isPurchase && isPickupCourierOrder(order);
  const goods =
    isTopup && isPurchase
      ? order.amount
      : order.productOrders && sumOf(...order.productOrders.map(({ total }) => total));

  const rows: (PriceRow | false)[] = [
    { label: `Total Harga (${pieces} barang)`, amount: formatRupiah(goods) },
    !isTopup && !isAccountItem(order) && { label: "Biaya Pengiriman", amount: formatRupiah(shippingFeeToko) },
    !isTopup && isForwarded && { label: "Biaya Pengiriman Diteruskan ke Kurir", amount: off(shippingFee) },
    !isTopup && hasInsurance(order) && { label: "Asuransi", amount: formatRupiah(insuranceToko) },
    !isTopup &&
      hasInsurance(order) &&
      isForwarded && { label: "Asuransi Diteruskan ke Kurir", amount: off(insuranceToko) },
    !isTopup && hasCrate(order) && { label: "Packing Kayu", amount: formatRupiah(woodPackingFee) },
    !isTopup && !isPurchase && { label: "Consign Fee", amount: formatRupiah(times(fee, pieces)) },
    isPurchase && !invoiceToko?.includes("SO") && { label: "Payment Fee", amount: formatRupiah(adminTrf) },
  ];
  return rows.filter((row) => row !== false);
}

const off = (amount: Amount) => formatRupiah(times(amount, -1));
/** An order without insurance or a wooden crate has no row for them. */
const hasInsurance = ({ insuranceToko }: TransactionModel) => (insuranceToko ?? 0) > 0;
const hasCrate = ({ woodPackingFee }: TransactionModel) => (woodPackingFee ?? 0) > 0;

/** Extra money for the seller because several buyers wanted the goods. */
export interface MarkupBonus {
  readonly amount: string;
  readonly isInstantAuction: boolean;
}

export function markupBonuses({ markupSeller, isSnatch, isAuction }: TransactionModel): readonly MarkupBonus[] {
  return [
    ...(isSnatch === 1 && markupSeller !== null
      ? [{ amount: `+${formatRupiah(markupSeller)}`, isInstantAuction: false }]
      : []),
    ...(isAuction ? [{ amount: formatRupiah(markupSeller), isInstantAuction: true }] : []),
  ];
}

/** Returns the last row, with the total from the server. The app doesn't add up the rows itself. */
export function breakdownTotal(order: TransactionModel, { isPurchase }: Viewed): PriceRow {
  if (!isPurchase) return { label: "Total Penjualan ", amount: formatRupiah(order.saleTotal) };
  return { label: "Total Pembayaran", amount: formatRupiah(order.order ? order.total : order.buyingTotal) };
}

/** Returns the total of an unpaid order and its parts, for the bar with the button "Lanjut Bayar". */
export function paymentSummary(order: TransactionModel, { isTopup = false } = {}) {
  const { qty, amount, shippingFee, insuranceToko, woodPackingFee, adminTrf, buyingTotal, total } = order;
  const rows: (PriceRow | false)[] = [
    { label: `Total Harga (${qty ?? 1} barang)`, amount: formatRupiah(amount) },
    !isTopup && { label: "Biaya Pengiriman", amount: formatRupiah(shippingFee) },
    !isTopup && hasInsurance(order) && { label: "Asuransi", amount: formatRupiah(insuranceToko) },
    !isTopup && hasCrate(order) && { label: "Packing Kayu", amount: formatRupiah(woodPackingFee) },
    { label: "Payment Fee", amount: formatRupiah(adminTrf) },
  ];
  return {
    rows: rows.filter((row) => row !== false),
    total: isTopup ? order.order && total : buyingTotal,
  };
}
