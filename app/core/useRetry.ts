import { useEffect, useEffectEvent } from "react";
import { onReconnect } from "./connection";
import { failureOf, type Loaded } from "./loaded";
import { usePage } from "./page";

/** Tries again what failed to load: when the connection returns, and when the page is seen again. */
export function useRetry(loaded: Loaded<unknown>, retry: () => unknown) {
  const page = usePage();
  const hasFailed = failureOf(loaded) !== null;
  const tryAgain = useEffectEvent(() => {
    if (!page.isCovered) retry();
  });
  useEffect(() => {
    if (!hasFailed) return;
    const stops = [onReconnect(tryAgain), page.onUncover(tryAgain)];
    return () => {
      for (const stop of stops) stop();
    };
  }, [hasFailed, page]);
}
