/**
 * Remote switches, push messages and the realtime database, which reach a phone from outside the API. When the app runs
 * against the sandbox, it gets them from here.
 */
export class DeviceFeed {
  config = defaultConfig();
  #launchPush: unknown = null;
  #live: unknown = null;
  #listeners = new Set<Listener>();
  #unheardPushes: unknown[] = [];

  /** Restores the first values. The app stays connected. */
  reset() {
    this.config = defaultConfig();
    this.#launchPush = null;
    this.#live = null;
    this.#unheardPushes = [];
    this.#tell("live", { path: "", value: null });
  }

  setConfig(values: object) {
    const texts = Object.entries(values).map(([key, value]) => [
      key,
      typeof value === "string" ? value : JSON.stringify(value),
    ]);
    this.config = { ...this.config, ...Object.fromEntries(texts) };
  }

  /**
   * Sends a push message. The marketplace sends its payload as JSON text in `data.data`. Callers may also pass the
   * payload as an object, with or without the inner `data`.
   */
  push({ data, ...rest }: { when?: unknown; title?: string; body?: string; data?: unknown }) {
    const payload = child(data, "data") ?? data;
    const message = { ...rest, data: { data: typeof payload === "string" ? payload : JSON.stringify(payload) } };
    if (rest.when === "launch") this.#launchPush = message;
    else if (this.#listeners.size) this.#tell("push", message);
    else this.#unheardPushes.push(message); // The app doesn't listen yet, and gets the message when it does.
  }

  /** Returns the push message that opened the app, but only once. */
  takeLaunchPush(): unknown {
    const message = this.#launchPush;
    this.#launchPush = null;
    return message;
  }

  /** Sets a live value, and makes all connected clients reload the values that they watch. */
  setLive(path: string, value: unknown) {
    this.#live = put(this.#live, keysOf(path), value);
    this.#tell("live", { path: keysOf(path).join("/"), value });
  }

  getLive(path: string): unknown {
    return keysOf(path).reduce(child, this.#live) ?? null;
  }

  /** Calls the listener with each event, until the returned function is called. */
  listen(listener: Listener): () => void {
    this.#listeners.add(listener);
    for (const message of this.#unheardPushes.splice(0)) listener("push", message);
    return () => void this.#listeners.delete(listener);
  }

  #tell(event: DeviceEvent, data: unknown) {
    for (const listener of this.#listeners) listener(event, data);
  }
}

type DeviceEvent = "push" | "live";
type Listener = (event: DeviceEvent, data: unknown) => void;

/** The remote switches of a normal day: a banner, but no alert, no maintenance and no update. */
function defaultConfig(): Record<string, string> {
  const values = {
    consign_discount: { show: true, url: "/promo/Titip%20jual%20tanpa%20fee%20minggu%20ini.svg" },
    giveaway: { show: false },
    alert_transaction: { show: false, description: "" },
    check_version: {
      app_version: "1.0.0",
      build_number: 0,
      maintenance: false,
      force_update: false,
      android_app_id: "com.velunda.app",
      ios_app_id: "com.velunda.app",
      android: { build_number: 0 },
      ios: { build_number: 0 },
    },
  };
  return Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)]));
}

function keysOf(path: string): string[] {
  return path.split("/").filter(Boolean);
}

function child(value: unknown, key: string): unknown {
  return typeof value === "object" && value !== null && Object.hasOwn(value, key) ? Reflect.get(value, key) : null;
}

/** Returns a copy of the tree with the value at these keys. Null removes the keys, as in the real database. */
function put(tree: unknown, [key, ...below]: string[], value: unknown): unknown {
  if (key === undefined) return value;
  const branches = new Map(Object.entries(typeof tree === "object" && tree !== null ? tree : {}));
  branches.set(key, put(branches.get(key), below, value));
  const kept = [...branches].filter(([, branch]) => branch !== null && branch !== undefined);
  return kept.length ? Object.fromEntries(kept) : null;
}
