import { registerPlugin } from "@capacitor/core";
import { type PickedFile, removeFromCache, saveToCache } from "./files";
import { type FormParts, writeForm } from "./multipart";
import { isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export interface HttpRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormParts;
  signal?: AbortSignal;
  timeoutMs?: number;
  /** Only for requests without secret headers: a redirect can lead to any host. */
  followsRedirects?: boolean;
}

export interface HttpResponse {
  status: number;
  /** The names are in lower case. */
  headers: Record<string, string>;
  text: string;
}

/** There was no response. Whether the request has reached the server is unknown. */
export class NetworkError extends Error {
  override name = "NetworkError";
}

/** Sends a request. Every status counts as a response; only a missing response is an error. */
export async function send({ body, headers, ...request }: HttpRequest): Promise<HttpResponse> {
  if (request.signal?.aborted) throw abortError();
  const go = isNative ? sendFromPhone : sendFromBrowser;
  if (body === undefined) return go({ ...request, headers, body: [] });
  if (typeof body === "string") return go({ ...request, headers: { ...formType, ...headers }, body: [body] });
  const boundary = newName();
  const type = { "Content-Type": `multipart/form-data; boundary=${boundary}` };
  // the upload of a large file takes long
  return go({ timeoutMs: 600_000, ...request, headers: { ...headers, ...type }, body: writeForm(body, boundary) });
}

const newName = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`;

/** The default for a body that is a text. */
const formType = { "Content-Type": "application/x-www-form-urlencoded; charset=utf-8" };
const maxWait = 30_000;

type Message = Omit<HttpRequest, "body"> & { body: (string | PickedFile)[] };

async function sendFromBrowser({ url, method, headers, signal, ...message }: Message): Promise<HttpResponse> {
  const body = await Promise.all(message.body.map((piece) => (typeof piece === "string" ? piece : piece.blob())));
  if (signal?.aborted) throw abortError();
  const end = new AbortController();
  for (const reason of [signal, AbortSignal.timeout(message.timeoutMs ?? maxWait)]) {
    reason?.addEventListener("abort", () => end.abort(), { signal: end.signal });
  }
  const exchange = async () => {
    if (!simulatedDevice.online) throw new Error("Offline");
    const response = await fetch(url, {
      method,
      headers,
      body: body.length ? new Blob(body) : undefined,
      credentials: "omit",
      // otherwise, browsers would cache an empty list for good if the server reports it with status 410
      cache: "no-store",
      redirect: message.followsRedirects ? "follow" : "manual",
      signal: end.signal,
    });
    // browsers hide everything about a redirect, even its status
    const status = response.type === "opaqueredirect" ? 302 : response.status;
    return { status, headers: Object.fromEntries(response.headers), text: await response.text() };
  };
  // aborting `end` removes the listeners from `signal`, which may last as long as the session
  const ended = exchange().finally(() => end.abort());
  return responseOf(ended, signal);
}

/**
 * Our own plugin, in tools/native/velunda-http. It sends requests outside the web view, so servers need not allow the
 * app's origin, and the app sets its own user agent. Capacitor's HTTP plugin has three faults: it loads files into the
 * page's memory, it opens a new connection for each request that follows no redirects (iOS), and it may place an order
 * twice when the connection breaks (Android).
 */
const phone = registerPlugin<{
  send(request: {
    method: string;
    url: string;
    headers: Record<string, string>;
    body?: ({ text: string } | { file: string })[];
    /** How long the server may be silent, in milliseconds. */
    timeout: number;
    followRedirects: boolean;
  }): Promise<HttpResponse>;
}>("VelundaHttp");

async function sendFromPhone({ method, url, headers, signal, ...message }: Message): Promise<HttpResponse> {
  const madeFiles: string[] = [];
  const body = [];
  for (const piece of message.body) {
    if (typeof piece === "string") body.push({ text: piece });
    else if (!piece.path.startsWith("blob:")) body.push({ file: piece.path });
    else {
      // the page has created this file itself, for example by cropping a picture
      const file = await saveToCache(await piece.blob(), `upload-${newName()}`);
      madeFiles.push(file);
      body.push({ file });
    }
  }
  if (signal?.aborted) throw abortError();
  const exchange = phone.send({
    method,
    url: new URL(url).href,
    headers,
    body: ["GET", "HEAD"].includes(method) ? undefined : body,
    timeout: message.timeoutMs ?? maxWait,
    followRedirects: message.followsRedirects ?? false,
  });
  const cleared = exchange.finally(() => madeFiles.map(removeFromCache));
  const response = await responseOf(cleared, signal);
  const named = Object.entries(response.headers).map(([name, value]) => [name.toLowerCase(), value]);
  // some servers begin a text with a byte order mark, which browsers remove and JSON doesn't allow
  return { ...response, headers: Object.fromEntries(named), text: response.text.replace(/^\uFEFF/, "") };
}

/** Rejects at once when the request is aborted. On phones, the request itself goes on. */
function responseOf<T>(exchange: Promise<T>, signal?: AbortSignal): Promise<T> {
  const sentAt = performance.now();
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(abortError());
    signal?.addEventListener("abort", giveUp);
    exchange
      .then(resolve, (cause) => {
        if (signal?.aborted) return;
        reject(new NetworkError("No response", { cause }));
        for (const listener of listeners) listener(sentAt);
      })
      .finally(() => signal?.removeEventListener("abort", giveUp));
  });
}

function abortError() {
  return new DOMException("The request was given up", "AbortError");
}
/** Whether the request was aborted by the app. */
export const isAbortError = (reason: unknown) => reason instanceof DOMException && reason.name === "AbortError";

const listeners = new Set<(sentAt: number) => void>();

/** Calls the listener whenever a request gets no response. `sentAt` is the request's time by `performance.now()`. */
export function onNoResponse(listener: (sentAt: number) => void) {
  listeners.add(listener);
}
