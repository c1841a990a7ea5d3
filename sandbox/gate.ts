import { createHmac } from "node:crypto";
import { setTimeout as wait } from "node:timers/promises";
import type { MiddlewareHandler } from "hono";
import { type ApiCall, type ApiEnv, answer, refuse } from "./api";
import type { Rule, Rules } from "./rules";

/** A call to the API, as it stands in the testers' log. */
export interface LoggedCall {
  method: string;
  /** The path after the version, without the query. */
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  fields: unknown;
  files: { name: string; filename: string; type: string; size: number }[];
  signed: boolean;
  /** The parameters that the route refused, with the reasons; see `contract.ts`. */
  faults: readonly string[];
}

/**
 * Every API call passes through here. The gate logs the call, and applies the testers' rules. It refuses an unsigned
 * call, unless a rule has answered that call already.
 */
export function gate(log: LoggedCall[], rules: Rules): MiddlewareHandler<ApiEnv> {
  return async (c, next) => {
    const { fields, files } = await readBody(c);
    const call: LoggedCall = {
      method: c.req.method,
      path: new URL(c.req.url).pathname.replace(/^\/v\d+/, ""),
      query: c.req.query(),
      headers: c.req.header(),
      fields,
      files: files.map(([name, file]) => ({ name, filename: file.name, type: file.type, size: file.size })),
      signed: isSigned(c.req.raw, c.var.settings.apiKey),
      faults: [],
    };
    log.push(call);

    const rule = rules.take(call);
    if (rule?.answer && !rule.acts) {
      await wait(rule.delay);
      return answerOf(rule.answer);
    }
    if (!call.signed) return refuse(401, "Permintaan ditolak: kunci, waktu, atau tanda tangannya salah.");

    c.set("call", call);
    await next();
    // The marketplace has handled the call at once. Only the response is late, and may be outdated when it arrives.
    if (rule) await wait(rule.delay);
    if (rule?.answer) {
      c.res = undefined; // otherwise the headers of the replaced response would stay
      c.res = answerOf(rule.answer);
    }
  };
}

function answerOf(given: NonNullable<Rule["answer"]>): Response {
  return given === "drop" ? Response.error() : answer(given.status, given.body);
}

async function readBody(c: ApiCall): Promise<{ fields: unknown; files: [name: string, file: File][] }> {
  const type = c.req.header("content-type") ?? "";
  if (type.startsWith("application/json")) return { fields: await c.req.json().catch(() => ({})), files: [] };
  if (!/^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(type)) return { fields: {}, files: [] };

  const fields: Record<string, string> = {};
  const files: [string, File][] = [];
  for (const [name, value] of await c.req.formData()) {
    if (typeof value === "string") fields[name] = value;
    else files.push([name, value]);
  }
  return { fields, files };
}

/** Accepts any time stamp in the right format, because testers set the app's clock. */
function isSigned({ method, url, headers }: Request, apiKey: string): boolean {
  const time = headers.get("x-api-timestamp") ?? "";
  const message = [method, new URL(url).pathname, headers.get("authorization") ?? "", time].join(":");
  return (
    headers.get("x-api-key") === apiKey &&
    /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.(\d{3}|\d{6})Z$/.test(time) &&
    headers.get("x-api-signature") === createHmac("sha256", apiKey).update(message).digest("hex")
  );
}
