import { useEffect, useRef } from "react";
import type { Opened } from "@/core/navigator";

/** For sheets that mean nothing without what has opened them: they close when that goes. */
export function useOwnSheet(): <T>(opened: Opened<T>) => Opened<T> {
  const last = useRef<{ close: () => void }>(null);
  useEffect(() => () => last.current?.close(), []);
  return (opened) => {
    last.current = opened.entry;
    return opened;
  };
}
