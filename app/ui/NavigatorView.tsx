import {
  type RefObject,
  Suspense,
  useCallback,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { type Entry, onStackChange, readStack } from "@/core/navigator";
import { PageContext } from "@/core/page";
import { FailureBoundary } from "./FailureBoundary";
import { follow, isHidden, type Layer, move, settle, withoutMotion } from "./layers";
import { MembersPage } from "./MembersPage";
import { isMotionUnwanted } from "./motion";
import { focusNear, placeNow, type Used, usedNow, useKeptFocus } from "./useKeptFocus";
import { useOwnTaps } from "./useOwnTaps";
import { useSwipeBack } from "./useSwipeBack";

/**
 * Draws the stack in order. Only the entry on top can be used; covered pages keep their state and their place. Pages and
 * sheets leave as they came.
 */
export function NavigatorView() {
  const stack = useSyncExternalStore(onStackChange, readStack);
  const [layers, changeLayers] = useLayers(stack);
  useOwnTaps();
  useKeptFocus();
  return layers.map((layer, index) => (
    <PageContext key={layer.entry.id} value={layer.entry}>
      <LayerView
        layer={layer}
        isHidden={isHidden(layers, index)}
        isOnTop={layer.entry === stack.at(-1)}
        isFirst={layer.entry === stack[0]}
        onChange={changeLayers}
      />
    </PageContext>
  ));
}

type Change = (change: (layers: readonly Layer[]) => readonly Layer[]) => void;

function useLayers(stack: readonly Entry[]): [readonly Layer[], Change] {
  // at the start there is nothing that a page could slide over
  const [drawn, setDrawn] = useState(() => ({ stack, layers: withoutMotion(follow([], stack, 0)) }));
  const change = useCallback<Change>((to) => setDrawn(({ stack, layers }) => ({ stack, layers: to(layers) })), []);
  if (drawn.stack === stack) return [drawn.layers, change];
  const moving = follow(drawn.layers, stack, Number(document.timeline.currentTime));
  const layers = isMotionUnwanted() ? withoutMotion(moving) : moving;
  setDrawn({ stack, layers });
  return [layers, change];
}

interface LayerProps {
  layer: Layer;
  isHidden: boolean;
  isOnTop: boolean;
  isFirst: boolean;
  onChange: Change;
}
function LayerView({ layer: { entry, motion, isBuilt }, isHidden, isOnTop, isFirst, onChange }: LayerProps) {
  const layer = useRef<HTMLElement>(null);
  const isPage = entry.kind === "page";
  const end = () => onChange((layers) => settle(layers, entry));
  useNoEndlessMotion(motion, end);
  useOwnFocus(layer, entry, isOnTop);
  useSwipeBack(layer, {
    page: entry,
    isOn: isPage && !isFirst,
    onPull: () => onChange((layers) => move(layers, entry, "pulled")),
    onReturn: end,
  });
  const { title, isForMembers, content: Content } = entry.place;
  // a page is not drawn again because others come and go
  const content = useMemo(() => <Content />, [Content]);
  const Element = isPage ? "main" : "section";
  return (
    <Element
      ref={layer}
      role={isPage ? undefined : "dialog"}
      aria-label={title}
      tabIndex={-1}
      data-route={entry.name}
      data-motion={motion ?? undefined}
      data-on-top={isOnTop || undefined}
      aria-modal={!isPage || undefined}
      aria-hidden={(isPage && !isOnTop) || undefined}
      // a page is never inert: the browser would go through all that it holds whenever a sheet comes or goes
      inert={!isPage && !isOnTop}
      onAnimationEnd={({ target, currentTarget }) => target === currentTarget && end()}
      className={`absolute inset-0 isolate flex flex-col ${isHidden ? "out-of-sight" : ""} ${isPage ? "bg-white" : ""}`}
    >
      <FailureBoundary>
        <Suspense>{isBuilt && (isForMembers ? <MembersPage>{content}</MembersPage> : content)}</Suspense>
      </FailureBoundary>
    </Element>
  );
}

const longestMotion = 1000;

/** What moves takes no taps. An animation that begins as the app goes into the background may never run, nor end. */
function useNoEndlessMotion(motion: Layer["motion"], onEnd: () => void) {
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (motion !== "in" && motion !== "out") return;
    const timer = setTimeout(end, longestMotion);
    return () => clearTimeout(timer);
  }, [motion]);
}

/** Where a form stands that has gone on beneath the layer above. */
const nextStep = "[data-step][tabindex]:not([inert])";

/**
 * The keyboard's focus enters a new layer, stays there, and comes back to where it was when the layer above has gone, also
 * if something else stands there now.
 */
function useOwnFocus(layer: RefObject<HTMLElement | null>, entry: Entry, isOnTop: boolean) {
  const last = useRef<Used>(null);
  useEffect(() => {
    const element = layer.current;
    if (!isOnTop || !element) return;
    if (!element.contains(document.activeElement)) {
      const used = last.current;
      const step = used?.element.isConnected === false ? element.querySelector(nextStep) : null;
      const place = step ?? (used && placeNow(used));
      // another main tab may show now
      const isInSight = place && !place.closest(".out-of-sight");
      // what was tapped gets no ring because somebody has typed elsewhere since
      focusNear(isInSight ? place : element, used?.focusVisible);
    }
    const follow = ({ target }: FocusEvent) => {
      if (!(target instanceof HTMLElement)) return;
      if (element.contains(target)) last.current = usedNow(target);
      else if (entry.isOnTop && target.closest("[data-route]")) element.focus({ preventScroll: true });
    };
    document.addEventListener("focusin", follow);
    return () => document.removeEventListener("focusin", follow);
  }, [layer, entry, isOnTop]);
}
