import { useSyncExternalStore } from "react";
import { onStackChange } from "@/core/navigator";
import { usePage } from "@/core/page";

/** Returns whether another page covers this page. A camera or a video must stop then. Sheets don't count. */
export function useIsCovered(): boolean {
  const page = usePage();
  return useSyncExternalStore(onStackChange, () => page.isCovered);
}
