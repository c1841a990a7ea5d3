import { Capacitor, type PluginListenerHandle } from "@capacitor/core";

/** On a phone, inside the app's shell; otherwise a browser. */
export const isNative = Capacitor.isNativePlatform();
export const isAndroid = Capacitor.getPlatform() === "android";
export const isIos = Capacitor.getPlatform() === "ios";

/** Built for development and tests: the marketplace in memory, a device that a tester steers. */
export const isSandbox = import.meta.env.MODE === "sandbox";

/** Plugins hand out their listeners late; callers want to stop listening at once. */
export function unsubscribe(listener: Promise<PluginListenerHandle>): () => void {
  return () => void listener.then((handle) => handle.remove());
}
