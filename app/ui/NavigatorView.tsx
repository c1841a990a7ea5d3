import { type RefObject, Suspense, useEffect, useRef, useSyncExternalStore } from "react";
import { type Entry, onStackChange, readStack } from "@/core/navigator";
import { PageContext } from "@/core/page";
import { FailureBoundary } from "./FailureBoundary";
import { useSwipeBack } from "./useSwipeBack";

/** Draws the stack in order. Only the entry on top can be used; covered pages keep their state and their place. */
export function NavigatorView() {
  const entries = useSyncExternalStore(onStackChange, readStack);
  return entries.map((entry) => (
    <PageContext key={entry.id} value={entry}>
      <Layer
        entry={entry}
        isFirst={entry === entries[0]}
        isOnTop={entry === entries.at(-1)}
        isCovered={entry.isCovered}
      />
    </PageContext>
  ));
}

interface LayerProps {
  entry: Entry;
  isFirst: boolean;
  isOnTop: boolean;
  isCovered: boolean;
}
function Layer({ entry, isFirst, isOnTop, isCovered }: LayerProps) {
  const layer = useRef<HTMLElement>(null);
  const isPage = entry.kind === "page";
  useReturningFocus(layer, isOnTop);
  useSwipeBack(layer, { page: entry, isOn: isPage && !isFirst });
  const Element = isPage ? "main" : "section";
  const { title, content: Content } = entry.place;
  return (
    <Element
      ref={layer}
      role={isPage ? undefined : "dialog"}
      aria-label={title}
      tabIndex={-1}
      data-route={entry.name}
      inert={!isOnTop}
      className={`absolute inset-0 isolate flex-col ${isCovered ? "hidden has-[+[data-drawn-aside]]:flex" : "flex"} ${isPage ? "animate-slide-in bg-white" : ""}`}
    >
      <FailureBoundary>
        <Suspense>
          <Content />
        </Suspense>
      </FailureBoundary>
    </Element>
  );
}

/** The keyboard's focus enters a new layer, and comes back to where it was when the layer above has gone. */
function useReturningFocus(layer: RefObject<HTMLElement | null>, isOnTop: boolean) {
  const last = useRef<HTMLElement>(null);
  useEffect(() => {
    const element = layer.current;
    if (!isOnTop || !element) return;
    if (!element.contains(document.activeElement))
      (last.current?.isConnected ? last.current : element).focus({ preventScroll: true });
    const remember = ({ target }: FocusEvent) => {
      if (target instanceof HTMLElement) last.current = target;
    };
    element.addEventListener("focusin", remember);
    return () => element.removeEventListener("focusin", remember);
  }, [layer, isOnTop]);
}
