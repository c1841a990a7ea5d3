import { Capacitor, type PluginListenerHandle } from "@capacitor/core";

/** On a phone, inside the app's shell; otherwise a browser. */
export const isNative = Capacitor.isNativePlatform();
export const isAndroid = Capacitor.getPlatform() === "android";
export const isIos = Capacitor.getPlatform() === "ios";

/** Built for development and tests: the marketplace in memory, a device that a tester steers. */
export const isSandbox = import.meta.env.MODE === "sandbox";

/**
 * Loads a plugin and waits for its first call. In a browser that call creates the plugin, and another call meanwhile
 * would create a second one: listeners of the one would miss the events of the other.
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
