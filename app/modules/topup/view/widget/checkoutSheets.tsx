import { useState } from "react";
import { goToNamedRoute, type Opened } from "@/core/navigator";
import { usePage } from "@/core/page";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import type { PaymentModel } from "@/modules/payment/payment.model";
import { Button, ButtonPair } from "@/ui/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { showMessageSheet } from "@/ui/showMessageSheet";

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

/** The order may have been made or not: only the list of orders can tell. */
export function showUnknownOrderSheet() {
  const sheet: Opened<unknown> = showMessageSheet({
    title: "Status Pesanan Belum Diketahui",
    message:
      "Koneksi terputus sebelum ada jawaban, jadi pesananmu mungkin sudah dibuat. Cek dulu di Transaksi sebelum mencoba lagi ya.",
    align: "center",
    footer: (
      <ButtonPair
        left={{ label: "Tutup", onPress: () => sheet.entry.close() }}
        right={{ label: "Lihat Transaksi", onPress: openTransactions }}
      />
    ),
  });
}

function openTransactions() {
  switchTab(tabIndex("transaksi"));
  goToNamedRoute("navigation");
}

const unexplained = "Terjadi kesalahan, silahkan coba lagi";

/** The server refused. With `retry` the button loads again what the user chose from. */
export function showErrorSheetWithRetry(message: string | null, retry?: () => void) {
  showMessageSheet({
    title: "Failed",
    message: message ?? unexplained,
    align: "center",
    fullHeight: true,
    buttonText: retry ? "Muat Ulang" : "Tutup",
    onButtonPress: retry,
  });
}

/** What the user chose has changed meanwhile: there is no way on but to load it again. */
export function showErrorSheet(message: string | null, reload: () => Promise<void>) {
  showMessageSheet({
    title: "Terjadi Kesalahan",
    message: message ?? unexplained,
    align: "center",
    dismissible: false,
    draggable: false,
    footer: <ReloadButton onReload={reload} />,
  });
}

function ReloadButton({ onReload }: { onReload: () => Promise<void> }) {
  const page = usePage();
  const [isReloading, setReloading] = useState(false);
  const reload = async () => {
    setReloading(true);
    await onReload();
    page.close();
  };
  return <Button label="Muat Ulang" fullWidth loading={isReloading} onPress={reload} />;
}
