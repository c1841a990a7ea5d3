import type { TransactionModel } from "@/modules/transaction/transaction.model";

/** The step of a return: first of the goods that go back, then of their replacement. */
type ReturnStep = "fined" | "toReturn" | "returning" | "returned" | "toReplace" | "replacing" | "replaced" | "ended";

interface Status {
  readonly step: ReturnStep;
  readonly label: string;
  /** The buyer's label, if it differs from the seller's. */
  readonly toBuyer?: string;
}

/** The steps and labels for the server's status codes. */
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
  // certified stores have their own codes, none of them for a fine
  17: { step: "toReturn", label: "Menunggu Buyer Mengirim Barang" },
  18: { step: "returning", label: "Dalam Pengiriman ke Seller" },
  19: { step: "returned", label: "Barang Sampai di Seller" },
  20: { step: "returned", label: "Menunggu Konfirmasi Seller" },
  21: { step: "toReplace", label: "Menunggu Seller Mengirim Barang" },
  22: { step: "replacing", label: "Dalam Pengiriman Menuju Buyer" },
  23: { step: "replaced", label: "Barang Sampai di Buyer" },
  24: { step: "ended", label: "Selesai" },
};

/**
 * Returns the step that a return has reached. Pass the fine or, for a certified store, the complaint: each contains the
 * status of the return.
 */
export const returnStepOf = (returned: { readonly status: number | null } | null): ReturnStep | null =>
  statuses[returned?.status ?? 0]?.step ?? null;

interface Viewed {
  readonly isPurchase: boolean;
  /** The type of the fine. With "account_item", a game's account or item goes back without a courier. */
  readonly type?: string | null;
  /** Whether an account goes back, and not an item. */
  readonly hasTradingData?: boolean;
}

/** Returns the label of a status code, as the viewer should read it. */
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

/** Whether the order's first product has login data: then a game's account was bought. */
export const hasTradingData = ({ productOrders }: TransactionModel) => !!productOrders?.[0]?.tradingData.length;
