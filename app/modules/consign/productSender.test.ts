import { beforeEach, expect, test } from "vitest";
import { session, sessionSignal } from "@/core/session";
import { calls, named, openMarket, photo, rule, signIn } from "@/marketForTests";
import { ProductSender } from "./productSender";

const card = (name = "Kartu Naga") => ({
  fields: {
    name,
    category_id: "50",
    price: "50000",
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
  },
  isGameProduct: false,
  identityPhoto: null,
});
const completion = (description: string, isDraft = false) => ({
  isDraft,
  fields: { condition: "1", description, is_warranty: "inactive", warranty_date: "", is_draft: String(isDraft) },
  isGameProduct: false,
  identityPhoto: null,
});
const lose = (path: string, lookUp: string) =>
  Promise.all([
    rule({ path, times: 1, drop: true, acts: true }),
    rule({ method: "GET", path: lookUp, times: 1, drop: true }),
  ]);

let sender: ProductSender;
let own: AbortSignal;
beforeEach(async () => {
  await openMarket();
  sender = new ProductSender();
  own = sessionSignal();
});

test("creates, submits and uploads once, also when a request and the check after it get no response", async () => {
  // the first request for drafts succeeds: it lists the drafts that exist before the product is created
  await rule({ path: "/product", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/product/status/draft", times: 1 });
  await rule({ method: "GET", path: "/product/status/draft", times: 2, drop: true });
  for (const _ of [1, 2]) await expect(sender.save(card(), own)).rejects.toThrow();
  await sender.save(card("Kartu Naga Emas"), own);
  expect([named("Kartu Naga").length, named("Kartu Naga Emas").length]).toEqual([0, 1]);

  await lose("/product/review/*", "/product/*");
  await expect(sender.complete(completion("Mulus"), own)).rejects.toThrow();
  await sender.complete(completion("Mulus"), own);
  const file = photo();
  await lose("/product/upload/*", "/product/*");
  await expect(sender.sendPhoto(file, own)).rejects.toThrow();
  await sender.sendPhoto(file, own);
  expect(named("Kartu Naga Emas")).toMatchObject([{ status: "request", product: { pictures: [{}] } }]);
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 1]);
});

test.each([
  ["404", { status: 404, body: { success: false, message: "Produk tidak ditemukan" } }],
  ["a refusal", { body: { success: false, message: "Belum ada produk" } }],
  ["null", { body: { success: true, data: null } }],
])("creates the first product when the server reports an empty list of drafts with %s", async (_, answer) => {
  await rule({ method: "GET", path: "/product/status/draft", times: 1, ...answer });
  await sender.save(card(), own);
  expect(named("Kartu Naga")).toHaveLength(1);
});

test("on a retry, sends what never arrived, and doesn't mistake an older product for the new one", async () => {
  await sender.save(card(), own);
  await rule({ path: "/product", times: 1, drop: true });
  const second = new ProductSender();
  await expect(second.save(card(), own)).rejects.toThrow();
  await second.save(card(), own);
  expect(named("Kartu Naga")).toHaveLength(2);

  await second.complete(completion("Mulus"), own);
  await rule({ path: "/product/review/*", times: 1, drop: true });
  await expect(second.complete(completion("Ada goresan"), own)).rejects.toThrow();
  await second.complete(completion("Ada goresan"), own);
  expect(named("Kartu Naga").map(({ product }) => product.description)).toContain("Ada goresan");
});

test("does not mistake an earlier submission for a corrected submission that never arrived", async () => {
  await sender.save(card(), own);
  await lose("/product/review/*", "/product/*");
  await expect(sender.complete(completion("Mulus"), own)).rejects.toThrow();
  await rule({ path: "/product/review/*", times: 1, drop: true });
  await expect(sender.complete(completion("Ada goresan"), own)).rejects.toThrow();
  await sender.complete(completion("Ada goresan"), own);
  expect(named("Kartu Naga")).toMatchObject([{ status: "request", product: { description: "Ada goresan" } }]);
});

test("returns no older product in place of the new product when the list of drafts is refused with 429", async () => {
  await sender.save(card(), own);
  await rule({ method: "GET", path: "/product/status/draft", times: 1, status: 429, body: { message: "Slow down" } });
  await rule({ path: "/product", times: 1, drop: true });
  const second = new ProductSender();
  for (const _ of [1, 2]) await expect(second.save(card(), own)).rejects.toThrow();
  await second.save(card(), own);
  expect(named("Kartu Naga")).toHaveLength(2);
});

test("sends nothing after the member's session has ended", async () => {
  await sender.save(card(), own);
  await sender.complete(completion("Mulus"), own);
  await session.end();
  await signIn("kolektor@velunda.test");
  await expect(sender.sendPhoto(photo(), own)).rejects.toThrow();
  await expect(sender.complete(completion("Ada goresan"), own)).rejects.toThrow();
  await expect(new ProductSender().save(card(), own)).rejects.toThrow();
  expect([await calls(/POST .*review/), await calls(/upload/), await calls(/POST .*product$/)]).toEqual([1, 0, 1]);
});

test("creates one draft when the response to the first try can't be read", async () => {
  await rule({ path: "/product", times: 1, acts: true, status: 200, body: { success: true, data: null } });
  await sender.save(card(), own).catch(() => sender.save(card(), own));
  expect(named("Kartu Naga")).toHaveLength(1);
});
