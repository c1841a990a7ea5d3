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
import { useIgnoreStrayTaps } from "../gestures/useIgnoreStrayTaps";
import { useSteadyTaps } from "../gestures/useSteadyTaps";
import { useSwipeBack } from "../gestures/useSwipeBack";
import { isMotionUnwanted } from "../motion";
import { FailureBoundary } from "./FailureBoundary";
import { follow, isHidden, type Layer, move, settle, withoutMotion } from "./layers";
import { MembersPage } from "./MembersPage";
import { focusNear, placeNow, type Used, usedNow, useKeptFocus } from "./useKeptFocus";

/**
 * Draws the open pages and sheets in order. Only the top layer can be used. Covered pages stay mounted, and keep their
 * state and scroll position. `layers.ts` decides which pages and sheets are visible, and how they move.
 */
export function NavigatorView() {
  const stack = useSyncExternalStore(onStackChange, readStack);
  const [layers, changeLayers] = useLayers(stack);
  useIgnoreStrayTaps();
  useSteadyTaps();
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
  // no animation when the app starts: there is no old page that the first page could slide over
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
  // memoised, so that the page doesn't render again when other layers open or close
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
      // a covered page is not `inert`: the browser would go through all its elements whenever a sheet opens or closes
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

/**
 * Ends a motion after one second, since a moving layer takes no taps. The animation itself may never run or end if it
 * begins while the app goes into the background.
 */
function useNoEndlessMotion(motion: Layer["motion"], onEnd: () => void) {
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (motion !== "in" && motion !== "out") return;
    const timer = setTimeout(end, longestMotion);
    return () => clearTimeout(timer);
  }, [motion]);
}

/** The current step of a form. The form may have gone to its next step while another layer was above it. */
const nextStep = "[data-step][tabindex]:not([inert])";

/**
 * Moves the focus into a new layer, and keeps it there. When the layer above closes, the focus returns to the element
 * that had it before, or to the element that has replaced it.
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
      // the element may be on a main tab that is hidden now
      const isInSight = place && !place.closest(".out-of-sight");
      // an element that was tapped gets no focus ring, even if the user has typed elsewhere since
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
