import { expect, test } from "vitest";
import { ProductModel } from "../product/product.model";
import { SalesTypeIdsModel, SubCategoryModel } from "./consign.model";
import {
  basicsFields,
  basicsProblems,
  ConsignDetails,
  completingFields,
  lastProblems,
  priceProblem,
} from "./consignDetails";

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
])("the first step with %j lacks %j", (changes, missing) =>
  expect(lacks(basicsProblems(ConsignDetails({ ...card, ...changes })))).toEqual(missing),
);

test.each([
  ["Mulus", null, false, []],
  ["", null, false, ["productDescription"]],
  ["Mulus", null, true, ["warranty"]],
  ["Mulus", "2026-01-05T00:00:00.000", true, []],
])("the last step with %j and a warranty until %s lacks, when it is on (%s), %j", (text, warranty, isOn, missing) =>
  expect(lacks(lastProblems(ConsignDetails({ productDescription: text, warranty }), isOn))).toEqual(missing),
);

test("a template that stands as it was is no description", () => {
  const selectedSubCategory = SubCategoryModel({ id: 56, specification: "Jenis:\nServer:" });
  const salesTypes = [SalesTypeIdsModel({ id: 3, descriptionTemplate: "Jumlah skin:" })];
  const isEmpty = ["Jenis:\nServer: ", "Jumlah skin:", "-", "Jumlah skin: 12"].map((productDescription) => {
    const details = ConsignDetails({ productDescription, selectedSubCategory, selectedSalesTypeId: 3 });
    return !!lastProblems(details, false, salesTypes).productDescription;
  });
  expect(isEmpty).toEqual([true, true, true, false]);
});

test.each([
  ["15000", undefined],
  ["0", undefined],
  ["1234", "Pengajuan harga harus kelipatan Rp5.000."],
  ["90000000000000000", "Harganya terlalu tinggi. Cek lagi angkanya ya."],
])("%s on the keypad: %s", (digits, problem) => expect(priceProblem(digits)).toBe(problem));

test("a price that nobody knows is 0 for a new product, and stays for a saved one", () => {
  const details = ConsignDetails({ ...card, price: 50_000, isUnsetPrice: true });
  const product = ProductModel({ isOutright: 1 });
  expect(basicsFields(details, { product: null, isSaved: false, saleType: "regular" })).toMatchObject({
    price: "0",
    is_unset_price: "1",
    is_outright: "0",
    category_id: "null",
    length: "1",
  });
  expect(basicsFields(details, { product, isSaved: true, saleType: "regular" })).toMatchObject({
    price: "50000",
    is_outright: "1",
  });
});

test("the day on which a warranty ends travels as it was chosen", () => {
  const warranty = "2026-01-05T00:00:00.000";
  expect(completingFields(ConsignDetails({ warranty }), true)).toMatchObject({
    is_warranty: "active",
    warranty_date: warranty,
    is_draft: "true",
  });
});

test("only the account of a game is handed in with its owner's e-mail", () => {
  const email = "a@velunda.test";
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
