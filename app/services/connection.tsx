import { delay } from "@/core/clock";
import { announceReconnect } from "@/core/connection";
import type { Opened } from "@/core/navigator";
import { useBack } from "@/core/page";
import { settings } from "@/core/settings";
import { canReachInternet, connectionKind, onNetworkChange } from "@/platform/connectivity";
import { onNoAnswer } from "@/platform/http";
import { AssetImage } from "@/ui/AssetImage";
import { Button } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { footRef } from "@/ui/snackBar";

/** Looks for the internet when the network has changed or a call got no answer, and covers the app while there is none. */
export function watchConnectivity() {
  onNetworkChange(() => {
    mayBeBack = true;
    void look();
  });
  onNoAnswer(look);
  document.addEventListener("visibilitychange", () => {
    if (mayBeBack) void look();
  });
}

let isLooking = false;
/** Whatever failed to load may work now. */
let mayBeBack = false;

async function look() {
  // in the background, phones cut apps off from the network
  if (isLooking || document.hidden) return;
  isLooking = true;
  try {
    if (await isCertainlyOffline()) {
      await coverUntilOnline();
      mayBeBack = true;
    }
  } finally {
    isLooking = false;
  }
  if (mayBeBack) announceReconnect();
  mayBeBack = false;
}

/** On its way from Wi-Fi to mobile data, a phone has neither for a moment. */
async function isCertainlyOffline(): Promise<boolean> {
  if ((await isOnline()) !== false) return false;
  await delay(1000);
  return (await isOnline()) === false;
}

async function coverUntilOnline() {
  const sheet = showNoInternetSheet();
  while (sheet.entry.isOpen) {
    await Promise.race([sheet, delay(2000)]);
    if (sheet.entry.isOpen && (await isOnline()) === true) sheet.entry.close();
  }
}

async function isOnline(): Promise<boolean | "unknown"> {
  return (await connectionKind()) !== "none" && canReachInternet(settings.probeUrl);
}

function showNoInternetSheet(): Opened<unknown> {
  return showBottomSheetView((close) => <NoInternetSheet onRetry={() => retryConnection(close)} />, {
    dismissible: false,
    draggable: false,
  });
}

/** A phone that is attached to some network may go on; the next call without an answer decides again. */
async function retryConnection(close: () => void) {
  if ((await connectionKind()) !== "none") close();
}

function NoInternetSheet({ onRetry }: { onRetry: () => void }) {
  useBack(() => true);
  return (
    // what the lost call was about is told above it, not over its words
    <div ref={footRef} className="flex min-h-0 flex-col">
      <SheetFrame align="center" footer={<Button label="Coba lagi" fullWidth onPress={onRetry} />}>
        <AssetImage path="image/no_internet.svg" width={200} height={167} />
        <h2 className="font-bold text-[calc(16*0.85*var(--w))]">Yah, Internetnya Mati</h2>
        <p className="mt-[12px] px-16 text-center text-[calc(13*0.85*var(--w))] text-ink-300 leading-135">
          Cek koneksi Wi-Fi atau kuota internetmu dan coba lagi ya.
        </p>
      </SheetFrame>
    </div>
  );
}
