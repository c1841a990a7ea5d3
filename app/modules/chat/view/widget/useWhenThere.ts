import { useEffect, useRef } from "react";

/** Does it once, as soon as there is something to do it with. */
export function useWhenThere<T>(found: T | undefined, act: (found: T) => void) {
  const isDone = useRef(false);
  useEffect(() => {
    if (isDone.current || found === undefined) return;
    isDone.current = true;
    act(found);
  });
}
