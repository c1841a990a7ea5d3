import { send } from "./http";

/** What a tester has put into the sandbox server's side doors: configuration, live values, the launching message. */
export async function readFromSandbox(path: string) {
  const { status, text } = await send({ method: "GET", url: `/__sandbox/${path}`, headers: {} });
  return status === 200 && text ? JSON.parse(text) : null;
}

let events: EventSource | undefined;

/** The page keeps one connection for all its listeners, since a browser opens only a few to one host. */
export function onSandboxEvent(
  /** "open" comes when the connection stands, also after a break. Events from before that are lost. */
  name: "push" | "live" | "open",
  listener: (event: MessageEvent<string>) => void,
): () => void {
  events ??= new EventSource("/__sandbox/events");
  events.addEventListener(name, listener);
  return () => events?.removeEventListener(name, listener);
}
