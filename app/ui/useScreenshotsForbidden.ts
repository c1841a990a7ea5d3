import { useLayoutEffect } from "react";
import { logError } from "@/core/log";
import { disableScreenshot, enableScreenshot } from "@/platform/screenshots";
import { useIsCovered } from "./useIsCovered";

/** Nobody can capture the app's window while this page is on top, sheets not counted. */
export function useScreenshotsForbidden() {
  const isCovered = useIsCovered();
  // A layout effect runs before the page's first picture is on the screen.
  useLayoutEffect(() => {
    if (isCovered) return;
    disableScreenshot().catch((error) => logError("disableScreenshot", error));
    return () => void enableScreenshot().catch((error) => logError("enableScreenshot", error));
  }, [isCovered]);
}
