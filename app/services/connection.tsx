import { delay } from "@/core/clock";
import type { Opened } from "@/core/navigator";
import { useBack } from "@/core/page";
import { settings } from "@/core/settings";
import { canReachInternet, connectionKind } from "@/platform/connectivity";
import { AssetImage } from "@/ui/AssetImage";
import { Button } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";

let sheet: Opened<unknown> | null = null;

/** Looks once a second whether there is internet, and covers the app while there is none. */
export async function watchConnectivity(): Promise<never> {
  while (true) {
    await delay(1000);
    if (!document.hidden) onConnectivityChanged(await isOnline());
  }
}

async function isOnline(): Promise<boolean> {
  return (await connectionKind()) !== "none" && canReachInternet(settings.probeUrl);
}

function onConnectivityChanged(online: boolean) {
  if (online) sheet?.entry.close();
  else if (!sheet?.entry.isOpen) sheet = showNoInternetSheet();
}

function showNoInternetSheet(): Opened<unknown> {
  return showBottomSheetView((close) => <NoInternetSheet onRetry={() => retryConnection(close)} />, {
    dismissible: false,
    draggable: false,
  });
}

/** A phone that is attached to some network may go on; the next look decides again. */
async function retryConnection(close: () => void) {
  if ((await connectionKind()) !== "none") close();
}

function NoInternetSheet({ onRetry }: { onRetry: () => void }) {
  useBack(() => true);
  return (
    <SheetFrame align="center" footer={<Button label="Coba lagi" fullWidth onPress={onRetry} />}>
      <AssetImage path="image/no_internet.svg" width={200} />
      <h2 className="font-bold text-[calc(16*0.85*var(--w))]">Yah, Internetnya Mati</h2>
      <p className="mt-[12px] px-16 text-center text-[calc(13*0.85*var(--w))] text-grey leading-135">
        Cek koneksi Wi-Fi atau kuota internetmu dan coba lagi ya.
      </p>
    </SheetFrame>
  );
}
