import { type RefObject, Suspense, useEffect, useRef, useState, useSyncExternalStore } from "react";
import { type Entry, onStackChange, readStack } from "@/core/navigator";
import { PageContext } from "@/core/page";
import { FailureBoundary } from "./FailureBoundary";
import { useSwipeBack } from "./useSwipeBack";

/** Draws the stack in order. Only the entry on top can be used; covered pages keep their state and their place. */
export function NavigatorView() {
  const entries = useSyncExternalStore(onStackChange, readStack);
  // at the start there is nothing that a page could slide over
  const [idsAtStart] = useState(() => entries.map(({ id }) => id));
  return entries.map((entry) => (
    <PageContext key={entry.id} value={entry}>
      <Layer
        entry={entry}
        isFirst={entry === entries[0]}
        isOnTop={entry === entries.at(-1)}
        isCovered={entry.isCovered}
        slidesIn={!idsAtStart.includes(entry.id)}
      />
    </PageContext>
  ));
}

interface LayerProps {
  entry: Entry;
  isFirst: boolean;
  isOnTop: boolean;
  isCovered: boolean;
  slidesIn: boolean;
}
function Layer({ entry, isFirst, isOnTop, isCovered, slidesIn }: LayerProps) {
  const layer = useRef<HTMLElement>(null);
  const isPage = entry.kind === "page";
  useReturningFocus(layer, isOnTop);
  useOwnTaps(layer, entry);
  useSwipeBack(layer, { page: entry, isOn: isPage && !isFirst });
  // a page that a link has opened lies above others, which are built when one comes back to them
  const [wasShown, setWasShown] = useState(!isCovered);
  if (!isCovered && !wasShown) setWasShown(true);
  const Element = isPage ? "main" : "section";
  const look = isPage ? `bg-white ${slidesIn ? "animate-slide-in" : ""}` : "";
  const { title, content: Content } = entry.place;
  return (
    <Element
      ref={layer}
      role={isPage ? undefined : "dialog"}
      aria-label={title}
      tabIndex={-1}
      data-route={entry.name}
      inert={!isOnTop}
      className={`absolute inset-0 isolate flex-col ${isCovered ? "hidden has-[+[data-drawn-aside]]:flex" : "flex"} ${look}`}
    >
      <FailureBoundary>
        <Suspense>{wasShown && <Content />}</Suspense>
      </FailureBoundary>
    </Element>
  );
}

let lastTapped: number | undefined;

/** The second tap of a double one belongs to the layer of the first, not to what that has opened or uncovered. */
function useOwnTaps(layer: RefObject<HTMLElement | null>, { id }: Entry) {
  useEffect(() => {
    const element = layer.current;
    const check = (event: MouseEvent) => {
      if (event.detail < 2 || lastTapped === id) lastTapped = id;
      else {
        event.preventDefault();
        event.stopPropagation();
      }
    };
    element?.addEventListener("click", check, true);
    return () => element?.removeEventListener("click", check, true);
  }, [layer, id]);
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
