import { useEffect, useEffectEvent, useState } from "react";
import { logError } from "@/core/log";
import { onActiveChange } from "@/platform/appState";
import { tellDenied } from "@/services/media";
import { useIsCovered } from "@/ui/pages/useIsCovered";
import { showSnackBar } from "@/ui/popups/snackBar";

interface Opened {
  release(): void;
}

/**
 * Keeps the phone's camera open while the page is visible, and releases it for other apps otherwise. Returns null while
 * the camera is not open. If the user has denied access, or the camera can't be opened, a message says so.
 */
export function useCamera<T extends Opened>(open: () => Promise<T | null>): T | null {
  const isCovered = useIsCovered();
  const isAppActive = useIsAppActive();
  const isNeeded = isAppActive && !isCovered;
  const [opened, setOpened] = useState<T | null>(null);
  const begin = useEffectEvent(open);
  useEffect(() => {
    if (!isNeeded) return;
    let isOver = false;
    const opening = begin()
      .then((device) => device ?? tellMissing())
      .catch(tellDenied)
      .catch((error) => {
        logError("useCamera", error);
        return tellMissing();
      });
    void opening.then((device) => !isOver && setOpened(device));
    return () => {
      isOver = true;
      setOpened(null);
      void opening.then((device) => device?.release());
    };
  }, [isNeeded]);
  return opened;
}

function tellMissing(): null {
  showSnackBar("Kamera tidak bisa dibuka. Tutup aplikasi lain yang memakainya, lalu coba lagi ya.", { kind: "error" });
  return null;
}

function useIsAppActive(): boolean {
  const [isActive, setActive] = useState(true);
  useEffect(() => onActiveChange(setActive), []);
  return isActive;
}
