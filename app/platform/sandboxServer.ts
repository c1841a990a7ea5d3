import { send } from "./http";

/**
 * Reads what the sandbox server provides in place of device services: remote switches, live values, addresses on the
 * map, and the push message that has started the app.
 */
export async function readFromSandbox(path: string) {
  const { status, text } = await send({ method: "GET", url: `/__sandbox/${path}`, headers: {} });
  return status === 200 && text ? JSON.parse(text) : null;
}

let events: EventSource | undefined;

/**
 * Listens to the sandbox server. All listeners share one connection, because browsers limit the connections to a host.
 */
export function onSandboxEvent(
  /** "open" is sent when the connection is established, also after an interruption, during which events are lost. */
  name: "push" | "live" | "open",
  listener: (event: MessageEvent<string>) => void,
): () => void {
  events ??= new EventSource("/__sandbox/events");
  events.addEventListener(name, listener);
  return () => events?.removeEventListener(name, listener);
}
