import type { Context, Hono } from "hono";
import type { DeviceFeed } from "./device";
import type { SandboxSettings } from "./settings";
import { memberOfToken } from "./tokens";
import type { User } from "./world/users";
import type { World } from "./world/world";

/** The marketplace's API, to which each file in `routes/` adds its calls. Paths are written without the version. */
export type Api = Hono<ApiEnv>;
export type ApiCall = Context<ApiEnv>;
export interface ApiEnv {
  Variables: { world: World; settings: SandboxSettings; fields: unknown; device: DeviceFeed };
}

export function ok(data: unknown = null, message = ""): Response {
  return answer(200, { success: true, message, data });
}

export function refuse(status: number, message: string, errorCode?: string): Response {
  return answer(status, { success: false, message, error_code: errorCode });
}

/** One page of a list, as `page` and `paginate` of the query ask for it. */
export function page<T>(items: readonly T[], query: Record<string, string>, show: (item: T) => unknown) {
  const perPage = wholeNumber(query.paginate, 20);
  const current = wholeNumber(query.page, 1);
  const start = (current - 1) * perPage;
  const shown = items.slice(start, start + perPage);
  return {
    current_page: current,
    data: shown.map(show),
    from: shown.length && start + 1,
    last_page: Math.max(1, Math.ceil(items.length / perPage)),
    per_page: perPage,
    to: shown.length && start + shown.length,
    total: items.length,
  };
}

/** The member who calls. Anybody else is sent to sign in. */
export function member(c: ApiCall): User {
  const found = visitor(c);
  if (found) return found;
  throw new Refusal(401, "Sesi kamu telah berakhir, silakan masuk kembali. (ETA-401)");
}

/** The member who calls, or nobody for a guest. */
export function visitor(c: ApiCall): User | undefined {
  return memberOfToken(c.var.world, c.var.settings, c.req.header("authorization"));
}

/** Thrown by a helper, it ends the call with `refuse`. */
export class Refusal extends Error {
  readonly answer: Response;

  constructor(status: number, message: string, errorCode?: string) {
    super(message);
    this.answer = refuse(status, message, errorCode);
  }
}

/** A field of the form or JSON that was sent, as text; missing gives "". */
export function field(c: ApiCall, name: string): string {
  const fields = c.var.fields;
  if (typeof fields !== "object" || fields === null || !Object.hasOwn(fields, name)) return "";
  const value: unknown = Reflect.get(fields, name);
  return value === null || value === undefined ? "" : String(value);
}

/** The record that the number in the path names. */
export function named<T>(c: ApiCall, records: ReadonlyMap<number, T>, message: string): T {
  const found = records.get(Number(c.req.param("id")));
  if (found) return found;
  throw new Refusal(404, message);
}

/** An answer with any status: the marketplace also uses 900 and 902, which `new Response` does not take. */
export function answer(status: number, body: unknown): Response {
  const type = typeof body === "string" ? "text/html; charset=utf-8" : "application/json; charset=utf-8";
  const text = typeof body === "string" ? body : JSON.stringify(body);
  const response = new Response(text, { headers: { "Content-Type": type } });
  return Object.defineProperty(response, "status", { value: status });
}

function wholeNumber(text: string | undefined, or: number): number {
  const number = Number(text);
  return Number.isInteger(number) && number > 0 ? number : or;
}
