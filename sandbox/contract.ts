import type { HonoRequest } from "hono";

/**
 * What a call of the marketplace takes, said where the route stands:
 *
 *     const place = { province_id: whole, city_id: whole, notes: optional(text) };
 *
 *     api.get("/places", { query: { ...paging, search: text } }, (c, { search, ...asked }) => …);
 *     api.post("/places", { form: { ...place, photo: file } }, (c, { province_id, notes = "" }) => …);
 *     api.post("/orders", { json: { items: list(object({ id: whole, qty: whole })) } }, (c, { items }) => …);
 *
 * The handler gets the values in their types. Whatever is missing, unknown, sent twice or of another type is refused
 * with status 422, stands in the sandbox's log and in the `faults` of `/__sandbox/requests`, and fails the journey.
 * What people can type wrongly is not said here: the handler refuses it in words that help them.
 */
export interface Takes {
  readonly query?: Fields;
  /** A form, with files or without. */
  readonly form?: Fields;
  readonly json?: Fields;
}
export type Fields = Readonly<Record<string, Kind<unknown>>>;

/** What the handler gets: the values of query and body by their names. */
export type Given<T extends Takes> = Values<T["query"]> & Values<T["form"]> & Values<T["json"]>;
type Values<F> = F extends Fields ? { [Name in keyof F]: F[Name] extends Kind<infer T> ? T : never } : unknown;

/** The type of a value. In a query or form it travels as text; in JSON it is what it is. */
export interface Kind<T> {
  readonly isOptional?: true;
  /** Gives nothing after it has told the fault. */
  read(sent: unknown, fault: Fault, isJson: boolean): T | undefined;
}
type Fault = (what: string, within?: string) => void;

/** May be empty. */
export const text = kind("teks", (sent) => (typeof sent === "string" ? sent : undefined));
export const number = kind("angka", (sent, isJson) => {
  const value = isJson || typeof sent !== "string" || !sent.trim() ? sent : Number(sent);
  return typeof value === "number" && Number.isFinite(value) ? value : undefined;
});
export const whole = kind("angka bulat", (sent, isJson) => {
  const value = number.read(sent, () => {}, isJson);
  return Number.isSafeInteger(value) ? value : undefined;
});
export const truth = kind("true atau false", (sent) => (typeof sent === "boolean" ? sent : undefined));
export const file = kind("berkas", (sent) => (sent instanceof File ? sent : undefined));

/** One of these words; a flag is `oneOf("0", "1")`. */
export function oneOf<const T extends string | number>(...words: readonly T[]): Kind<T> {
  return kind(`salah satu dari ${words.join(", ")}`, (sent) => words.find((word) => word === sent));
}

/** May be left out; in JSON it may also be null. */
export function optional<T>(one: Kind<T>): Kind<T | undefined> {
  return {
    isOptional: true,
    read: (sent, fault, isJson) => (isJson && sent === null ? undefined : one.read(sent, fault, isJson)),
  };
}

/** Several: an array in JSON, `name[]` or `name[0]`, `name[1]` … in a query or form. */
export function list<T>(one: Kind<T>): Kind<readonly T[]> {
  return {
    read(sent, fault, isJson) {
      if (!Array.isArray(sent)) return void fault("harus berupa daftar");
      return sent.flatMap((item: unknown, index) => {
        const value = one.read(item, (what, within = "") => fault(what, `[${index}]${within}`), isJson);
        return value === undefined ? [] : [value];
      });
    },
  };
}

/** An object within JSON. */
export function object<F extends Fields>(fields: F): Kind<Values<F>> {
  return {
    read(sent, fault, isJson) {
      if (typeof sent !== "object" || sent === null) return void fault("harus berupa objek");
      return readFields(fields, new Map(Object.entries(sent)), (what, within) => fault(what, `.${within}`), isJson);
    },
  };
}

/** Which page of a list, and how long a page is. */
export const paging = { page: optional(whole), paginate: optional(whole) };

function kind<T>(name: string, read: (sent: unknown, isJson: boolean) => T | undefined): Kind<T> {
  return {
    read(sent, fault, isJson) {
      const value = read(sent, isJson);
      if (value === undefined) fault(Array.isArray(sent) ? "dikirim lebih dari sekali" : `harus berupa ${name}`);
      return value;
    },
  };
}

/** Reads what a request brought. With any fault, the values are worth nothing. */
export async function readGiven<T extends Takes>(
  { query = {}, form, json }: T,
  request: HonoRequest,
): Promise<{ given: Given<T>; faults: readonly string[] }> {
  const faults: string[] = [];
  const fault: Fault = (what, within = "isi permintaan") => void faults.push(`${within} ${what}`);
  const fromQuery = readFields(query, grouped(new URL(request.url).searchParams), fault, false);

  const isJson = request.header("content-type")?.startsWith("application/json") ?? false;
  if (isJson !== !!json && (isJson || json)) fault(`harus ${json ? "JSON" : "formulir"}`);
  const sent = await (isJson ? jsonOf(request) : formOf(request));
  const fromBody = readFields(json ?? form ?? {}, sent, fault, isJson);
  return { given: { ...fromQuery, ...fromBody } as Given<T>, faults };
}

function readFields<F extends Fields>(
  fields: F,
  sent: ReadonlyMap<string, unknown>,
  fault: Fault,
  isJson: boolean,
): Values<F> {
  for (const name of sent.keys()) if (!Object.hasOwn(fields, name)) fault("tidak dikenal", name);
  const values = Object.entries(fields).map(([name, { isOptional, read }]) => {
    if (sent.has(name)) return [name, read(sent.get(name), (what, within = "") => fault(what, name + within), isJson)];
    if (!isOptional) fault("wajib diisi", name);
    return [name, undefined];
  });
  return Object.fromEntries(values);
}

async function jsonOf(request: HonoRequest): Promise<ReadonlyMap<string, unknown>> {
  const json: unknown = await request.json().catch(() => null);
  return new Map(typeof json === "object" && json !== null ? Object.entries(json) : []);
}

async function formOf(request: HonoRequest): Promise<ReadonlyMap<string, unknown>> {
  const isForm = /^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(
    request.header("content-type") ?? "",
  );
  return isForm ? grouped(await request.formData()) : new Map();
}

/** The values by name; several of one name, or one with brackets, as an array. */
function grouped(entries: Iterable<[name: string, value: unknown]>): ReadonlyMap<string, unknown> {
  const values = new Map<string, unknown>();
  for (const [written, value] of entries) {
    const name = written.replace(/\[\d*\]$/, "");
    const before = values.get(name);
    if (before === undefined && name === written) values.set(name, value);
    else values.set(name, before === undefined ? [value] : [before, value].flat());
  }
  return values;
}
