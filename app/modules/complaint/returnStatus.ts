import type { TransactionModel } from "../transaction/transaction.model";

interface Viewed {
  readonly isPurchase: boolean;
  /** Of the fine: a game's account or item goes back without a courier. */
  readonly type?: string | null;
  /** It is an account that goes back, not an item. */
  readonly hasTradingData?: boolean;
}

/** Where goods that go back stand, or those that come in their place. The server has a number for each step. */
export function complaintReturnStatusLabel(
  status: number | null,
  { isPurchase, type, hasTradingData = false }: Viewed,
): string {
  const isGame = type === "account_item";
  switch (status) {
    case 10:
      if (!isPurchase) return "Retur Menunggu Pembayaran Denda";
      return isGame ? "Retur Menunggu Konfirmasi Seller" : "Retur Menunggu Seller memberikan alamat";
    case 11:
      if (!isPurchase) return "Retur Menunggu Dikirim";
      return isGame ? `Menunggu Retur ${hasTradingData ? "Akun" : "Item"}` : "Retur Input Resi";
    default:
      return labels[status ?? 0] ?? "Selesai";
  }
}
const labels: Readonly<Record<number, string | undefined>> = {
  12: "Retur Dalam Pengiriman",
  13: "Retur Pesanan Sampai",
  14: "Retur Pesanan Selesai",
  17: "Menunggu Buyer Mengirim Barang",
  18: "Dalam Pengiriman ke Seller",
  19: "Barang Sampai di Seller",
  20: "Menunggu Konfirmasi Seller",
  21: "Menunggu Seller Mengirim Barang",
  22: "Dalam Pengiriman Menuju Buyer",
  23: "Barang Sampai di Buyer",
};

/** What lets somebody into an account is part of what was bought. */
export const hasTradingData = ({ productOrders }: TransactionModel) => !!productOrders?.[0]?.tradingData.length;
