/*
 * Checks the rules of the form's first and last step: which inputs count as problems, and which
 * request fields are built from them. Each test fills a `ConsignDetails` with just the inputs that
 * matter, leaves the rest to the defaults of the record, and calls the functions directly.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { SalesTypeIdsModel, SubCategoryModel } from "./consign.model";
import {
  basicsFields,
  basicsProblems,
  ConsignDetails,
  completingFields,
  lastProblems,
  priceProblem,
} from "./consignDetails";

/**
 * The problem functions return a key for each checked field, with undefined if it is fine. Names
 * come out in key order, so expected lists must keep that order, such as weight before stock.
 */
const lacks = (problems: object) =>
  Object.entries(problems).flatMap(([name, problem]) => (problem === undefined ? [] : [name]));
const card = { productName: "Kartu Naga", weight: "100", stock: "1" };
const game = SubCategoryModel({ id: 56 });

test.each([
  [{}, []],
  [{ productName: "  " }, ["productName"]],
  [{ productName: "Kartu 🔥" }, ["productName"]],
  [{ weight: "0", stock: "" }, ["weight", "stock"]],
  [{ weight: "", selectedSubCategory: game }, []],
])("the first step with %j reports problems in %j", (changes, missing) =>
  expect(lacks(basicsProblems(ConsignDetails({ ...card, ...changes })))).toEqual(missing),
);

test.each([
  ["Mulus", null, false, []],
  ["", null, false, ["productDescription"]],
  ["Mulus", null, true, ["warranty"]],
  ["Mulus", "2026-01-05T00:00:00.000", true, []],
])(
  "the last step with description %j, warranty date %s and warranty switched on = %s reports problems in %j",
  (text, warranty, isOn, missing) =>
    expect(lacks(lastProblems(ConsignDetails({ productDescription: text, warranty }), isOn))).toEqual(missing),
);

// Both sides are trimmed before the comparison, so the extra space after "Server:" still counts as
// unchanged. "Jumlah skin: 12" differs from the template and passes.
test("treats an unchanged template as an empty description", () => {
  const selectedSubCategory = SubCategoryModel({ id: 56, specification: "Jenis:\nServer:" });
  const salesTypes = [SalesTypeIdsModel({ id: 3, descriptionTemplate: "Jumlah skin:" })];
  const isEmpty = ["Jenis:\nServer: ", "Jumlah skin:", "-", "Jumlah skin: 12"].map((productDescription) => {
    const details = ConsignDetails({ productDescription, selectedSubCategory, selectedSalesTypeId: 3 });
    return !!lastProblems(details, false, salesTypes).productDescription;
  });
  expect(isEmpty).toEqual([true, true, true, false]);
});

// The last price is a multiple of 5,000, but exceeds the largest safe integer, which is checked
// first. "0" passes here because `lacksPrice` handles a missing price.
test.each([
  ["15000", undefined],
  ["0", undefined],
  ["1234", "Pengajuan harga harus kelipatan Rp5.000."],
  ["90000000000000000", "Harganya terlalu tinggi. Cek lagi angkanya ya."],
])("checks the price %s from the keypad and returns %s", (digits, problem) =>
  expect(priceProblem(digits)).toBe(problem),
);

test("sends an unknown price as 0 for a new product, and keeps the price of a saved product", () => {
  const details = ConsignDetails({ ...card, price: 50_000, isUnsetPrice: true });
  const product = ProductModel({ isOutright: 1 });
  expect(basicsFields(details, { product: null, isSaved: false, saleType: "regular" })).toMatchObject({
    price: "0",
    is_unset_price: "1",
    is_outright: "0",
    category_id: "null",
    length: "1",
  });
  // The saved product's `isOutright` outweighs the sale type "regular", and the price is sent
  // although `isUnsetPrice` is still true.
  expect(basicsFields(details, { product, isSaved: true, saleType: "regular" })).toMatchObject({
    price: "50000",
    is_outright: "1",
  });
});

test("sends the end date of the warranty exactly as it was chosen", () => {
  const warranty = "2026-01-05T00:00:00.000";
  expect(completingFields(ConsignDetails({ warranty }), true)).toMatchObject({
    is_warranty: "active",
    warranty_date: warranty,
    is_draft: "true",
  });
});

test("sends the e-mail of the account only for a game account", () => {
  const email = "a@velunda.test";
  // Each pair holds the result for the first step, then for the last step. Searching the values
  // keeps the check independent of the field's name.
  const handedIn = [55, 56, 50].map((id) => {
    const details = ConsignDetails({ selectedSubCategory: SubCategoryModel({ id }), email });
    const first = basicsFields(details, { product: null, isSaved: true, saleType: "regular" });
    return [first, completingFields(details, false)].map((fields) => Object.values(fields).includes(email));
  });
  expect(handedIn).toEqual([
    [true, true],
    [false, false],
    [false, false],
  ]);
});
