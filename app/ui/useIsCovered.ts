import { useSyncExternalStore } from "react";
import { onStackChange } from "@/core/navigator";
import { usePage } from "@/core/page";

/** Whether another page lies above this one, for what must not go on unseen: a camera, a video. Sheets don't count. */
export function useIsCovered(): boolean {
  const page = usePage();
  return useSyncExternalStore(onStackChange, () => page.isCovered);
}
