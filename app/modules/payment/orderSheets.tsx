import type { Opened } from "@/core/navigator";
import { ButtonPair } from "@/ui/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { showMessageSheet } from "@/ui/showMessageSheet";
import { openPurchases } from "../transaction/openOrderLists";
import type { PaymentModel } from "./payment.model";

/** An unpaid order would go when a new one comes. True when the user goes on all the same. */
export async function showUnpaidTransactionDialog(method: PaymentModel, amount: number): Promise<boolean> {
  const sheet: Opened<unknown> = showMessageSheet({
    title: "Lanjutkan Pembayaran",
    message: `Ada transaksi ${method.name} Kamu yang belum dibayar sebesar ${formatRupiah(amount)}. Transaksi tersebut akan dibatalkan jika melanjutkan pembayaran ini`,
    align: "center",
    dismissible: false,
    draggable: false,
    footer: (
      <ButtonPair
        gap={14}
        left={{ label: "Ganti Pembayaran", onPress: () => sheet.entry.close() }}
        right={{ label: "Lanjutkan", onPress: () => sheet.entry.close(true) }}
      />
    ),
  });
  return (await sheet) === true;
}

/**
 * The order may have been made or not. Only the list of orders can tell, so that is where the user finds himself.
 * The promise ends when he has read it.
 */
export function showUnknownOrder(): Promise<unknown> {
  openPurchases();
  return showMessageSheet({
    title: "Cek Dulu Pesananmu",
    message:
      "Koneksi terputus, tapi pesananmu mungkin sudah masuk. Cek daftar pembelianmu dulu sebelum memesan lagi ya.",
    align: "center",
  });
}
