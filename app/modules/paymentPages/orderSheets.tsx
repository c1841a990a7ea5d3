import { goToNamedRoute, type Opened } from "@/core/navigator";
import type { PaymentModel } from "@/modules/payment/payment.model";
import { openPurchases } from "@/modules/transaction/openOrderLists";
import { ButtonPair } from "@/ui/buttons/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";

/** Warns that a new order will cancel an unpaid one. Resolves with true if the buyer wants to continue. */
export async function showUnpaidTransactionDialog(method: PaymentModel, amount: number): Promise<boolean> {
  const sheet: Opened<unknown> = showMessageSheet({
    title: "Lanjutkan Pembayaran",
    message: `Ada transaksi ${method.name} Kamu yang belum dibayar sebesar ${formatRupiah(amount)}. Transaksi tersebut akan dibatalkan jika melanjutkan pembayaran ini`,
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

/** Opens the list of purchases, and says that an order with an unknown outcome may be there. */
export function showUnknownOrder(): Opened<unknown> {
  openPurchases();
  return showMessageSheet({
    title: "Cek Dulu Pesananmu",
    message:
      "Koneksi terputus, tapi pesananmu mungkin sudah masuk. Cek daftar pembelianmu dulu sebelum memesan lagi ya.",
  });
}

/** Like `showUnknownOrder`, for the payment of a fine: opens the list of complaints. */
export function showUnknownFine(): Opened<unknown> {
  goToNamedRoute("center-complaint");
  return showMessageSheet({
    title: "Cek Dulu Dendamu",
    message:
      "Koneksi terputus, tapi pembayaran dendamu mungkin sudah dibuat. Cek komplainmu dulu sebelum membayar lagi ya.",
  });
}
