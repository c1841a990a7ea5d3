import type { TransactionModel } from "../transaction/transaction.model";

/** Where goods that go back stand, or those that come in their place. */
export type ReturnStep =
  "fined" | "toReturn" | "returning" | "returned" | "toReplace" | "replacing" | "replaced" | "ended";

interface Status {
  readonly step: ReturnStep;
  readonly label: string;
  /** What a buyer reads where his seller reads of the fine. */
  readonly toBuyer?: string;
}

/** By the numbers of the server. */
const statuses: Readonly<Record<number, Status | undefined>> = {
  10: {
    step: "fined",
    label: "Retur Menunggu Pembayaran Denda",
    toBuyer: "Retur Menunggu Seller memberikan alamat",
  },
  11: { step: "toReturn", label: "Retur Menunggu Dikirim", toBuyer: "Retur Input Resi" },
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
};

/** Of a fine, or of the complaint about a certified store. */
export const returnStepOf = (returned: { readonly status: number | null } | null): ReturnStep | null =>
  statuses[returned?.status ?? 0]?.step ?? null;

interface Viewed {
  readonly isPurchase: boolean;
  /** Of the fine: a game's account or item goes back without a courier. */
  readonly type?: string | null;
  /** It is an account that goes back, not an item. */
  readonly hasTradingData?: boolean;
}

/** The same in words. */
export function complaintReturnStatusLabel(
  code: number | null,
  { isPurchase, type, hasTradingData = false }: Viewed,
): string {
  const status = statuses[code ?? 0];
  if (isPurchase && type === "account_item") {
    if (status?.step === "fined") return "Retur Menunggu Konfirmasi Seller";
    if (status?.step === "toReturn") return `Menunggu Retur ${hasTradingData ? "Akun" : "Item"}`;
  }
  return (isPurchase && status?.toBuyer) || (status?.label ?? "Selesai");
}

/** What lets somebody into an account is part of what was bought. */
export const hasTradingData = ({ productOrders }: TransactionModel) => !!productOrders?.[0]?.tradingData.length;
