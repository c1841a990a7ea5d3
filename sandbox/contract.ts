import type { HonoRequest } from "hono";

/**
 * The parameters that a call of the marketplace takes. They are declared with its route:
 *
 *     api.get("/places", { query: { ...paging, sort: optional(oneOf("near", "new")) } }, (c, { sort }) => …);
 *     api.post("/places", { form: { city_id: whole, is_primary: flag, photos: list(file) } }, (c, { city_id }) => …);
 *     api.post("/orders", { json: { items: list(object({ id: whole, note: optional(text) })) } }, (c, { items }) => …);
 *     api.delete("/places/:id", (c) => …); // takes nothing
 *
 * The handler gets the values in these types. The sandbox refuses a request with status 422 if a required parameter is
 * missing, or if a parameter is unknown, repeated or of another type. It prints these faults, lists them in
 * `/__sandbox/requests`, and the journey fails. Mistakes that users can make are not declared here: the handler refuses
 * them with a message for the user.
 */
export interface Takes {
  readonly query?: Fields;
  /** The fields of a form, with or without files. */
  readonly form?: Fields;
  readonly json?: Fields;
}
export type Fields = Readonly<Record<string, Kind<unknown>>>;

/** The values of the query and the body by name, as the handler gets them. */
export type Given<T extends Takes> = Values<T["query"]> & Values<T["form"]> & Values<T["json"]>;
type Values<F> = F extends Fields ? { [Name in keyof F]: F[Name] extends Kind<infer T> ? T : never } : unknown;

/** The type of a parameter. Queries and forms send all values except files as text, while JSON keeps their types. */
export interface Kind<T> {
  readonly isOptional?: true;
  /** Returns the value that was sent. Reports a wrong value to `fault`. */
  read(sent: unknown, fault: Fault, isJson: boolean): T | undefined;
}
type Fault = (what: string, within?: string) => void;

/** A text, which may be empty. */
export const text = kind("teks", (sent) => (typeof sent === "string" ? sent : undefined));
export const number = kind("angka", readNumber);
export const whole = kind("angka bulat", (sent, isJson) => {
  const value = readNumber(sent, isJson);
  return Number.isSafeInteger(value) ? value : undefined;
});
/** A boolean, which is sent as 1 or 0. */
export const flag = kind("0 atau 1", (sent, isJson) => {
  const value = readNumber(sent, isJson);
  return value === 0 || value === 1 ? value === 1 : undefined;
});
export const file = kind("berkas", (sent) => (sent instanceof File ? sent : undefined));

export function oneOf<const T extends string>(...words: readonly T[]): Kind<T> {
  return kind(`salah satu dari ${words.join(", ")}`, (sent) => words.find((word) => word === sent));
}

/** One or more numbers in one text, such as 12,7,30. */
export const numbers = kind("angka yang dipisahkan koma", (sent) => {
  const values = typeof sent === "string" ? sent.split(",").map((one) => readNumber(one, false)) : [undefined];
  return values.every((value) => value !== undefined) ? values : undefined;
});

/** A parameter that may be missing. In JSON it may also be null. */
export function optional<T>(one: Kind<T>): Kind<T | undefined> {
  return {
    isOptional: true,
    read: (sent, fault, isJson) => (isJson && sent === null ? undefined : one.read(sent, fault, isJson)),
  };
}

/** A list of values. A form numbers them, as in `photos[0]` and `photos[1]`, or leaves the brackets empty. */
export function list<T>(one: Kind<T>): Kind<readonly T[]> {
  const each = byName(one);
  return {
    read(sent, fault, isJson) {
      const isList = isJson
        ? Array.isArray(sent)
        : sent instanceof Map && [...sent.keys()].every((key) => /^\d+$/.test(key));
      if (isList) return [...(each.read(sent, fault, isJson)?.values() ?? [])];
      fault("harus berupa daftar");
      return undefined;
    },
  };
}

/** Values with any names, such as the fields that a game asks for. A form has the names in brackets. */
export function byName<T>(one: Kind<T>): Kind<ReadonlyMap<string, T>> {
  return {
    read(sent, fault, isJson) {
      const values = new Map<string, T>();
      for (const [name, item] of membersOf(sent, fault)) {
        const value = one.read(item, (what, within = "") => fault(what, `[${name}]${within}`), isJson);
        if (value !== undefined) values.set(name, value);
      }
      return values;
    },
  };
}

/** An object with fields. A form has their names in brackets: `complaints[0][qty]`. */
export function object<F extends Fields>(fields: F): Kind<Values<F>> {
  return {
    read: (sent, fault, isJson) =>
      readFields(fields, membersOf(sent, fault), (what, within) => fault(what, `[${within}]`), isJson),
  };
}

/** The number of the page of results, and the number of items on each page. */
export const paging = { page: optional(whole), paginate: optional(whole) };

/** Reads the parameters of a request. If there is any fault, the values must not be used. */
export async function readGiven<T extends Takes>(
  { query = {}, form, json }: T,
  request: HonoRequest,
): Promise<{ given: Given<T>; faults: readonly string[] }> {
  const faults: string[] = [];
  const fault: Fault = (what, within = "isi permintaan") => void faults.push(`${within} ${what}`);
  const fromQuery = readFields(query, unfold(new URL(request.url).searchParams), fault, false);

  // a GET request has no body, whatever its headers say
  const type = (request.method !== "GET" && request.header("content-type")) || "";
  const isJson = type.startsWith("application/json");
  if (isJson !== !!json && (isJson || json)) fault(`harus ${json ? "JSON" : "formulir"}`);
  const fromBody = readFields(json ?? form ?? {}, await readBody(request, type), fault, isJson);
  return { given: { ...fromQuery, ...fromBody } as Given<T>, faults };
}

async function readBody(request: HonoRequest, type: string): Promise<Members> {
  if (type.startsWith("application/json")) return membersOf(await request.json().catch(() => null), () => {});
  return /^(multipart\/form-data|application\/x-www-form-urlencoded)/.test(type)
    ? unfold(await request.formData())
    : new Map();
}

function readFields<F extends Fields>(fields: F, sent: Members, fault: Fault, isJson: boolean): Values<F> {
  for (const name of sent.keys()) if (!Object.hasOwn(fields, name)) fault("tidak dikenal", name);
  const values = Object.entries(fields).map(([name, { isOptional, read }]) => {
    if (sent.has(name)) return [name, read(sent.get(name), (what, within = "") => fault(what, name + within), isJson)];
    if (!isOptional) fault("wajib diisi", name);
    return [name, undefined];
  });
  return Object.fromEntries(values);
}

function kind<T>(name: string, read: (sent: unknown, isJson: boolean) => T | undefined): Kind<T> {
  return {
    read(sent, fault, isJson) {
      const value = read(sent, isJson);
      if (value === undefined) fault(sent instanceof Repeated ? "dikirim lebih dari sekali" : `harus berupa ${name}`);
      return value;
    },
  };
}

function readNumber(sent: unknown, isJson: boolean): number | undefined {
  const value = isJson || typeof sent !== "string" || !sent.trim() ? sent : Number(sent);
  return typeof value === "number" && Number.isFinite(value) ? value : undefined;
}

type Members = ReadonlyMap<string, unknown>;
class Repeated {}

function membersOf(sent: unknown, fault: Fault): Members {
  if (sent instanceof Map) return sent;
  if (typeof sent === "object" && sent !== null && !(sent instanceof Repeated)) return new Map(Object.entries(sent));
  fault("harus berupa objek");
  return new Map();
}

/** Returns the values of a query or form by name. Names with brackets become nested maps. */
function unfold(entries: Iterable<[name: string, value: unknown]>): Members {
  const values = new Map<string, unknown>();
  for (const [written, value] of entries) {
    put(values, written.replaceAll("]", "").split("["), value);
  }
  return values;
}

function put(members: Map<string, unknown>, [name = "", ...keys]: string[], value: unknown) {
  const key = name || String(members.size);
  const before = members.get(key);
  if (!keys.length) members.set(key, members.has(key) ? new Repeated() : value);
  else if (before instanceof Map) put(before, keys, value);
  else {
    const inner = new Map<string, unknown>();
    members.set(key, inner);
    put(inner, keys, value);
  }
}
