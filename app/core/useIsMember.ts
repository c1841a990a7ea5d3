import { useCallback, useRef, useSyncExternalStore } from "react";
import { onBlocsDiscarded } from "./blocs";
import { usePage } from "./page";
import { session } from "./session";

/** Whether a member looks at this page. A covered page waits as it is for its own, whose session may end meanwhile. */
export function useIsMember(): boolean {
  const page = usePage();
  const wasMember = useRef(session.isLoggedIn);
  const subscribe = useCallback(
    (redraw: () => void) => {
      const stops = [onBlocsDiscarded(redraw), page.onUncover(redraw)];
      return () => {
        for (const stop of stops) stop();
      };
    },
    [page],
  );
  return useSyncExternalStore(subscribe, () => {
    if (!page.isCovered) wasMember.current = session.isLoggedIn;
    return wasMember.current;
  });
}
