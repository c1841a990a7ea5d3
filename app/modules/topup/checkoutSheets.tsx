import { useState } from "react";
import { usePage } from "@/core/page";
import { Button } from "@/ui/buttons/Button";
import { openNextPage } from "@/ui/pages/openNextPage";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";

const unexplained = "Terjadi kesalahan, silahkan coba lagi";

/** Shows why the server refused. The button calls `retry`, if there is one, and otherwise only closes the sheet. */
export function showErrorSheetWithRetry(message: string | null, retry?: () => void) {
  showMessageSheet({
    title: "Failed",
    message: message ?? unexplained,
    fullHeight: true,
    buttonText: retry ? "Muat Ulang" : "Tutup",
    onButtonPress: retry,
  });
}

/**
 * Shows the message about a product that has changed. The only button reloads the products and leads back to the
 * choice.
 */
export function showErrorSheet(message: string | null, way: WayBack) {
  showMessageSheet({
    title: "Terjadi Kesalahan",
    message: message ?? unexplained,
    dismissible: false,
    draggable: false,
    footer: <ReloadButton {...way} />,
  });
}

interface WayBack {
  reload: () => Promise<unknown>;
  leadBack: () => void;
}

function ReloadButton({ reload, leadBack }: WayBack) {
  const page = usePage();
  const [isReloading, setReloading] = useState(false);
  const press = async () => {
    setReloading(true);
    await reload();
    openNextPage(
      page,
      () => {
        leadBack();
        page.close();
      },
      "Harga terbaru sudah dimuat.",
    );
  };
  return <Button label="Muat Ulang" loading={isReloading} onPress={press} />;
}
