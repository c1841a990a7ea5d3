import { type RefObject, useEffect, useState } from "react";
import type { InvertedListHandle } from "@/ui/lists/InvertedList";

/** `show` scrolls to a message in the list, and highlights it for a few seconds. */
export function useHighlight(list: RefObject<InvertedListHandle | null>) {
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
