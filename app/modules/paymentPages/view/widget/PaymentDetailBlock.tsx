/*
 * Draws a button with the total of a loaded invoice, and builds the price breakdown for a sheet
 * when it is tapped. The kind of invoice decides which rows there are. Their sum is then compared
 * with the invoice's own total, and a negative row is added if the sum is higher, so that the list
 * agrees with the amount to pay.
 */
import { sumOf, times } from "@/core/money";
import { type Invoice, isFine, isTopup } from "@/modules/payment/openPaymentPage";
import { PriceBreakdown, type PriceRow } from "@/ui/content/PriceBreakdown";
import { formatRupiah } from "@/ui/format/numbers";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { showNoticeSheet } from "@/ui/popups/showMessageSheet";
import type { PaymentDetailModel } from "../../paymentDetail.model";
import { PaymentFeeInfo } from "./PaymentFeeInfo";

interface PaymentDetailBlockProps {
  detail: PaymentDetailModel;
  invoice: Invoice;
}

/** Shows the amount to pay. A tap opens the price breakdown. */
export function PaymentDetailBlock({ detail, invoice }: PaymentDetailBlockProps) {
  const { total } = detail;
  const explain = () =>
    showNoticeSheet({
      body: (
        <PriceBreakdown
          rows={withReduction(rowsOf(detail, invoice), detail, invoice)}
          total={{ label: "Total Pembayaran", amount: total }}
        />
      ),
    });
  return (
    <button
      type="button"
      onClick={explain}
      className="relative flex w-full items-center justify-between overflow-hidden rounded-8 px-12 py-8 text-left text-white active:opacity-70"
    >
      <AssetImage path="image/backdrop-payment.svg" className="absolute inset-0 size-full object-cover!" />
      <span className="relative flex flex-col gap-4 text-12">
        Total Pembayaran
        <strong className="font-semibold text-16">{formatRupiah(total)}</strong>
      </span>
      <span className="relative font-semibold text-12">Detail</span>
    </button>
  );
}

/** Adds a row if the prices add up to more than the total. The difference is the wallet's part, or a discount. */
function withReduction(
  rows: readonly PriceRow[],
  { total }: PaymentDetailModel,
  { usesWallet }: Invoice,
): readonly PriceRow[] {
  const price = sumOf(...rows.map(({ amount }) => amount));
  // If the sum or the total is null, no difference can be worked out, and the rows stay as they
  // are. They also stay if the sum is below the total: no row explains that case.
  if (price === null || total === null || price <= total) return rows;
  // The amount is negative. With rows of 100,000 and 2,000 and a total of 90,000, it is 90,000 -
  // 102,000 = -12,000.
  return [...rows, { label: usesWallet ? "Saldo Velunda" : "Potongan", amount: total - price }];
}

function rowsOf(detail: PaymentDetailModel, invoice: Invoice): readonly PriceRow[] {
  const { admintrf: fee, total } = detail;
  const feeRow: PriceRow = { label: "Fee Pembayaran", amount: fee, info: <PaymentFeeInfo />, color: "success-dark" };
  // This test comes before the one for a fine, so it wins if both are true.
  if (invoice.isFromQueue) return [{ label: "Harga Tikung", amount: detail.amountSnatch }, feeRow];
  // The fine's own amount is worked out backwards from the total: 52,000 with a fee of 2,000 gives
  // 50,000. The two rows then add up to the total.
  if (isFine(invoice)) return [{ label: "Nominal Denda", amount: sumOf(total, times(fee, -1)) }, feeRow];

  const count = isTopup(invoice) ? 1 : (detail.countProduct ?? 1);
  const price = { label: `Harga Produk (${count} Barang)`, amount: detail.amount };
  if (isTopup(invoice)) return [price, feeRow];
  const delivery = [
    { label: "Biaya Pengiriman", amount: detail.shippingFee },
    { label: "Biaya Asuransi", amount: detail.insurance },
    { label: "Packing Kayu", amount: detail.woodPackingFee },
  ];
  // Only an amount of exactly 0 is left out. A null amount keeps its row, so an unknown cost isn't
  // hidden.
  return [price, ...delivery.filter(({ amount }) => amount !== 0), feeRow];
}
