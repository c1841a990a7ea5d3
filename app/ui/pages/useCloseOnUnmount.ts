import { useEffect, useRef } from "react";
import type { Opened } from "@/core/navigator";

/** Closes a sheet when the component that has opened it is unmounted, for sheets that make no sense alone. */
export function useCloseOnUnmount(): <T>(opened: Opened<T>) => Opened<T> {
  const last = useRef<{ close: () => void }>(null);
  useEffect(() => () => last.current?.close(), []);
  return (opened) => {
    last.current = opened.entry;
    return opened;
  };
}
