import { Capacitor, type PluginListenerHandle } from "@capacitor/core";

/** On a phone, inside the app's shell; otherwise a browser. */
export const isNative = Capacitor.isNativePlatform();
export const isAndroid = Capacitor.getPlatform() === "android";
export const isIos = Capacitor.getPlatform() === "ios";

/** Built for development and tests: the marketplace in memory, a device that a tester steers. */
export const isSandbox = import.meta.env.MODE === "sandbox";

/**
 * Loads a plugin and calls it once before anybody else does. Browsers make it with its first call, and a second one for a
 * call that comes meanwhile: what happens to the one, the listeners of the other never hear.
 */
export function madeOnce<T>(load: () => Promise<T>, callFirst: (plugin: T) => Promise<unknown>): () => Promise<T> {
  let made: Promise<T> | undefined;
  const make = async () => {
    const plugin = await load();
    await callFirst(plugin).catch(() => {});
    return plugin;
  };
  return () => (made ??= make());
}

/** Plugins hand out their listeners late; callers want to stop listening at once. */
export function unsubscribe(listener: Promise<PluginListenerHandle>): () => void {
  return () => void listener.then((handle) => handle.remove());
}
