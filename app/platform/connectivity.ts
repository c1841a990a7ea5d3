import type { ConnectionType } from "@capacitor/network";
import { unsubscribe } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

const plugin = () => import("@capacitor/network");

/** Returns the kind of network that the phone is connected to. The network may have no access to the internet. */
export async function connectionKind(): Promise<ConnectionType> {
  if (!simulatedDevice.online) return "none";
  const { Network } = await plugin();
  return (await Network.getStatus()).connectionType;
}

/** Calls the listener when the phone connects to a network, changes it or loses it. */
export function onNetworkChange(listener: () => void): () => void {
  let last = "";
  const stopListening = unsubscribe(
    plugin().then(({ Network }) =>
      Network.addListener("networkStatusChange", ({ connected, connectionType }) => {
        // Android also reports each change of the signal strength.
        const status = `${connectionType} ${connected}`;
        if (status !== last) listener();
        last = status;
      }),
    ),
  );
  simulatedDevice.networkListeners.add(listener);
  return () => {
    stopListening();
    simulatedDevice.networkListeners.delete(listener);
  };
}

/** Whether the address responds, with any status. If it takes more than 5 seconds, the result is "unknown". */
export async function canReachInternet(probeUrl: string): Promise<boolean | "unknown"> {
  if (!simulatedDevice.online) return false;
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
