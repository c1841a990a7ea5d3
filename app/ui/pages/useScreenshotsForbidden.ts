import { useLayoutEffect } from "react";
import { logError } from "@/core/log";
import { disableScreenshot, enableScreenshot } from "@/platform/screenshots";
import { useIsCovered } from "./useIsCovered";

/**
 * Blocks screenshots on Android while this page is open and no other page covers it. iOS only hides the app in the list
 * of recent apps.
 */
export function useScreenshotsForbidden() {
  const isCovered = useIsCovered();
  // a layout effect, so that it runs before the page is first painted
  useLayoutEffect(() => {
    if (isCovered) return;
    disableScreenshot().catch((error) => logError("disableScreenshot", error));
    return () => void enableScreenshot().catch((error) => logError("enableScreenshot", error));
  }, [isCovered]);
}
