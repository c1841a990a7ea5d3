import { type RefObject, useEffect, useRef, useState } from "react";
import type { RisingListHandle } from "@/ui/RisingList";

/** Leads to a message in the list, and lets it stand out for a while. */
export function useHighlight(list: RefObject<RisingListHandle | null>) {
  const [highlighted, setHighlighted] = useState<string | number | null>(null);
  useEffect(() => {
    if (highlighted === null) return;
    const timer = setTimeout(() => setHighlighted(null), 3500);
    return () => clearTimeout(timer);
  }, [highlighted]);
  const show = (key: string | number) => {
    list.current?.show(key);
    setHighlighted(key);
  };
  return { highlighted, show };
}

/** Does it once, as soon as there is something to do it with. */
export function useOnce<T>(found: T | undefined, act: (found: T) => void) {
  const isDone = useRef(false);
  useEffect(() => {
    if (isDone.current || found === undefined) return;
    isDone.current = true;
    act(found);
  });
}
