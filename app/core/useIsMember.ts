import { useCallback, useRef, useSyncExternalStore } from "react";
import { unsubscribeAll } from "@/platform/runtime";
import { onBlocsDiscarded } from "./blocs";
import { usePage } from "./page";
import { session } from "./session";

/**
 * Whether this page is shown to a member. While the page is covered, the answer doesn't change, even if the session
 * ends: the page waits unchanged for its member.
 */
export function useIsMember(): boolean {
  const page = usePage();
  const wasMember = useRef(session.isLoggedIn);
  const subscribe = useCallback(
    (redraw: () => void) => unsubscribeAll(onBlocsDiscarded(redraw), page.onUncover(redraw)),
    [page],
  );
  return useSyncExternalStore(subscribe, () => {
    if (!page.isCovered) wasMember.current = session.isLoggedIn;
    return wasMember.current;
  });
}
