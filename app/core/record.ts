import { parseDateTime } from "./clock";
import { equal } from "./equal";
import { logError } from "./log";
import { UnreadableRecord } from "./unreadable";

/**
 * Declares a type of immutable objects. One list of fields gives the type, the JSON codec, copies with changes,
 * equality and a text form:
 *
 *     export const AddressModel = record("AddressModel", {
 *       id: int({ required: true }),
 *       cityName: text({ or: "" }), // reads "city_name"; "" if that is missing
 *       pictures: list(PictureModel),
 *     });
 *     export type AddressModel = RecordOf<typeof AddressModel>;
 *
 * A single unreadable value does no further harm: a field of the wrong type counts as missing, and a list leaves out
 * the items that can't be read. Only a required field makes its whole record unreadable.
 */
export function record<F extends Fields>(
  name: string,
  fields: F,
  { equality = "value" }: RecordOptions = {},
): RecordType<F> {
  const all = Object.entries(fields).map(([field, kind]) => ({ field, kind, key: kind.key ?? snakeCase(field) }));

  const methods = {
    copyWith(this: Loose, changes: Loose): Loose {
      const copy = Object.assign(Object.create(methods), this);
      for (const field in changes) if (changes[field] !== undefined) copy[field] = changes[field];
      return Object.freeze(copy);
    },
    equals(this: Loose, other: unknown): boolean {
      if (this === other) return true;
      if (equality === "identity" || !isMine(other)) return false;
      return all.every(({ field }) => equal(this[field], other[field]));
    },
    toJSON(this: Loose): JsonObject {
      return Object.fromEntries(all.map(({ field, kind, key }) => [key, kind.write(this[field])]));
    },
    toString(this: Loose): string {
      return `${name}(${all.map(({ field, kind }) => `${field}: ${print(this[field], kind)}`).join(", ")})`;
    },
  };
  const isMine = (value: unknown): value is Loose =>
    typeof value === "object" && value !== null && Object.getPrototypeOf(value) === methods;

  const create = (values: Loose = {}) => {
    const made = Object.create(methods);
    for (const { field, kind } of all) made[field] = values[field] === undefined ? kind.initial : values[field];
    return Object.freeze(made);
  };
  const read = (json: unknown) => {
    if (!isJsonObject(json)) throw new UnreadableRecord(`${name}: expected an object, got ${kindOf(json)}`);
    const made = Object.create(methods);
    for (const { field, kind, key } of all) {
      try {
        made[field] = kind.read(json[key], read);
      } catch (error) {
        const oddity = new UnreadableRecord(`${name}.${field}: ${error instanceof Error ? error.message : error}`);
        if (kind.isRequired) throw oddity;
        logError(name, oddity);
        made[field] = kind.initial;
      }
    }
    return Object.freeze(made);
  };
  const write = (value: Loose) => value.toJSON();
  return Object.assign(create, { fromJson: read, read, write });
}

interface RecordOptions {
  equality?: "value" | "identity";
}

/** The type of a record's values: `type AddressModel = RecordOf<typeof AddressModel>`. */
export type RecordOf<R> = R extends RecordType<infer F> ? Made<F> : never;

interface RecordType<F extends Fields> extends Codec<Made<F>> {
  /** Creates a record. Fields that are not given have their default values. */
  (values?: Partial<Values<F>>): Made<F>;
  /** Throws an `UnreadableRecord` if this is no JSON object, or if a required field is missing or can't be read. */
  fromJson(json: unknown): Made<F>;
}

/** Reads a type of value from JSON and writes it back. */
export interface Codec<T> {
  read(json: unknown, self: (json: unknown) => unknown): T;
  write(value: T): unknown;
}
export interface Field<T> extends Codec<T> {
  readonly initial: T;
  readonly isRequired?: boolean;
  /** The JSON key, if it is not the field's name in snake_case. */
  readonly key?: string;
  readonly print?: (value: T) => string;
}

interface Options<T> {
  key?: string;
  /** The default for a field that is missing, null or unreadable. */
  or?: T;
  required?: boolean;
}
/** A field is nullable unless it is required or has a default. */
type Read<T, O> = O extends { required: true } | { or: unknown } ? T : T | null;

function field<T, O extends Options<T>>(kind: Codec<T>, options?: O, print?: (value: T) => string): Field<Read<T, O>> {
  const or = (options?.or ?? null) as Read<T, O>;
  return {
    initial: or,
    isRequired: options?.required,
    key: options?.key,
    read(json, self) {
      if (json !== null && json !== undefined) return kind.read(json, self) as Read<T, O>;
      if (options?.required) throw new TypeError("missing");
      return or;
    },
    write: (value) => (value === null ? null : kind.write(value as T)),
    print: print && ((value) => (value === null ? "null" : print(value as T))),
  };
}

const plain = <T>(name: string, read: (json: unknown) => T | undefined): Codec<T> => ({
  read(json) {
    const value = read(json);
    if (value === undefined) throw new TypeError(`expected ${name}, got ${kindOf(json)}`);
    return value;
  },
  write: (value) => value,
});
/** Reads a number. The server also sends numbers as texts: 7, "7" and "25000.00". */
function number(json: unknown): number | undefined {
  const isNumber = typeof json === "string" ? /^\s*[+-]?\d+(\.\d+)?\s*$/.test(json) : Number.isFinite(json);
  return isNumber ? Number(json) : undefined;
}
const whole = (json: unknown) => {
  const value = number(json);
  return value === undefined ? undefined : Math.trunc(value);
};

const textKind = plain("a text", (json) => (typeof json === "string" ? json : undefined));

const kinds = {
  int: plain("a number", whole),
  real: plain("a number", number),
  // "25.000" may mean Rp25,000, as Indonesians write it, or Rp25, so it counts as unreadable
  money: plain("an amount", (json) => (typeof json === "string" && /\.\d{3}/.test(json) ? undefined : whole(json))),
  text: textKind,
  bool: plain("a truth value", (json) => (typeof json === "boolean" ? json : undefined)),
  json: plain<unknown>("a value", (json) => json),
  anyText: plain("a text", (json) =>
    ["string", "number", "boolean"].includes(typeof json) ? String(json) : undefined,
  ),
  dateTime: {
    read: (json) => parseDateTime(textKind.read(json, never)),
    write: (value) => value.toISOString(),
  } satisfies Codec<Date>,
};

/** A whole number. Decimals are cut off. */
export const int = <const O extends Options<number> = object>(options?: O) => field(kinds.int, options);
/**
 * An amount of rupiah. If it is missing or can't be read, it is null, never 0, and so is every total with it: see
 * `sumOf`. If a missing amount means that nothing is charged, handle that where the total is calculated.
 */
export const money = (options?: { key?: string }): Field<number | null> => field(kinds.money, options);
/** A number with decimals. It is printed with its decimal point: 50.0. */
export const real = <const O extends Options<number> = object>(options?: O) => field(kinds.real, options, realText);
export const text = <const O extends Options<string> = object>(options?: O) => field(kinds.text, options);
export const bool = <const O extends Options<boolean> = object>(options?: O) => field(kinds.bool, options);
/** Any JSON, kept unchanged and compared by content. */
export const json = <const O extends Options<unknown> = object>(options?: O) => field(kinds.json, options);
/** A text that the server may also send as a number, such as a phone number or a postal code. */
export const anyText = <const O extends Options<string> = object>(options?: O) => field(kinds.anyText, options);
/** True for true, 1 and the text "true", also in capital letters. False for anything else, such as a missing value. */
export const looseBool = (options?: { key?: string }): Field<boolean> => ({
  ...field(kinds.bool, { or: false, ...options }),
  read: parseLooseBool,
});
/** A date with a time. A text without a time zone is in Jakarta time. */
export const dateTime = <const O extends Options<Date> = object>(options?: O) => field(kinds.dateTime, options);

/** A nested record. */
export const model = <T, const O extends Options<T> = object>(kind: Codec<T>, options?: O) => field(kind, options);
/**
 * A list without the items that can't be read. If no item can be read, the whole list is unreadable, so that it doesn't
 * look empty.
 */
export const list = <T, const O extends Options<readonly T[]> = object>(kind: Codec<T>, options?: O) =>
  field<readonly T[], O>(
    {
      read(json, self) {
        if (!Array.isArray(json)) throw new TypeError(`expected a list, got ${kindOf(json)}`);
        const oddities: unknown[] = [];
        const items = json.flatMap((item) => {
          try {
            return [kind.read(item, self)];
          } catch (error) {
            oddities.push(error);
            return [];
          }
        });
        if (oddities.length && !items.length) throw oddities[0];
        for (const oddity of oddities) logError("list", oddity);
        return Object.freeze(items);
      },
      write: (items) => items.map((item) => kind.write(item)),
    },
    options,
  );
/** One of a few texts, each with its own value: `oneOf({ GRADED: "graded", RAW: "raw" })`. */
export const oneOf = <T, const O extends Options<T> = object>(meanings: Readonly<Record<string, T>>, options?: O) =>
  field<T, O>(
    {
      read(json) {
        const meaning = typeof json === "string" ? lookUp(meanings, json) : undefined;
        if (meaning === undefined) throw new TypeError("unknown name");
        return meaning;
      },
      write: (value) => Object.keys(meanings).find((name) => meanings[name] === value),
    },
    options,
  );

/** Looks up a word from outside the app. `table[word]` would also find what objects inherit, such as "constructor". */
export const lookUp = <T>(table: Readonly<Record<string, T>>, word: string | null | undefined): T | undefined =>
  word != null && Object.hasOwn(table, word) ? table[word] : undefined;

/** Stands for the record that is being declared: `children: list(itself)`. */
export const itself: Codec<Itself> = { read: (json, self) => self(json) as Itself, write: (value) => value };

/** A field that is neither read from JSON nor written to it, for example in a bloc's state. */
export const value = <T>(initial: T): Field<T> => ({ initial, read: () => initial, write: () => undefined });

/** Writes a number with a decimal point, as the server and the logs expect it: 50.0, 12.5. */
export const realText = (number: number) => (Number.isInteger(number) ? number.toFixed(1) : String(number));

/** Reads a whole number from a text or a number. Returns null for anything else, such as "12abc" or 12.5. */
export function wholeNumber(value: unknown): number | null {
  if (typeof value === "string" && /^\s*[+-]?\d+\s*$/.test(value)) return Number(value);
  return Number.isInteger(value) ? Number(value) : null;
}

const parseLooseBool = (value: unknown) => value === 1 || String(value).toLowerCase() === "true";

export type JsonObject = Readonly<Record<string, unknown>>;
export function isJsonObject(json: unknown): json is JsonObject {
  return typeof json === "object" && json !== null && !Array.isArray(json);
}

// biome-ignore lint/suspicious/noExplicitAny: a field's own type is known where the record is declared
type Fields = Readonly<Record<string, Field<any>>>;
// biome-ignore lint/suspicious/noExplicitAny: as above
type Loose = Record<string, any>;

declare const itselfBrand: unique symbol;
interface Itself {
  readonly [itselfBrand]: true;
}
type Resolve<T, R> = T extends Itself ? R : T extends readonly Itself[] ? readonly R[] : T;
type Values<F extends Fields> = {
  readonly [K in keyof F]: F[K] extends Field<infer T> ? Resolve<T, Made<F>> : never;
};
type Made<F extends Fields> = Values<F> & {
  /** Returns a copy with changes. A field that is undefined in the changes is kept, null clears it. */
  copyWith(changes: Partial<Values<F>>): Made<F>;
  equals(other: unknown): boolean;
  /** Returns the fields under their JSON keys. `JSON.stringify` calls this method. */
  toJSON(): JsonObject;
  toString(): string;
};

const never = () => undefined;

const snakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

function kindOf(json: unknown) {
  if (json === null || json === undefined) return "nothing";
  return Array.isArray(json) ? "a list" : `a ${typeof json}`;
}

function print(value: unknown, kind?: Field<unknown>): string {
  if (kind?.print) return kind.print(value);
  if (Array.isArray(value)) return `[${value.map((item) => print(item)).join(", ")}]`;
  if (isJsonObject(value) && Object.getPrototypeOf(value) === Object.prototype)
    return `{${Object.entries(value)
      .map(([key, item]) => `${key}: ${print(item)}`)
      .join(", ")}}`;
  return String(value);
}
