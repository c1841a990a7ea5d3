import { Capacitor, type PluginListenerHandle } from "@capacitor/core";

/** True in the app on a phone, false in a browser. */
export const isNative = Capacitor.isNativePlatform();
export const isAndroid = Capacitor.getPlatform() === "android";
export const isIos = Capacitor.getPlatform() === "ios";

/** True for `npm start` and the end-to-end tests. They use the sandbox, and testers control the simulated device. */
export const isSandbox = import.meta.env.MODE === "sandbox";

/**
 * Loads a plugin and waits for its first call. In a browser, that call creates the plugin. A second call at the same
 * time would create another instance, and listeners of one instance miss the events of the other.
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

/** Returns a function that removes a listener. Callers need it at once, but plugins add listeners asynchronously. */
export function unsubscribe(listener: Promise<PluginListenerHandle>): () => void {
  return () => void listener.then((handle) => handle.remove());
}

/** Joins several functions that remove listeners into one, for example for the clean-up of an effect. */
export const unsubscribeAll =
  (...stops: readonly (() => void)[]) =>
  () => {
    for (const stop of stops) stop();
  };
