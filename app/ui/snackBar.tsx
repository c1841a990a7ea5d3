import { useLayoutEffect, useState, useSyncExternalStore } from "react";

export type VLSnackBarType = "defaultSnackbar" | "success" | "error";
interface SnackBar {
  readonly message: string;
  readonly kind: VLSnackBarType;
  readonly action?: { label: string; onPress: () => void };
}

const shownFor = 4000;
let shown: SnackBar | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

/**
 * A short result at the foot of the screen, above pages and sheets. A new one replaces the one on show. Where the server
 * gave no words, nothing shows.
 */
export function showSnackBar(
  message: string,
  { kind = "defaultSnackbar", action }: { kind?: VLSnackBarType; action?: SnackBar["action"] } = {},
) {
  if (!message) return;
  clearTimeout(timer);
  show({ message, kind, action });
  timer = setTimeout(hide, shownFor);
}
const hide = () => show(null);

function press({ action }: SnackBar) {
  hide();
  action?.onPress();
}

function show(next: SnackBar | null) {
  shown = next;
  for (const listener of [...listeners]) listener();
}

const fills: Record<VLSnackBarType, string> = {
  defaultSnackbar: "bg-[#595959]",
  success: "bg-success",
  error: "bg-danger",
};

/** Stands once, in the app's root. */
export function SnackBarHost() {
  const bar = useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    () => shown,
  );
  const foot = useFootHeight(bar);
  return (
    <div
      role="status"
      style={{ marginBottom: foot }}
      className="pointer-events-none absolute inset-x-16 bottom-[calc(16*var(--u)+var(--safe-bottom)+var(--keyboard))]"
    >
      {bar && (
        <div
          key={bar.message}
          className={`pointer-events-auto flex animate-rise items-center gap-12 rounded-[2px] px-[12px] pt-[7px] pb-[9px] font-medium text-10 text-white ${fills[bar.kind]}`}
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

/** The bar leaves free the buttons at the foot of what lies on top. */
function useFootHeight(bar: SnackBar | null): number {
  const [height, setHeight] = useState(0);
  useLayoutEffect(() => {
    const feet = bar ? [...document.querySelectorAll<HTMLElement>("[data-foot]")] : [];
    const foot = feet.findLast((element) => element.offsetHeight && !element.closest("[inert]"));
    setHeight(foot?.offsetHeight ?? 0);
  }, [bar]);
  return height;
}
