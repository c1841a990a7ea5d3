import type { TransactionModel } from "../transaction/transaction.model";

/** Where goods that go back stand, or those that come in their place, by the numbers of the server. */
const steps = {
  10: { step: "fined", label: "Retur Menunggu Pembayaran Denda" },
  11: { step: "toReturn", label: "Retur Menunggu Dikirim" },
  12: { step: "returning", label: "Retur Dalam Pengiriman" },
  13: { step: "returned", label: "Retur Pesanan Sampai" },
  14: { step: "ended", label: "Retur Pesanan Selesai" },
  // certified stores have numbers of their own, and no fine
  17: { step: "toReturn", label: "Menunggu Buyer Mengirim Barang" },
  18: { step: "returning", label: "Dalam Pengiriman ke Seller" },
  19: { step: "returned", label: "Barang Sampai di Seller" },
  20: { step: "returned", label: "Menunggu Konfirmasi Seller" },
  21: { step: "toReplace", label: "Menunggu Seller Mengirim Barang" },
  22: { step: "replacing", label: "Dalam Pengiriman Menuju Buyer" },
  23: { step: "replaced", label: "Barang Sampai di Buyer" },
  24: { step: "ended", label: "Selesai" },
} as const;
export type ReturnStep = (typeof steps)[keyof typeof steps]["step"];

const isKnown = (status: number): status is keyof typeof steps => status in steps;

/** Of a fine, or of the complaint about a certified store. */
export function returnStepOf(returned: { readonly status: number | null } | null): ReturnStep | null {
  const status = returned?.status ?? 0;
  return isKnown(status) ? steps[status].step : null;
}

interface Viewed {
  readonly isPurchase: boolean;
  /** Of the fine: a game's account or item goes back without a courier. */
  readonly type?: string | null;
  /** It is an account that goes back, not an item. */
  readonly hasTradingData?: boolean;
}

/** The same in words. A buyer reads of what he can do, where his seller reads of the fine. */
export function complaintReturnStatusLabel(
  status: number | null,
  { isPurchase, type, hasTradingData = false }: Viewed,
): string {
  const isGame = type === "account_item";
  if (isPurchase && status === 10) {
    return isGame ? "Retur Menunggu Konfirmasi Seller" : "Retur Menunggu Seller memberikan alamat";
  }
  if (isPurchase && status === 11) {
    return isGame ? `Menunggu Retur ${hasTradingData ? "Akun" : "Item"}` : "Retur Input Resi";
  }
  return status !== null && isKnown(status) ? steps[status].label : "Selesai";
}

/** What lets somebody into an account is part of what was bought. */
export const hasTradingData = ({ productOrders }: TransactionModel) => !!productOrders?.[0]?.tradingData.length;
