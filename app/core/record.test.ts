/*
 * These tests pin down how a record declared from one list of fields reads JSON, writes it,
 * copies, compares and prints. Most of them share StoreModel, which combines most field kinds with
 * defaults, a custom key and a list of its own type. Unreadable input is tried at three depths: a
 * single field, an item of a list and a whole record. Smaller records are declared inside the
 * tests that need other options.
 */
import { describe, expect, test } from "vitest";
import {
  bool,
  dateTime,
  int,
  itself,
  json,
  list,
  model,
  money,
  oneOf,
  type RecordOf,
  real,
  record,
  text,
  value,
} from "./record";

const CityModel = record("CityModel", { name: text({ required: true }) });
/**
 * Only `id` is required, so `{ id: 1 }` is enough to read a store. For `branches`, the record
 * passes its own `read` down as `self`, which `itself` calls for each item.
 */
const StoreModel = record("StoreModel", {
  id: int({ required: true }),
  cityName: text({ or: "" }),
  rating: real({ or: 0 }),
  isOpen: bool(),
  phone: text({ key: "phoneNumber" }),
  stock: int(),
  cities: list(CityModel),
  extra: json(),
  joinedAt: dateTime(),
  saleType: oneOf({ reg: "regular", out: "outright" }, { or: "regular" }),
  branches: list(itself),
});
type StoreModel = RecordOf<typeof StoreModel>;

describe("reading JSON", () => {
  test("reads fields by their keys and types, also in nested records of the same type", () => {
    // Conversions at work: 7.9 is cut to 7, " 12 " passes the number pattern with its spaces, and
    // null counts as missing, so `city_name` becomes "". 07:00 in Jakarta is midnight UTC.
    const store: StoreModel = StoreModel.fromJson({
      id: 7.9,
      city_name: null,
      rating: 4,
      phoneNumber: "0812",
      stock: " 12 ",
      cities: [{ name: "Bandung" }],
      joined_at: "2024-05-01 07:00:00",
      sale_type: "out",
      branches: [{ id: 8 }],
    });
    expect(store).toMatchObject({ id: 7, cityName: "", rating: 4, isOpen: null, phone: "0812", stock: 12 });
    expect(store.cities?.[0]?.name).toBe("Bandung");
    expect(store.joinedAt).toEqual(new Date("2024-05-01T00:00:00Z"));
    expect([store.saleType, store.branches?.[0]?.id]).toEqual(["outright", 8]);
  });

  // The messages name the kind of value, never the value itself, because these errors also reach
  // the log.
  test.each([
    [{}, "StoreModel.id: missing"],
    [{ id: "tujuh" }, "StoreModel.id: expected a number, got a string"],
    ["rahasia", "StoreModel: expected an object, got a string"],
  ])("for %j, throws a message without the value: %j", (json, message) => {
    expect(() => StoreModel.fromJson(json)).toThrow(new TypeError(message));
  });

  describe("with unreadable values", () => {
    const LineModel = record("LineModel", { id: int({ required: true }), name: text({ or: "-" }) });
    const linesIn = (json: unknown) =>
      list(LineModel, { required: true })
        .read(json, () => undefined)
        .map(({ id, name }) => `${id} ${name}`);

    test("leaves out only the unreadable field or list item", () => {
      // `{}` is no text, so the first name falls back to "-". "x" fails a required field, which
      // makes that whole record unreadable, and the list drops it together with the null.
      expect(linesIn([{ id: 1, name: {} }, { id: "x", name: "Kartu" }, null, { id: "3", name: "Figur" }])).toEqual([
        "1 -",
        "3 Figur",
      ]);
      expect(StoreModel.fromJson({ id: 7, sale_type: "other", cities: "Solo" })).toMatchObject({
        saleType: "regular",
        cities: null,
      });
    });

    test("throws if no item of a list can be read, instead of returning an empty list", () => {
      expect(linesIn([])).toEqual([]);
      expect(() => linesIn([null, { name: "Kartu" }])).toThrow("LineModel");
    });
  });

  // A dot followed by three digits is ambiguous, so "25.000" gives null, while "25000.00" has only
  // two and is cut to 25000. An empty text must not become 0, which `Number("")` would return.
  test.each([
    [25000, 25000],
    ["25000", 25000],
    ["25000.00", 25000],
    ["25.000", null],
    ["", null],
    ["gratis", null],
    [undefined, null],
    [Number.NaN, null],
  ])("reads the amount %o as %j", (amount, expected) => {
    expect(record("Fee", { amount: money() }).fromJson({ amount }).amount).toBe(expected);
  });
});

test("writes a record as JSON, and reads an equal record from it", () => {
  const store = StoreModel.fromJson({
    id: 1,
    joined_at: "2024-05-01 07:00:00",
    cities: [{ name: "Solo" }],
    extra: [1],
  });
  const written = JSON.parse(JSON.stringify(store));
  expect(written).toMatchObject({ id: 1, phoneNumber: null, sale_type: "reg", cities: [{ name: "Solo" }] });
  // `joined_at` is written as a UTC text and must be read back as the same moment, without a
  // second shift from Jakarta time.
  expect(StoreModel.fromJson(written).equals(store)).toBe(true);
});

test("copies a record, keeping fields that are undefined in the changes and clearing those that are null", () => {
  const store = StoreModel({ id: 1, phone: "0812", cityName: "Solo" });
  const copy = store.copyWith({ phone: null, cityName: undefined });
  expect([copy.id, copy.phone, copy.cityName]).toEqual([1, null, "Solo"]);
  expect(store.phone).toBe("0812");
  // `copyWith` freezes the copy too, so assigning to it throws.
  expect(() => Object.assign(copy, { id: 2 })).toThrow();
});

test("compares records by content at any depth, or by identity if the record says so", () => {
  const a = StoreModel.fromJson({ id: 1, extra: { a: [1, { b: 2 }] }, cities: [{ name: "Solo" }] });
  const b = StoreModel.fromJson({ id: 1, extra: { a: [1, { b: 2 }] }, cities: [{ name: "Solo" }] });
  expect(a.equals(b)).toBe(true);
  expect(a.equals(b.copyWith({ extra: { a: [1, { b: 3 }] } }))).toBe(false);
  const Ticket = record("Ticket", { id: int() }, { equality: "identity" });
  expect(Ticket({ id: 1 }).equals(Ticket({ id: 1 }))).toBe(false);
});

test("prints every field, and real numbers with a decimal point", () => {
  const Price = record("Price", {
    min: real({ or: 0 }),
    city: model(CityModel),
    tags: value<readonly string[]>(["a", "b"]),
  });
  // `min` was not given, so it prints its default 0 as "0.0"; the city prints through its own
  // `toString`.
  expect(String(Price({ city: CityModel({ name: "Solo" }) }))).toBe(
    "Price(min: 0.0, city: CityModel(name: Solo), tags: [a, b])",
  );
});
