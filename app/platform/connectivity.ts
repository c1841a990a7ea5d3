import type { ConnectionType } from "@capacitor/network";
import { unsubscribe } from "./runtime";
import { steering } from "./steering";

const plugin = () => import("@capacitor/network");

/** The network that the phone is attached to, with or without internet behind it. */
export async function connectionKind(): Promise<ConnectionType> {
  if (!steering.online) return "none";
  const { Network } = await plugin();
  return (await Network.getStatus()).connectionType;
}

/** Tells whenever the phone gets, changes or loses its network. */
export function onNetworkChange(listener: () => void): () => void {
  let last = "";
  const stopListening = unsubscribe(
    plugin().then(({ Network }) =>
      Network.addListener("networkStatusChange", ({ connected, connectionType }) => {
        // Android reports every change of the signal's strength, too.
        const status = `${connectionType} ${connected}`;
        if (status !== last) listener();
        last = status;
      }),
    ),
  );
  steering.networkListeners.add(listener);
  return () => {
    stopListening();
    steering.networkListeners.delete(listener);
  };
}

/** Asks a public address for nothing but an answer, whatever it may be. Nobody knows when it takes too long. */
export async function canReachInternet(probeUrl: string): Promise<boolean | "unknown"> {
  if (!steering.online) return false;
  const silence = new AbortController();
  const timer = setTimeout(() => silence.abort(), 5000);
  const request: RequestInit = { method: "HEAD", mode: "no-cors", credentials: "omit", cache: "no-store" };
  try {
    await fetch(probeUrl, { ...request, signal: silence.signal });
    return true;
  } catch {
    return silence.signal.aborted && "unknown";
  } finally {
    clearTimeout(timer);
  }
}
