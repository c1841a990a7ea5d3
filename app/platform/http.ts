import { CapacitorHttp } from "@capacitor/core";
import type { PickedFile } from "./files";
import { isNative } from "./runtime";
import { steering } from "./steering";

export type FormParts = {
  fields: [name: string, text: string][];
  files: { name: string; file: PickedFile }[];
};

export type HttpRequest = {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormParts;
  signal?: AbortSignal;
  timeoutMs?: number;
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
export async function send({ body, ...request }: HttpRequest): Promise<HttpAnswer> {
  const { signal } = request;
  if (signal?.aborted) throw givenUp();
  if (!steering.online) throw new NetworkError("Offline");
  const answer = typeof body === "object" ? upload(request, await toFormData(body)) : sendText({ ...request, body });
  return answer.catch((cause) => {
    throw signal?.aborted ? givenUp() : new NetworkError("No answer", { cause });
  });
}

function givenUp() {
  return new DOMException("The request was given up", "AbortError");
}

type TextRequest = Omit<HttpRequest, "body"> & { body?: string };

function sendText({ headers, ...request }: TextRequest): Promise<HttpAnswer> {
  // A text is a form unless its sender says otherwise. Phones drop a body without a type.
  const formType = { "Content-Type": "application/x-www-form-urlencoded; charset=utf-8" };
  const typed = request.body === undefined ? headers : { ...formType, ...headers };
  return (isNative ? sendFromPhone : sendFromBrowser)({ ...request, headers: typed });
}

const patience = 30_000;

function sendFromBrowser({ url, signal, timeoutMs = patience, ...init }: TextRequest): Promise<HttpAnswer> {
  const silence = AbortSignal.timeout(timeoutMs);
  return fetchText(url, { ...init, signal: signal ? AbortSignal.any([signal, silence]) : silence });
}

/** The native stack asks no server to admit the app's origin, and sends the app's own user agent. */
async function sendFromPhone({ body, signal, timeoutMs = patience, ...request }: TextRequest): Promise<HttpAnswer> {
  const answer = await orAbort(
    CapacitorHttp.request({ ...request, data: body, connectTimeout: timeoutMs, readTimeout: timeoutMs }),
    signal,
  );
  const headers = Object.entries(answer.headers).map(([name, value]) => [name.toLowerCase(), value]);
  return { status: answer.status, headers: Object.fromEntries(headers), text: asText(answer.data) };
}

/** The native stack has decoded JSON already, asked or not. */
function asText(data: unknown): string {
  return typeof data === "string" ? data : (JSON.stringify(data) ?? "");
}

/** The native stack can't take a request back: its answer is dropped. */
function orAbort<T>(work: Promise<T>, signal?: AbortSignal): Promise<T> {
  return new Promise((resolve, reject) => {
    signal?.addEventListener("abort", reject, { once: true });
    work.then(resolve, reject);
  });
}

/**
 * Uploads leave from the web view on phones, too. The native stack would take files as Base64 through the bridge, and
 * the file-transfer plugin sends one file without fields; the web view streams any number of them from disk. For that
 * the API has to admit the app's origins. There is no time-out, since a large file takes its time.
 */
function upload({ method, url, headers, signal }: HttpRequest, body: FormData): Promise<HttpAnswer> {
  return fetchText(url, { method, headers, body, signal });
}

async function toFormData({ fields, files }: FormParts): Promise<FormData> {
  const form = new FormData();
  for (const [name, text] of fields) form.append(name, text);
  for (const { name, file } of files) {
    const content = await file.blob();
    form.append(name, content.slice(0, content.size, "application/octet-stream"), file.name);
  }
  return form;
}

async function fetchText(url: string, init: RequestInit): Promise<HttpAnswer> {
  const answer = await fetch(url, { ...init, credentials: "omit" });
  return { status: answer.status, headers: Object.fromEntries(answer.headers), text: await answer.text() };
}
