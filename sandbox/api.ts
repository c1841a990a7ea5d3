import type { Context, Hono } from "hono";
import type { Bank } from "./bank";
import { type Given, readGiven, type Takes } from "./contract";
import type { DeviceFeed } from "./device";
import type { LoggedCall } from "./gate";
import type { Mediation } from "./mediation";
import type { People } from "./people";
import type { SandboxSettings } from "./settings";
import type { Staff } from "./staff";
import { memberOfToken } from "./tokens";
import type { User } from "./world/users";
import type { World } from "./world/world";

/**
 * The marketplace's API. The files in `routes/` add the calls, with paths that leave out the version. A call declares
 * its parameters after its path, as `contract.ts` explains.
 */
export class Api {
  readonly get = this.#calls("GET");
  readonly post = this.#calls("POST");
  readonly put = this.#calls("PUT");
  readonly delete = this.#calls("DELETE");

  constructor(private readonly router: Hono<ApiEnv>) {}

  #calls(method: string) {
    const add = <T extends Takes>(path: string, takes: T, answer: (c: Context, given: Given<T>) => Answered) => {
      this.router.on(method, path, async (c) => {
        const { given, faults } = await readGiven(takes, c.req);
        if (!faults.length) return answer(c, given);
        c.var.call.faults = faults;
        console.warn(`Sandbox refuses ${method} ${c.var.call.path}: ${faults.join("; ")}`);
        return refuse(422, `Permintaan tidak sesuai: ${faults.join("; ")}.`);
      });
    };

    function call<Path extends string>(path: Path, answer: Answer<Path, unknown>): void;
    function call<Path extends string, T extends Takes>(path: Path, takes: T, answer: Answer<Path, Given<T>>): void;
    function call<Path extends string, T extends Takes>(
      path: Path,
      ...declared: [Answer<Path, unknown>] | [T, Answer<Path, Given<T>>]
    ) {
      if (declared.length === 1) add(path, {}, declared[0]);
      else add(path, ...declared);
    }
    return call;
  }
}
type Answer<Path extends string, T> = (c: Context<ApiEnv, Path>, given: T) => Answered;
type Answered = Response | Promise<Response>;

export type ApiCall = Context<ApiEnv>;
export interface ApiEnv {
  Variables: {
    world: World;
    settings: SandboxSettings;
    device: DeviceFeed;
    bank: Bank;
    staff: Staff;
    people: People;
    mediation: Mediation;
    call: LoggedCall;
  };
}

export function ok(data: unknown = null, message = ""): Response {
  return answer(200, { success: true, message, data });
}

export function refuse(status: number, message: string, errorCode?: string): Response {
  return answer(status, { success: false, message, error_code: errorCode });
}

/** Returns the page of results that `page` and `paginate` ask for. */
export function page<T>(
  items: readonly T[],
  { page: current = 1, paginate: perPage = 20 }: { page?: number; paginate?: number },
  show: (item: T) => unknown,
) {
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

/** Returns the signed-in member. Refuses guests with status 401. */
export function member(c: ApiCall): User {
  const found = visitor(c);
  if (found) return found;
  throw new Refusal(401, "Sesi kamu sudah berakhir. Masuk lagi ya. (ETA-401)");
}

/** Returns the signed-in member, or undefined for a guest. */
export function visitor(c: ApiCall): User | undefined {
  return memberOfToken(c.var.world, c.var.settings, c.req.header("authorization"));
}

/** Any helper can throw this error to end the call with `refuse`. */
export class Refusal extends Error {
  readonly answer: Response;

  constructor(status: number, message: string, errorCode?: string) {
    super(message);
    this.answer = refuse(status, message, errorCode);
  }
}

/** Returns the record with the id in the path, or refuses with status 404. */
export function named<T>(c: ApiCall, records: ReadonlyMap<number, T>, message: string): T {
  const found = records.get(Number(c.req.param("id")));
  if (found) return found;
  throw new Refusal(404, message);
}

/** Creates a response with any status. The marketplace also uses 900 and 902, which `new Response` rejects. */
export function answer(status: number, body: unknown): Response {
  const type = typeof body === "string" ? "text/html; charset=utf-8" : "application/json; charset=utf-8";
  const text = typeof body === "string" ? body : JSON.stringify(body, withRupiahAsText);
  const response = new Response(text, { headers: { "Content-Type": type, "Access-Control-Expose-Headers": "Date" } });
  return Object.defineProperty(response, "status", { value: status });
}

/** Writes most amounts of rupiah as text with two decimals, such as "25000.00", as the marketplace does. */
function withRupiahAsText(this: object, key: string, value: unknown) {
  const isRupiah = key === "total" ? "invoice_number" in this || "price" in this : amounts.test(key);
  return isRupiah && typeof value === "number" ? value.toFixed(2) : value;
}
const amounts =
  /^((\w+_)?(price|fee)|price_down|second_marketprice|range_price_\w+|highest_bid|amount(_\w+)?|balance|admin_trf|insurance(_toko)?|markup_(buyer|seller)|total_(pembelian|penjualan))$/;
