import { useEffect, useEffectEvent } from "react";
import { onReconnect } from "./connection";
import { failureOf, type Loaded } from "./loaded";
import { usePage } from "./page";

/** Tries again what failed to load: when the connection returns, and when the page is seen again, be it opened anew. */
export function useRetry(loaded: Loaded<unknown>, retry: () => unknown) {
  const page = usePage();
  const tryAgain = useEffectEvent(() => {
    if (failureOf(loaded) && !page.isCovered) retry();
  });
  useEffect(() => {
    tryAgain();
    // an uncovered page first draws what has failed while nobody saw it
    const stops = [onReconnect(tryAgain), page.onUncover(() => setTimeout(tryAgain))];
    return () => {
      for (const stop of stops) stop();
    };
  }, [page]);
}
