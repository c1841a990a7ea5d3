import { registerPlugin } from "@capacitor/core";
import { type PickedFile, removeFromCache, saveToCache } from "./files";
import { type FormParts, writeForm } from "./multipart";
import { isNative } from "./runtime";
import { steering } from "./steering";

export type HttpRequest = {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormParts;
  signal?: AbortSignal;
  timeoutMs?: number;
  /** Only where anybody may see the headers: a redirect can lead to any host. */
  followsRedirects?: boolean;
};

export type HttpAnswer = {
  status: number;
  /** Names are in lower case. */
  headers: Record<string, string>;
  text: string;
};

/** No answer came. Whether the request reached the server is unknown. */
export class NetworkError extends Error {
  override name = "NetworkError";
}

/** The app's one road to the network. Every status is an answer; only silence is an error. */
export async function send({ body, headers, ...request }: HttpRequest): Promise<HttpAnswer> {
  if (request.signal?.aborted) throw givenUp();
  const go = isNative ? sendFromPhone : sendFromBrowser;
  if (body === undefined) return go({ ...request, headers, body: [] });
  if (typeof body === "string") return go({ ...request, headers: { ...formType, ...headers }, body: [body] });
  const boundary = newName();
  const type = { "Content-Type": `multipart/form-data; boundary=${boundary}` };
  // a large file takes its time
  return go({ timeoutMs: 600_000, ...request, headers: { ...headers, ...type }, body: writeForm(body, boundary) });
}

const newName = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`;

/** A text is a form unless its sender says otherwise. */
const formType = { "Content-Type": "application/x-www-form-urlencoded; charset=utf-8" };
const patience = 30_000;

type Message = Omit<HttpRequest, "body"> & { body: (string | PickedFile)[] };

async function sendFromBrowser({ url, method, headers, signal, ...message }: Message): Promise<HttpAnswer> {
  const body = await Promise.all(message.body.map((piece) => (typeof piece === "string" ? piece : piece.blob())));
  if (signal?.aborted) throw givenUp();
  const end = new AbortController();
  for (const reason of [signal, AbortSignal.timeout(message.timeoutMs ?? patience)]) {
    reason?.addEventListener("abort", () => end.abort());
  }
  const exchange = async () => {
    if (!steering.online) throw new Error("Offline");
    const answer = await fetch(url, {
      method,
      headers,
      body: body.length ? new Blob(body) : undefined,
      credentials: "omit",
      // they would keep an empty list for good that the server says by 410
      cache: "no-store",
      redirect: message.followsRedirects ? "follow" : "manual",
      signal: end.signal,
    });
    // browsers tell of a redirect only that it was one
    const status = answer.type === "opaqueredirect" ? 302 : answer.status;
    return { status, headers: Object.fromEntries(answer.headers), text: await answer.text() };
  };
  return answerOf(exchange(), signal);
}

/**
 * Our own plugin, in tools/native/velunda-http. No server has to admit the app's origin to a phone, and the user agent is
 * the app's own. Capacitor's plugin for this takes files through the page's memory only, opens a new connection for each
 * request that follows no redirects (iOS), and may place an order twice when the connection breaks (Android).
 */
const phone = registerPlugin<{
  send(request: {
    method: string;
    url: string;
    headers: Record<string, string>;
    body?: ({ text: string } | { file: string })[];
    /** How long it may be silent. */
    timeout: number;
    followRedirects: boolean;
  }): Promise<HttpAnswer>;
}>("VelundaHttp");

async function sendFromPhone({ method, url, headers, signal, ...message }: Message): Promise<HttpAnswer> {
  const madeFiles: string[] = [];
  const body = [];
  for (const piece of message.body) {
    if (typeof piece === "string") body.push({ text: piece });
    else if (!piece.path.startsWith("blob:")) body.push({ file: piece.path });
    else {
      // the page has made it itself, as a picture that was cut
      const file = await saveToCache(await piece.blob(), `upload-${newName()}`);
      madeFiles.push(file);
      body.push({ file });
    }
  }
  if (signal?.aborted) throw givenUp();
  const exchange = phone.send({
    method,
    url: new URL(url).href,
    headers,
    body: ["GET", "HEAD"].includes(method) ? undefined : body,
    timeout: message.timeoutMs ?? patience,
    followRedirects: message.followsRedirects ?? false,
  });
  const cleared = exchange.finally(() => madeFiles.map(removeFromCache));
  const answer = await answerOf(cleared, signal);
  const named = Object.entries(answer.headers).map(([name, value]) => [name.toLowerCase(), value]);
  // browsers take off the mark that some servers begin their texts with, and JSON knows none
  return { ...answer, headers: Object.fromEntries(named), text: answer.text.replace(/^\uFEFF/, "") };
}

/** Nobody waits for what was given up, though a phone can't take it back. */
function answerOf<T>(exchange: Promise<T>, signal?: AbortSignal): Promise<T> {
  return new Promise((resolve, reject) => {
    signal?.addEventListener("abort", () => reject(givenUp()), { once: true });
    exchange.then(resolve, (cause) => {
      if (signal?.aborted) return;
      reject(new NetworkError("No answer", { cause }));
      for (const listener of listeners) listener();
    });
  });
}

function givenUp() {
  return new DOMException("The request was given up", "AbortError");
}
/** Nobody wanted it any more. */
export const isGivenUp = (reason: unknown) => reason instanceof DOMException && reason.name === "AbortError";

const listeners = new Set<() => void>();

/** Tells whenever a request got no answer. */
export function onNoAnswer(listener: () => void) {
  listeners.add(listener);
}
