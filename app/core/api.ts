import type { PickedFile } from "@/platform/files";
import { NetworkError, send } from "@/platform/http";
import type { FormParts } from "@/platform/multipart";
import { learnServerTime } from "./clock";
import { authorizedHeaders, type Headers, signRequestHeaders } from "./headers";
import { adviceOnDenied } from "./permissions";
import { type Codec, isJsonObject, list } from "./record";
import { sessionSignal } from "./session";
import { settings } from "./settings";

interface Options {
  /** Returns the headers of the request. The default, `authorizedHeaders`, includes the member's token. */
  headers?: () => Promise<Headers>;
  signal?: AbortSignal;
  version?: number;
  /** Shows an `ApiError` of this request to the user: in a sheet or, with `asSnackBar`, usually in a snack bar. */
  handleError?: boolean;
  asSnackBar?: boolean;
  /** The request can simply be sent again if it gets no response. The default for a GET. */
  isRepeatable?: boolean;
}
type Query = Readonly<Record<string, string | number | boolean | readonly string[] | null | undefined>>;
type Fields = Readonly<Record<string, string>>;

/** The files of one form field. */
export interface UploadFileGroup {
  readonly fieldName: string;
  readonly files: readonly PickedFile[];
}
interface Body {
  /** Sent as a form. */
  fields?: Fields;
  files?: readonly UploadFileGroup[];
  /** Sent as JSON, in place of a form. */
  json?: object;
}

export function apiGet(
  path: string,
  { query, absoluteUrl = false, ...options }: Options & { query?: Query; absoluteUrl?: boolean } = {},
): Promise<ApiResponse> {
  return request("GET", path, { ...options, query, absoluteUrl });
}
export const apiPost = (path: string, options: Options & Body = {}) => request("POST", path, options);
export const apiPut = (path: string, options: Options & Body = {}) => request("PUT", path, options);
export const apiDelete = (path: string, options: Omit<Options, "handleError"> = {}) =>
  request("DELETE", path, { ...options, handleError: true });

async function request(
  method: string,
  path: string,
  options: Options & Body & { query?: Query; absoluteUrl?: boolean },
): Promise<ApiResponse> {
  const { version = 1, headers = authorizedHeaders, signal, isRepeatable = method === "GET" } = options;
  const base = version === 1 ? settings.apiUrl : settings.apiUrl.replaceAll("/v1", `/v${version}`);
  const url = options.absoluteUrl ? path : base + path;
  // only our own host gets the API key, the token and the signature
  const isOurs = url.startsWith(`${base}/`);
  const own = isOurs ? await headers() : {};
  const sessionIsOver = sessionSignal();

  // not `performance.now()`, which stands still while the phone sleeps
  const sentAt = Date.now();
  const {
    status,
    text,
    headers: responseHeaders,
  } = await send({
    method,
    url: withQuery(url, options.query),
    headers: { ...(options.json && jsonType), ...(isOurs && signRequestHeaders(url, method, own)) },
    body: toBody(options),
    signal,
    followsRedirects: !isOurs,
  }).catch((error) => {
    throw error instanceof NetworkError && !isRepeatable ? new UnknownOutcomeError() : error;
  });

  const response = new ApiResponse(status, text);
  if (isOurs) {
    // a cached response carries an old `Date`
    if (!responseHeaders.age) learnServerTime(responseHeaders.date, Date.now() - sentAt);
    checkOutcome(response, isRepeatable);
  }
  if (status === 200) return response;
  const failure = new ApiError(response);
  if (isOurs && needsSignIn(failure)) {
    await reporter.sessionExpired({ method, path, token: own.Authorization?.slice("Bearer ".length) ?? null });
    failure.isShown = true;
  } else if (options.handleError && !sessionIsOver.aborted) {
    // after the end of the session, the user may be another member, who has not sent this request
    await reporter.failure(failure, { method, asSnackBar: options.asSnackBar ?? false });
    failure.isShown = true;
  }
  throw failure;
}

/** Throws if the response doesn't say whether the marketplace has done what was requested. */
function checkOutcome(response: ApiResponse, isRepeatable: boolean) {
  const { status, text } = response;
  // a text that is not JSON was not sent by the API, but by a Wi-Fi network that asks for a login, for example
  const isForeignPage = status < 400 && !isJson(text);
  // The marketplace confirms a change with status 200. After any other success status, such as 201, after a timeout
  // (408) or a server error, the change may have been made all the same. It was not made if the marketplace is closed
  // (503), or if the response itself says `success: false`.
  const isUnclear = (status > 200 && status < 300) || status === 408 || (status >= 500 && status < 600);
  const mayBeDone = isUnclear && status !== 503 && response.envelope.success !== false;
  if (!isRepeatable && (isForeignPage || mayBeDone)) throw new UnknownOutcomeError();
  if (isForeignPage) throw new NetworkError();
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

/** A response of the API: `(await apiGet("/profile/address")).data(list(AddressModel))`. */
export class ApiResponse {
  constructor(
    readonly status: number,
    readonly text: string,
  ) {}

  json(): unknown {
    return JSON.parse(this.text);
  }
  /** The properties of the JSON body. Empty if the body is no JSON object, such as a gateway's HTML page. */
  get envelope(): Readonly<Record<string, unknown>> {
    try {
      const json = this.json();
      return isJsonObject(json) ? json : {};
    } catch {
      return {};
    }
  }
  /** The server's message for the user, or an empty text. */
  get message(): string {
    const { message } = this.envelope;
    return typeof message === "string" ? message : "";
  }
  /** Returns the payload. Throws the server's message if the response says `success: false`. */
  data(): unknown;
  data<T>(kind: Codec<T>): T;
  data<T>(kind?: Codec<T>): unknown {
    const { success, data } = this.envelope;
    if (success === false) throw new ApiError(this);
    return kind ? kind.read(data, () => undefined) : data;
  }
  /**
   * For changes. Throws unless the server says `success: true`, because a gateway may have answered in its place.
   * Returns the server's message for the user.
   */
  confirm(): string {
    if (this.envelope.success !== true) throw new ApiError(this);
    return this.message;
  }
  /**
   * For changes that the server may confirm without `success: true`. A response without properties, such as `{}`,
   * proves nothing: the outcome is unknown.
   */
  confirmUnlessRefused(): string {
    const { success = true } = this.envelope;
    if (success !== true) throw new ApiError(this);
    if (!Object.keys(this.envelope).length) throw new UnknownOutcomeError();
    return this.message;
  }
}

/** A request got a response, but has failed. `message` is the server's message, or the general one. */
export class ApiError extends Error {
  override readonly name = "ApiError";
  readonly status: number;
  /** The server's message, if there was any. */
  readonly serverMessage: string | null;
  readonly errorCode: string | null;
  readonly data: unknown;
  /** The response was not JSON, but a web page, for example: a web server answered in place of the marketplace. */
  readonly isPage: boolean;
  /** The user has already been told, or need not be told. */
  isShown = false;

  constructor(response: ApiResponse) {
    const { error_code, data } = response.envelope;
    super(response.message || generalFailure);
    this.status = response.status;
    this.serverMessage = response.message || null;
    this.errorCode = typeof error_code === "string" ? error_code : null;
    this.data = data;
    this.isPage = response.text !== "" && !isJson(response.text);
  }
}

/** Whether a request has failed because it needs a signed-in member: a guest sent it, or the session has expired. */
export const needsSignIn = (error: unknown): boolean =>
  error instanceof ApiError &&
  error.status === 401 &&
  (error.errorCode === "ETA-401" || error.message.includes("ETA-401"));

/**
 * Whether the marketplace has refused this very request, and would refuse it again. An expired session, too many
 * requests (429), a timeout (408) and any status from 500 on say nothing about the request itself, and neither does a
 * web page: while the marketplace is being updated, its web server answers every request with a 404 page.
 */
export const isRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError &&
  error.status < 500 &&
  ![408, 429].includes(error.status) &&
  !error.isPage &&
  !needsSignIn(error);

/** Whether the requested thing does not exist, or no longer exists. */
export const isGone = (error: unknown): error is ApiError => isRefusal(error) && [404, 410].includes(error.status);

/** Returns null if the requested thing is gone. Any other error is thrown. */
export const nullIfGone = <T>(request: Promise<T>): Promise<T | null> => nullIf(isGone, request);

/** Returns null if the server refuses the request. Any other error, which may be temporary, is thrown. */
export const nullIfRefused = <T>(request: Promise<T>): Promise<T | null> => nullIf(isRefusal, request);

async function nullIf<T>(isMeant: (error: unknown) => boolean, request: Promise<T>): Promise<T | null> {
  try {
    return await request;
  } catch (error) {
    if (isMeant(error)) return null;
    throw error;
  }
}

/**
 * Reads a list that belongs to the member, such as their addresses. The server sends an empty list in several forms: as
 * a 404, as null, or as an empty list with `success: false`. If these were failures, no first item could be added.
 */
export async function ownList<T>(request: Promise<ApiResponse>, item: Codec<T>): Promise<readonly T[]> {
  const response = await nullIfGone(request);
  const data = response?.envelope.data;
  const isEmpty = !response || (Array.isArray(data) && !data.length);
  return isEmpty ? [] : response.data(list(item, { or: [] }));
}

/**
 * Sends a request again if the connection failed. Only for requests that change nothing, and where the user would
 * otherwise have to start over, such as between the PIN and the order.
 */
export async function tryTwice<T>(request: () => Promise<T>): Promise<T> {
  try {
    return await request();
  } catch (error) {
    if (!(error instanceof NetworkError)) throw error;
    return request();
  }
}

/**
 * A change got no response, or a response that doesn't say whether the change was made. Before another try, look for
 * the change, or show the user where it would be.
 */
export class UnknownOutcomeError extends Error {
  override readonly name = "UnknownOutcomeError";
}

export const generalFailure = "Terjadi kesalahan";
const noConnection = "Koneksi terputus. Cek internetmu dan coba lagi ya.";
const unknownOutcome = "Koneksi terputus, jadi belum tentu berhasil. Cek dulu sebelum coba lagi ya.";

/** An error whose message is written for the user, where the general message would not help. */
export class UserFacingError extends Error {
  override readonly name = "UserFacingError";
}

/** The text that tells the user about a failure. */
export function messageOf(error: unknown): string {
  if (error instanceof ApiError || error instanceof UserFacingError) return error.message;
  if (error instanceof UnknownOutcomeError) return unknownOutcome;
  return error instanceof NetworkError ? noConnection : (adviceOnDenied(error) ?? generalFailure);
}

/** Tells the user about failed requests, and asks them to sign in if necessary. See `app/apiFailures.tsx`. */
export interface FailureReporter {
  /** Shows the user that a request has failed. */
  failure(failure: ApiError, context: { readonly method: string; readonly asSnackBar: boolean }): Promise<void>;
  /**
   * Called when the server says that a request needs a session, and has none or an expired one. `token` is the token
   * that the request carried, or null.
   */
  sessionExpired(request: {
    readonly method: string;
    readonly path: string;
    readonly token: string | null;
  }): Promise<void>;
  /** Asks a guest to sign in, for something that only members can do or see. */
  signInRequired(): void;
}
let reporter: FailureReporter = { failure: async () => {}, sessionExpired: async () => {}, signInRequired: () => {} };

/** Asks a guest to sign in, for something that only members can do or see. Afterwards, they return to the page. */
export const signInForThis = () => reporter.signInRequired();

/** Whether the refusal concerns more than this request: the account is suspended, or the marketplace is closed. */
export const isGlobalRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError && [902, 503].includes(error.status);

/** Shows a refusal to the user, unless that has already been done. */
export async function reportRefusal(failure: ApiError) {
  if (failure.isShown) return;
  failure.isShown = true;
  await reporter.failure(failure, { method: "POST", asSnackBar: true });
}

/** Sets the reporter at start-up, because `core` may not import the user interface. */
export function reportFailuresTo(newReporter: FailureReporter) {
  reporter = newReporter;
}

/**
 * For a change that may get no response. `question` then looks for the change on the server, and returns undefined if
 * there is no sign of it. The outcome is reported as unknown only if the change is not found.
 *
 * Set `isDoneOnce` for a change that the server can't make twice, so that the user may simply send it again. The server
 * refuses the second request if the first one has worked, so `question` is also asked after a refusal.
 */
export async function resolveOutcome<T>(
  request: Promise<T>,
  question: () => Promise<T | undefined>,
  { isDoneOnce = false } = {},
): Promise<T> {
  try {
    return await request;
  } catch (error) {
    const isLost = error instanceof UnknownOutcomeError;
    if (!isLost && !(isDoneOnce && error instanceof ApiError)) throw error;
    const found = await question().catch(() => undefined);
    if (found !== undefined) return found;
    throw isLost && isDoneOnce ? new NetworkError() : error;
  }
}

function withQuery(url: string, query?: Query): string {
  if (!query) return url;
  const address = new URL(url);
  address.search = new URLSearchParams(
    Object.entries(query).flatMap(([name, value]) =>
      [value ?? []].flat().map((item): [string, string] => [name, String(item)]),
    ),
  ).toString();
  return address.toString();
}

function toBody({ fields, files, json }: Body): string | FormParts | undefined {
  if (json) return JSON.stringify(json);
  const texts = Object.entries(fields ?? {});
  if (files?.length) return { fields: texts, files: files.flatMap(nameFiles) };
  return fields && new URLSearchParams(texts).toString();
}
const jsonType = { "Content-Type": "application/json" };

/** A single file is sent under the given name. Several files are numbered: multifile[0], multifile[1]. */
function nameFiles({ fieldName, files }: UploadFileGroup) {
  if (files.length < 2) return files.map((file) => ({ name: fieldName, file }));
  const name = fieldName.replaceAll("[]", "");
  return files.map((file, index) => ({ name: `${name}[${index}]`, file }));
}
