import { useLayoutEffect, useState, useSyncExternalStore } from "react";
import { onStackChange, readStack } from "@/core/navigator";

export type VLSnackBarType = "defaultSnackbar" | "success" | "error";
interface SnackBar {
  readonly message: string;
  readonly kind: VLSnackBarType;
  readonly action?: { label: string; onPress: () => void };
}

const shownFor = 4000;
/** After this time, the user has read the message: it closes with the next change of the stack of pages. */
const readAfter = 1000;
let shown: SnackBar | null = null;
let forget = () => {};

/**
 * Shows a short message at the bottom of the screen, above pages and sheets. It replaces the current message. It closes
 * after some seconds. After the first second, a change of the stack of pages also closes it, such as a new sheet or
 * another main tab. An empty message shows nothing, since some responses have no text.
 */
export function showSnackBar(
  message: string,
  { kind = "defaultSnackbar", action }: { kind?: VLSnackBarType; action?: SnackBar["action"] } = {},
) {
  if (!message) return;
  forget();
  show({ message, kind, action });
  const since = performance.now();
  const timer = setTimeout(hide, shownFor);
  const stop = onStackChange(() => performance.now() - since > readAfter && hide());
  forget = () => {
    clearTimeout(timer);
    stop();
  };
}
function hide() {
  forget();
  show(null);
}

function press({ action }: SnackBar) {
  hide();
  action?.onPress();
}

const listeners = new Set<() => void>();
function show(next: SnackBar | null) {
  shown = next;
  for (const listener of [...listeners]) listener();
}
function listen(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const fills: Record<VLSnackBarType, string> = {
  defaultSnackbar: "bg-[#595959]",
  success: "bg-success",
  error: "bg-danger",
};

/** Draws the snack bar. It is mounted even without a message: otherwise screen readers would not announce any. */
export function SnackBarHost() {
  const current = useSyncExternalStore(listen, () => shown);
  const [last, setLast] = useState({ bar: current, count: 0 });
  if (current && current !== last.bar) setLast({ bar: current, count: last.count + 1 });
  const bar = current ?? last.bar;
  const foot = useFootHeight(current !== null);
  return (
    <div
      role="status"
      data-motion={current ? "in" : "out"}
      onAnimationEnd={() => !shown && setLast({ ...last, bar: null })}
      style={{ marginBottom: foot }}
      className="pointer-events-none absolute inset-x-16 bottom-[calc(16*var(--u)+var(--safe-bottom)+var(--keyboard))]"
    >
      {bar && (
        <div
          // a new key, so that screen readers also announce the same text again
          key={last.count}
          inert={!current}
          className={`pointer-events-auto lights-up flex items-center gap-12 rounded-[2px] px-[12px] pt-[7px] pb-[9px] font-medium text-10 text-white ${fills[bar.kind]}`}
        >
          <span className="flex-1 break-words">{bar.message}</span>
          {bar.action && (
            <button type="button" onClick={() => press(bar)} className="-my-8 py-8 font-semibold">
              {bar.action.label}
            </button>
          )}
        </div>
      )}
    </div>
  );
}

const feet = new Set<HTMLElement>();
let measure = () => {};

/** Pass this as `ref` to the buttons at the bottom of a page, so that the snack bar doesn't cover them. */
export function footRef(element: HTMLElement | null) {
  if (!element) return;
  feet.add(element);
  measure();
  return () => {
    feet.delete(element);
    measure();
  };
}

/**
 * Returns the height of the buttons at the bottom of the top layer. Measures again when a page or sheet opens or
 * closes, and when such buttons appear or disappear.
 */
function useFootHeight(isNeeded: boolean): number {
  const stack = useSyncExternalStore(onStackChange, readStack);
  const [height, setHeight] = useState(0);
  useLayoutEffect(() => {
    if (!isNeeded || !stack.length) return;
    measure = () => {
      const foot = [...feet].findLast(
        (element) =>
          element.offsetHeight && element.closest("[data-on-top]") && !element.closest("[inert], .out-of-sight"),
      );
      setHeight(foot?.offsetHeight ?? 0);
    };
    measure();
    return () => {
      measure = () => {};
    };
  }, [isNeeded, stack]);
  return height;
}
