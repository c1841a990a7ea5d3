import type { PickedFile } from "@/platform/files";
import { NetworkError, send } from "@/platform/http";
import type { FormParts } from "@/platform/multipart";
import { learnServerTime } from "./clock";
import { defaultHeaders, type Headers, signRequestHeaders } from "./headers";
import { adviceOnDenied } from "./permissions";
import { isJsonObject, type Kind, list } from "./record";
import { settings } from "./settings";

interface Options {
  /** Who asks: `defaultHeaders`, `authorizedHeaders` or `jsonHeaders`. */
  headers?: () => Promise<Headers>;
  signal?: AbortSignal;
  version?: number;
  /** Shows a failure to the user, in a sheet or, with `asSnackBar`, in a snack bar. */
  handleError?: boolean;
  asSnackBar?: boolean;
  /** Can simply be sent again when no answer comes, though it is no GET: there is no result to look for first. */
  isRepeatable?: boolean;
}
type Query = Readonly<Record<string, string | number | boolean | readonly string[] | null | undefined>>;
type Fields = Readonly<Record<string, string>>;

/** Files that travel under one field name. */
export interface UploadFileGroup {
  readonly fieldName: string;
  readonly files: readonly PickedFile[];
}
interface Body {
  /** Form fields, or a JSON text. */
  fields?: Fields | string;
  files?: readonly UploadFileGroup[];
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
  const { version = 1, headers = defaultHeaders, signal, isRepeatable = method === "GET" } = options;
  const base = version === 1 ? settings.apiUrl : settings.apiUrl.replaceAll("/v1", `/v${version}`);
  const url = options.absoluteUrl ? path : base + path;
  // our key, token and signature are for our own host alone
  const isOurs = url.startsWith(`${base}/`);
  const own = isOurs ? await headers() : {};

  const sentAt = performance.now();
  const answer = await send({
    method,
    url: withQuery(url, options.query),
    headers: { ...contentType(options), ...(isOurs && signRequestHeaders(url, method, own)) },
    body: toBody(options),
    signal,
    followsRedirects: !isOurs,
  }).catch((error) => {
    throw error instanceof NetworkError && !isRepeatable ? new UnknownOutcomeError() : error;
  });

  const response = new ApiResponse(answer.status, answer.text);
  // what a cache has kept is of another time
  if (isOurs && !answer.headers.age) learnServerTime(answer.headers.date, performance.now() - sentAt);
  if (isOurs) {
    // a page in place of JSON comes from somebody in between, such as the login of a Wi-Fi
    const isForeignPage = answer.status < 400 && !isJson(answer.text);
    // after a time-out (408) or a breakdown, a change may have been made all the same; not if the marketplace is closed
    // (503) or denies success itself
    const isServerError = answer.status === 408 || (answer.status >= 500 && answer.status < 600);
    const isBreakdown = isServerError && answer.status !== 503 && response.envelope.success !== false;
    if (!isRepeatable && (isForeignPage || isBreakdown)) throw new UnknownOutcomeError();
    if (isForeignPage) throw new NetworkError();
  }
  if (answer.status === 200) return response;
  const failure = new ApiError(response);
  if (isOurs && needsSignIn(failure)) {
    await reporter.sessionExpired({ method, token: own.Authorization?.slice("Bearer ".length) ?? null });
    failure.isShown = true;
  } else if (options.handleError) {
    await reporter.failure(failure, { method, asSnackBar: options.asSnackBar ?? false });
    failure.isShown = true;
  }
  throw failure;
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

/** An answer of the API: `(await apiGet("/profile/address")).data(list(AddressModel))`. */
export class ApiResponse {
  constructor(
    readonly status: number,
    readonly text: string,
  ) {}

  json(): unknown {
    return JSON.parse(this.text);
  }
  /** The members of the body; none when it is no JSON object, as when a gateway answers in HTML. */
  get envelope(): Readonly<Record<string, unknown>> {
    try {
      const json = this.json();
      return isJsonObject(json) ? json : {};
    } catch {
      return {};
    }
  }
  /** The server's words for the user; empty when it gave none. */
  get message(): string {
    const { message } = this.envelope;
    return typeof message === "string" ? message : "";
  }
  /** The payload. A refusal in a successful answer fails with the server's message. */
  data(): unknown;
  data<T>(kind: Kind<T>): T;
  data<T>(kind?: Kind<T>): unknown {
    const { success, data } = this.envelope;
    if (success === false) throw new ApiError(this);
    return kind ? kind.read(data, () => undefined) : data;
  }
  /**
   * For changes: they count as done only when the server says so, not when a gateway answers in its place. Gives the
   * server's words for the user.
   */
  confirm(): string {
    if (this.envelope.success !== true) throw new ApiError(this);
    return this.message;
  }
  /**
   * The same for the few calls whose answer has `success` only when it is false. An answer without any content proves
   * nothing: the outcome is unknown, and has to be looked for.
   */
  confirmUnlessRefused(): string {
    const { success = true } = this.envelope;
    if (success !== true) throw new ApiError(this);
    if (!Object.keys(this.envelope).length) throw new UnknownOutcomeError();
    return this.message;
  }
}

/** The API refused. Its `message` is the server's own words, or the usual apology. */
export class ApiError extends Error {
  override readonly name = "ApiError";
  readonly status: number;
  /** The server's own words, where it gave any. */
  readonly serverMessage: string | null;
  readonly errorCode: string | null;
  readonly data: unknown;
  /** A web server has answered with a page of its own, in the marketplace's place. */
  readonly isPage: boolean;
  /** The user has been told already. */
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

/** The server knows nobody who asks: a guest, or a member whose session has ended. */
export const needsSignIn = (error: unknown): boolean =>
  error instanceof ApiError &&
  error.status === 401 &&
  (error.errorCode === "ETA-401" || error.message.includes("ETA-401"));

/**
 * The marketplace has judged this very request, and would judge it the same way again. An ended session, too many
 * requests (429), a time-out (408) and any status from 500 on say nothing about it.
 */
export const isRefusal = (error: unknown): error is ApiError =>
  error instanceof ApiError && error.status < 500 && ![408, 429].includes(error.status) && !needsSignIn(error);

/**
 * What was asked for does not exist, or no longer. Only the marketplace can say so, in JSON: while it is being updated,
 * its web server answers every request with a 404 page.
 */
export const isGone = (error: unknown): error is ApiError =>
  error instanceof ApiError && [404, 410].includes(error.status) && !error.isPage;

/** Null for what is gone; any other failure is thrown on. */
export const unlessGone = <T>(request: Promise<T>): Promise<T | null> => nullIf(isGone, request);

/** Null for whatever the server won't tell; what may pass is thrown on. */
export const unlessRefused = <T>(request: Promise<T>): Promise<T | null> => nullIf(isRefusal, request);

async function nullIf<T>(isMeant: (error: unknown) => boolean, request: Promise<T>): Promise<T | null> {
  try {
    return await request;
  } catch (error) {
    if (isMeant(error)) return null;
    throw error;
  }
}

/**
 * A list of the member's own, such as his addresses. An empty one comes in several forms: as 404, as null, or as an
 * empty list with `success: false`. If these counted as failures, he could never add a first item.
 */
export async function ownList<T>(request: Promise<ApiResponse>, item: Kind<T>): Promise<readonly T[]> {
  const answer = await unlessGone(request);
  const data = answer?.envelope.data;
  const isEmpty = !answer || (Array.isArray(data) && !data.length);
  return isEmpty ? [] : answer.data(list(item, { or: [] }));
}

/** A request that changes something got no answer: it may have worked. Never repeat it; show where the result will be. */
export class UnknownOutcomeError extends Error {
  override readonly name = "UnknownOutcomeError";
}

export const generalFailure = "Terjadi kesalahan";
const noConnection = "Koneksi terputus. Cek internetmu dan coba lagi ya.";
const unknownOutcome = "Koneksi terputus, jadi belum tentu berhasil. Cek dulu sebelum coba lagi ya.";

/** A failure whose message is written for the user, where the usual apology would not help him. */
export class UserFacingError extends Error {
  override readonly name = "UserFacingError";
}

/** What to tell the user about something that failed. */
export function messageOf(error: unknown): string {
  if (error instanceof ApiError || error instanceof UserFacingError) return error.message;
  if (error instanceof UnknownOutcomeError) return unknownOutcome;
  return error instanceof NetworkError ? noConnection : (adviceOnDenied(error) ?? generalFailure);
}

/** What the user is told of failed calls, and what follows from them. */
export interface FailureReporter {
  /** Shows a refusal, for whoever asks for that. */
  failure(failure: ApiError, context: { readonly method: string; readonly asSnackBar: boolean }): Promise<void>;
  /** The server no longer knows the session, whoever asked. Guests have no token. */
  sessionExpired(request: { readonly method: string; readonly token: string | null }): Promise<void>;
  /** Lets a guest sign in for what he looks at, which only members get. */
  memberWanted(): void;
}
let reporter: FailureReporter = { failure: async () => {}, sessionExpired: async () => {}, memberWanted: () => {} };

/** For a page or section whose failure says `needsSignIn`. The new member comes back to it. */
export const signInForThis = () => reporter.memberWanted();

/** A refusal that concerns whoever asks, whatever he asked for: he is suspended, or the marketplace is closed. */
export const concernsEverything = (error: unknown): error is ApiError =>
  error instanceof ApiError && [902, 503].includes(error.status);

/** Shows a refusal as `handleError` would have, for who had to look first whether the change was made all the same. */
export async function reportRefusal(failure: ApiError) {
  if (failure.isShown) return;
  failure.isShown = true;
  await reporter.failure(failure, { method: "POST", asSnackBar: true });
}

/** The reporter introduces itself at start-up; this room knows no screens. */
export function reportFailuresTo(newReporter: FailureReporter) {
  reporter = newReporter;
}

/**
 * For a change whose answer may get lost: asks the server whether it worked before anybody is told that nobody knows.
 * The question answers nothing when there is no sign of it.
 *
 * What the server does only once may simply be tried again. It is refused then if an earlier try got through, so the
 * question is asked after a refusal, too.
 */
export async function orFindOut<T>(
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

function toBody({ fields, files }: Body): string | FormParts | undefined {
  if (typeof fields === "string") return fields;
  const texts = Object.entries(fields ?? {});
  if (files?.length) return { fields: texts, files: files.flatMap(nameFiles) };
  return fields && new URLSearchParams(texts).toString();
}
const contentType = ({ fields, files }: Body): Headers =>
  typeof fields === "object" && !files?.length
    ? { "Content-Type": "application/x-www-form-urlencoded; charset=utf-8" }
    : {};

/** One file travels under the name as given; several are numbered: multifile[0], multifile[1]. */
function nameFiles({ fieldName, files }: UploadFileGroup) {
  if (files.length < 2) return files.map((file) => ({ name: fieldName, file }));
  const name = fieldName.replaceAll("[]", "");
  return files.map((file, index) => ({ name: `${name}[${index}]`, file }));
}
