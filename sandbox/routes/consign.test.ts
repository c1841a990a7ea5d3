/*
 * Follows products that a seller hands in, from the draft through the staff's review to the
 * market. The seller acts through the app's routes, while `steer` gives the staff's verdicts
 * through the sandbox's control route. Where a product stands is read from the seller's lists and
 * from the public feed. Each test starts with a fresh sandbox, so the products of one test never
 * show up in another.
 */
import { beforeEach, expect, test } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { Tester } from "../tester";
import { DAY, timeText } from "../world/time";

let sandbox: Sandbox;
let seller: Tester;
beforeEach(async () => {
  sandbox = createSandbox();
  seller = await new Tester(sandbox).signIn("penjual@velunda.test");
});

const steer = (call: string, body: object) =>
  sandbox.request(`/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
/**
 * Reads the first page only, so a product further down would seem to be missing.
 */
const idsIn = async (list: string): Promise<number[]> =>
  (await seller.get(`/product/status/${list}?page=1`)).body.data.map(({ id }: { id: number }) => id);
const isInMarket = async (id: number) => (await seller.get(`/feed/public/${id}`)).status === 200;

/**
 * A complete, valid product in the form's own notation, where numbers are strings and "null"
 * stands for no choice. Tests override single fields of it.
 */
const card = {
  name: "Kartu Naga",
  category_id: "50",
  price: "350000",
  is_unset_price: "0",
  weight: "100",
  weight_unit: "gram",
  stock: "1",
  length: "1",
  width: "1",
  height: "1",
  is_wood_packing: "0",
  is_insurance: "0",
  voucher_code: "",
  is_outright: "0",
  game_id: "null",
  sales_type_id: "null",
};
const details = { condition: "3", description: "Mulus", is_warranty: "inactive", warranty_date: "" };
/**
 * These few bytes are enough to pass as a JPG, while text under the same file name is refused in a
 * later test.
 */
const photo = new File([new Uint8Array([0xff, 0xd8, 0xff])], "foto.jpg");

/**
 * Takes a product through creation, photo upload and the request for a review, in that order, as
 * the later calls need the id from the first. The statuses are checked here, so that a failure
 * shows up at its cause.
 */
async function handIn(changes = {}): Promise<number> {
  const { id } = (await seller.post("/product", { ...card, ...changes })).body.data;
  const form = new FormData();
  form.append("multifile[]", photo);
  expect((await seller.send("POST", `/product/upload/${id}`, form)).status).toBe(200);
  expect((await seller.post(`/product/review/${id}`, { ...details, is_draft: "false" })).status).toBe(200);
  return id;
}

test("lists a product as a draft, then under review, and puts it on sale once the staff has approved it", async () => {
  const { id } = (await seller.post("/product", card)).body.data;
  expect(await idsIn("draft")).toContain(id);
  await seller.post(`/product/review/${id}`, { ...details, is_draft: "false" });
  expect([await idsIn("draft"), await idsIn("under-review")]).toEqual([
    expect.not.arrayContaining([id]),
    expect.arrayContaining([id]),
  ]);
  const { expired_at } = (await seller.get(`/product/${id}`)).body.data;
  // The times are compared as strings. The limit is computed after the request, so a term of
  // exactly one day passes as well.
  expect(expired_at <= timeText(Date.now() + DAY)).toBe(true);
  expect(await isInMarket(id)).toBe(false);
  await steer(`reviews/${id}`, { verdict: "approve" });
  // The newly approved product must come first in its list, not just appear in it.
  expect([await isInMarket(id), (await idsIn("approve"))[0]]).toEqual([true, id]);
  expect((await seller.get("/feed?search=kartu%20naga&page=1")).body.data.data[0]).toMatchObject({
    id,
    price: 350_000,
  });
});

// The two accepted prices are 70% and 90% of the card's 350000.
test.each([
  ["recommend", { st_review: "approve", price_fix: "245000", is_curated: "0" }, "approve"],
  ["curate", { st_review: "approve", price_fix: "315000", is_curated: "1" }, "approve"],
  ["recommend", { st_review: "decline", price_fix: "0", is_curated: "0", is_decline_downprice: "0" }, "decline"],
])("after the staff's verdict '%s', accepts the answer %o only once", async (verdict, answer, list) => {
  const id = await handIn();
  await steer(`reviews/${id}`, { verdict });
  expect(await idsIn("change")).toContain(id);
  expect((await seller.post(`/product/action/review/${id}`, answer)).status).toBe(200);
  expect(await idsIn(list)).toContain(id);
  // The first answer has moved the product out of "change", so the same answer no longer applies.
  expect((await seller.post(`/product/action/review/${id}`, answer)).status).toBe(422);
});

test("accepts one appeal against an offer, after which the staff can make another offer", async () => {
  // With `is_unset_price` the price may be 0, which is otherwise refused, as a test below shows.
  const id = await handIn({ price: "0", is_unset_price: "1" });
  await steer(`reviews/${id}`, { verdict: "recommend" });
  expect((await seller.post(`/product/appeal/price/${id}`, { appeal_price: "400000" })).status).toBe(200);
  expect(await idsIn("appeal")).toEqual(expect.arrayContaining([id]));
  await steer(`reviews/${id}`, { verdict: "recommend" });
  // The second offer brings the product back to "change" but keeps the price of the appeal, and a
  // further appeal is refused.
  expect((await seller.get(`/product/${id}`)).body.data).toMatchObject({ st_review: "change", appeal_price: 400_000 });
  expect((await seller.post(`/product/appeal/price/${id}`, { appeal_price: "500000" })).status).toBe(422);
});

test("reviews a product by itself after a while", async () => {
  await steer("reviews", { after: 1 });
  const id = await handIn();
  // The review comes some time after the request, so the feed is asked repeatedly.
  await expect.poll(() => isInMarket(id)).toBe(true);
});

// Each row spoils one field, and the pattern makes sure that the message is about that very field.
// Category 56 fails because the card names no game.
test.each([
  [{ category_id: "null" }, /kategori/],
  [{ price: "0" }, /Harga/],
  [{ weight: "" }, /Berat/],
  [{ stock: "0" }, /Stok/],
  [{ category_id: "56" }, /Pilih game/],
])("refuses a trading card with %o, and says why", async (change, message) => {
  const { status, body } = await seller.post("/product", { ...card, ...change });
  expect([status, body.message]).toEqual([422, expect.stringMatching(message)]);
});

test("refuses photos that aren't JPG files, and lets the seller, but not a buyer, delete a photo", async () => {
  const id = await handIn();
  const form = new FormData();
  // The name ends in .jpg, so only the content can give this file away.
  form.append("multifile[]", new File(["teks"], "foto.jpg"));
  expect((await seller.send("POST", `/product/upload/${id}`, form)).body.message).toMatch(/JPG/);

  const [stored] = (await seller.get(`/product/${id}`)).body.data.imageable;
  expect((await sandbox.request(`/storage${stored.imageable_path}`)).headers.get("content-type")).toBe("image/jpeg");
  const other = await new Tester(sandbox).signIn("kolektor@velunda.test");
  // The buyer has to try first, while the photo still exists. Otherwise the refusal would prove
  // nothing.
  expect((await other.send("DELETE", `/image/${stored.id}`)).status).not.toBe(200);
  expect((await seller.send("DELETE", `/image/${stored.id}`)).status).toBe(200);
});

test("accepts a game account only with a photo of its owner", async () => {
  // The weight is empty, which is refused for a trading card but accepted here.
  const account = { ...card, category_id: "55", weight: "", game_id: "1", sales_type_id: "10" };
  const { id } = (await seller.post("/product/account-item", account)).body.data;
  const path = `/product/account-item/${id}`;
  const completion = { description: "Rank: Mythic", st_review: "request", account_identity_email: "a@velunda.test" };
  expect((await seller.post(path, completion)).body.message).toMatch(/selfie/);
  const form = new FormData();
  for (const [name, value] of Object.entries(completion)) form.append(name, value);
  // The same fields are sent again with the photo added, so the photo alone makes the difference.
  form.append("account_identity_image", photo);
  expect((await seller.send("POST", path, form)).body.data).toEqual({ id });
  expect((await seller.get(`/product/${id}`)).body.data).toMatchObject({ st_review: "request", type: "account_item" });
});

test("gives the demo seller products in every list", async () => {
  const keys =
    "all,approve,request,decline,change,inactive,sold,draft,return,expired,downprice,posted,under-review,appeal";
  // The key is passed as the message, so a failure names the empty list.
  for (const key of keys.split(",")) expect(await idsIn(key), key).not.toEqual([]);
});
