/*
 * Checks how ProductModel turns server JSON into typed fields and back. A bad id throws, while
 * other unusable fields fall back to null or their default, so one bad value doesn't cost the
 * whole product.
 */
import { expect, test } from "vitest";
import { ProductModel } from "./product.model";

test("requires only the id", () => {
  const product = ProductModel.fromJson({ id: 7.9 });
  expect(product).toMatchObject({
    id: 7,
    description: "",
    cityName: "",
    priceDownChange: 0,
    price: null,
    images: null,
  });
  expect(product.additionalData).toEqual([]);
  expect(() => ProductModel.fromJson({ id: "tujuh" })).toThrow("ProductModel.id");
});

// Only the first "Kota " with its space is cut: "Kotamobagu" has no space there, and "Kota Kota"
// keeps its second word.
test.each([
  ["Kota Bandung", "Bandung"],
  ["Kotamobagu", "Kotamobagu"],
  ["Kota Kota", "Kota"],
  [12, "12"],
  [null, ""],
  [{}, ""],
])("shows the city %o as %o", (city_name, label) => {
  expect(ProductModel.fromJson({ id: 1, city_name }).cityName).toBe(label);
});

test("reads the server's own keys and writes them back", () => {
  const json = {
    id: 7,
    price: "250",
    is_wood_packing: 1,
    is_insurance: "1",
    snatch_duration: "2024-05-01 13:45:10",
    imageable: [{ id: 1, imageable_path: "/a.jpg" }],
    pokemon_card_type: "raw",
    complaintProductQty: 2,
    data_bidders: [{ amount: "5000" }],
    additional_data: [{ key: "server", label: "Server" }],
  };
  const product = ProductModel.fromJson(json);
  expect(product).toMatchObject({ price: 250, isWood: 1, is_insurance: 1, pokemonCardType: "raw" });
  // The server's text names no time zone and is read as UTC+7, whatever the zone of the device.
  expect(product.duration).toEqual(new Date("2024-05-01T13:45:10+07:00"));
  expect(ProductModel.fromJson(JSON.parse(JSON.stringify(product))).equals(product)).toBe(true);
});

test("ignores an invalid field and keeps the others", () => {
  const product = ProductModel.fromJson({
    id: 1,
    total_rating: "4.5",
    pokemon_card_type: "RAW",
    imageable: [{}, null],
  });
  // "RAW" fails because case counts. Neither picture has the required path, so images is null and
  // not an empty list.
  expect(product).toMatchObject({ id: 1, totalRating: 4.5, pokemonCardType: null, images: null });
});
