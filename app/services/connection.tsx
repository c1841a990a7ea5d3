import { delay } from "@/core/clock";
import { announceReconnect } from "@/core/connection";
import type { Opened } from "@/core/navigator";
import { useBack } from "@/core/page";
import { settings } from "@/core/settings";
import { canReachInternet, connectionKind, onNetworkChange } from "@/platform/connectivity";
import { onNoResponse } from "@/platform/http";
import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { footRef } from "@/ui/popups/snackBar";

/**
 * Checks the connection when the network has changed or a request got no response. If the phone is offline, covers the
 * app.
 */
export function watchConnectivity() {
  onNetworkChange(() => {
    shouldRetry = true;
    void look();
  });
  onNoResponse((sentAt) => {
    if (sentAt < retriedUntil) {
      shouldRetry = true;
      retriedUntil = Math.min(retriedUntil, performance.now());
    }
    void look();
  });
  document.addEventListener("visibilitychange", () => {
    retriedUntil = Number.POSITIVE_INFINITY;
    if (shouldRetry) void look();
  });
}

let isLooking = false;
/** Whether everything that failed to load should be requested again, because the connection may have returned. */
let shouldRetry = false;
/**
 * Phones cut the connections of apps in the background, so requests may fail after the return although the phone is
 * online. A failed request is retried if it was sent before this time, which is the time of the first failure after the
 * return. A retry is sent later, so it is not repeated if it fails, too.
 */
let retriedUntil = 0;

async function look() {
  // phones disconnect apps in the background from the network
  if (isLooking || document.hidden) return;
  isLooking = true;
  try {
    if (await isCertainlyOffline()) {
      await coverUntilOnline();
      shouldRetry = true;
    }
  } finally {
    isLooking = false;
  }
  if (shouldRetry) announceReconnect();
  shouldRetry = false;
}

/** True if two checks fail: a phone that changes from Wi-Fi to mobile data is offline only for a moment. */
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

/** Closes the sheet if the phone is connected to any network. The next request without a response may open it again. */
async function retryConnection(close: () => void) {
  if ((await connectionKind()) !== "none") close();
}

function NoInternetSheet({ onRetry }: { onRetry: () => void }) {
  useBack(() => true);
  return (
    // the snack bar about the failed request is shown above this sheet, not over its text
    <div ref={footRef} className="flex min-h-0 flex-col">
      <SheetFrame align="center" footer={<Button label="Coba lagi" onPress={onRetry} />}>
        <AssetImage path="image/no_internet.svg" width={200} height={167} />
        <h2 className="font-bold text-[calc(16*0.85*var(--w))]">Yah, Internetnya Mati</h2>
        <p className="mt-[12px] px-16 text-center text-[calc(13*0.85*var(--w))] text-ink-300 leading-135">
          Cek koneksi Wi-Fi atau kuota internetmu dan coba lagi ya.
        </p>
      </SheetFrame>
    </div>
  );
}
