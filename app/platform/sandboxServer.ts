import { send } from "./http";

/**
 * Reads what a tester has set on the sandbox server: remote switches, live values or the push message behind a launch.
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
  /** "open" is sent when the connection has been established, also after an interruption. Earlier events are lost. */
  name: "push" | "live" | "open",
  listener: (event: MessageEvent<string>) => void,
): () => void {
  events ??= new EventSource("/__sandbox/events");
  events.addEventListener(name, listener);
  return () => events?.removeEventListener(name, listener);
}
