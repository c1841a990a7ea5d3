import { useEffect, useEffectEvent } from "react";
import { unsubscribeAll } from "@/platform/runtime";
import { onReconnect } from "./connection";
import { failureOf, type Loaded } from "./loaded";
import { usePage } from "./page";

/** Retries a failed load when the component is mounted, when the page is uncovered, and when the connection returns. */
export function useRetry(loaded: Loaded<unknown>, retry: () => unknown) {
  const page = usePage();
  const tryAgain = useEffectEvent(() => {
    if (failureOf(loaded) && !page.isCovered) retry();
  });
  useEffect(() => {
    tryAgain();
    // waits until the uncovered page is redrawn: only then does it know what has failed while it was covered
    return unsubscribeAll(
      onReconnect(tryAgain),
      page.onUncover(() => setTimeout(tryAgain)),
    );
  }, [page]);
}
