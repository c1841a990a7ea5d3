import { useSyncExternalStore } from "react";
import { Spinner } from "./Button";

/** Everybody who waits holds a text of his own, so that nobody ends another's wait. */
let waiting: readonly { readonly text: string }[] = [];
const listeners = new Set<() => void>();

function change(next: typeof waiting) {
  waiting = next;
  for (const listener of [...listeners]) listener();
}

/** Blocks the whole app until the returned function is called. */
export function showLoadingOverlay(text = "Loading"): () => void {
  const owner = { text };
  change([...waiting, owner]);
  return () => change(waiting.filter((other) => other !== owner));
}

/** Stands once, in the app's root. */
export function LoadingOverlayHost() {
  const owners = useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    () => waiting,
  );
  const owner = owners.at(-1);
  if (!owner) return null;
  return (
    <div className="absolute inset-0 flex items-center justify-center bg-black/50">
      <div className="flex flex-col items-center gap-12 rounded-8 bg-white px-24 py-20 text-14 text-brand">
        <Spinner label={owner.text} />
        <span className="text-ink">{owner.text}</span>
      </div>
    </div>
  );
}
