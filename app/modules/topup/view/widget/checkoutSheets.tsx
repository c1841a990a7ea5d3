import { useState } from "react";
import { usePage } from "@/core/page";
import { Button } from "@/ui/Button";
import { showMessageSheet } from "@/ui/showMessageSheet";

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
