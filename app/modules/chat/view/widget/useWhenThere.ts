import { useEffect, useRef } from "react";

/** Calls `act` once, as soon as `found` is defined. */
export function useWhenThere<T>(found: T | undefined, act: (found: T) => void) {
  const isDone = useRef(false);
  useEffect(() => {
    if (isDone.current || found === undefined) return;
    isDone.current = true;
    act(found);
  });
}
