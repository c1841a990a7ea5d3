import { describe, expect, test } from "vitest";
import {
  bool,
  dateTime,
  int,
  intOrText,
  itself,
  json,
  list,
  model,
  oneOf,
  type RecordOf,
  real,
  record,
  text,
  value,
} from "./record";

const CityModel = record("CityModel", { name: text({ required: true }) });
const StoreModel = record("StoreModel", {
  id: int({ required: true }),
  cityName: text({ or: "" }),
  rating: real({ or: 0 }),
  isOpen: bool(),
  phone: text({ key: "phoneNumber" }),
  stock: intOrText(),
  cities: list(CityModel),
  extra: json(),
  joinedAt: dateTime(),
  saleType: oneOf({ reg: "regular", out: "outright" }, { or: "regular" }),
  branches: list(itself),
});
type StoreModel = RecordOf<typeof StoreModel>;

describe("reading", () => {
  test("takes each field by its key and kind, inside itself too", () => {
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

  test.each([
    [{}, "StoreModel.id: missing"],
    [{ id: "7" }, "StoreModel.id: expected a number, got a string"],
    [{ id: 7, cities: [{ name: "Solo" }, {}] }, "StoreModel.cities: CityModel.name: missing"],
    [{ id: 7, sale_type: "other" }, "StoreModel.saleType: unknown name"],
    ["rahasia", "StoreModel: expected an object, got a string"],
  ])("%j fails and names the place, not the value", (json, message) => {
    expect(() => StoreModel.fromJson(json)).toThrow(message);
  });

  test("leniently loses what is odd and nothing else", () => {
    const LineModel = record("LineModel", { id: int({ required: true }), name: text({ or: "-" }) }, { lenient: true });
    const json = [{ id: 1, name: 7 }, { id: "2", name: "Kartu" }, null, { id: 3, name: "Figur" }];
    const lines = list(LineModel, { lenient: true, required: true }).read(json, () => undefined);
    expect(lines.map(({ id, name }) => `${id} ${name}`)).toEqual(["1 -", "3 Figur"]);
  });

  test.each([
    [250, 250],
    ["12abc", null],
    [12.5, null],
    [null, null],
  ])("a whole number or text: %j gives %j", (stock, expected) => {
    expect(StoreModel.fromJson({ id: 1, stock }).stock).toBe(expected);
  });
});

test("what was written reads back equal", () => {
  const store = StoreModel.fromJson({
    id: 1,
    joined_at: "2024-05-01 07:00:00",
    cities: [{ name: "Solo" }],
    extra: [1],
  });
  const written = JSON.parse(JSON.stringify(store));
  expect(written).toMatchObject({ id: 1, phoneNumber: null, sale_type: "reg", cities: [{ name: "Solo" }] });
  expect(StoreModel.fromJson(written).equals(store)).toBe(true);
});

test("a copy keeps what is not named and clears what is null", () => {
  const store = StoreModel({ id: 1, phone: "0812", cityName: "Solo" });
  const copy = store.copyWith({ phone: null, cityName: undefined });
  expect([copy.id, copy.phone, copy.cityName]).toEqual([1, null, "Solo"]);
  expect(store.phone).toBe("0812");
  expect(() => Object.assign(copy, { id: 2 })).toThrow();
});

test("records are equal by content, at any depth, unless they say otherwise", () => {
  const a = StoreModel.fromJson({ id: 1, extra: { a: [1, { b: 2 }] }, cities: [{ name: "Solo" }] });
  const b = StoreModel.fromJson({ id: 1, extra: { a: [1, { b: 2 }] }, cities: [{ name: "Solo" }] });
  expect(a.equals(b)).toBe(true);
  expect(a.equals(b.copyWith({ extra: { a: [1, { b: 3 }] } }))).toBe(false);
  const Ticket = record("Ticket", { id: int() }, { equality: "identity" });
  expect(Ticket({ id: 1 }).equals(Ticket({ id: 1 }))).toBe(false);
});

test("the text form names every field; real numbers keep their point", () => {
  const Price = record("Price", {
    min: real({ or: 0 }),
    city: model(CityModel),
    tags: value<readonly string[]>(["a", "b"]),
  });
  expect(String(Price({ city: CityModel({ name: "Solo" }) }))).toBe(
    "Price(min: 0.0, city: CityModel(name: Solo), tags: [a, b])",
  );
});
