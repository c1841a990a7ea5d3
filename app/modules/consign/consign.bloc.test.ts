import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { fileFromBlob } from "@/platform/files";
import { pageStorage } from "@/platform/pageStorage";
import { createSandbox, type Sandbox } from "../../../sandbox/app";
import type { LoggedCall } from "../../../sandbox/gate";
import { Tester } from "../../../sandbox/tester";
import type { Consignment } from "../../../sandbox/world/consignments";
import { ConsignBloc, ConsignEvent, confirmedFeeOf, feeOf } from "./consign.bloc";
import { VoucherEvent } from "./voucher.bloc";

vi.mock("@/core/settings", () => ({
  settings: { apiUrl: "http://pasar/v1", apiKey: "kunci-sandbox", storageUrl: "http://pasar/storage" },
}));
vi.mock("@/core/log");
vi.mock("@/ui/showFailure");
vi.mock("@/ui/snackBar");
vi.mock("@/platform/pageStorage", () => {
  const shelf = new Map<string, unknown>();
  return {
    pageStorage: {
      read: async (name: string) => shelf.get(name),
      write: async (name: string, value: unknown) => void shelf.set(name, value),
      remove: async (name: string) => void shelf.delete(name),
      clear: async () => shelf.clear(),
    },
  };
});

let sandbox: Sandbox;
beforeEach(async () => {
  sandbox = createSandbox();
  await pageStorage.clear();
  vi.stubGlobal("fetch", (url: string, request: RequestInit) => sandbox.fetch(new Request(url, request)));
  const member = { email: "penjual@velunda.test", password: "Velunda123" };
  const { body } = await new Tester(sandbox).post("/login", member);
  await session.begin(body.access_token);
});

const rule = (body: object) =>
  sandbox.request("/__sandbox/rules", { method: "POST", body: JSON.stringify({ method: "POST", ...body }) });
async function calls(path: RegExp): Promise<number> {
  const log: LoggedCall[] = await (await sandbox.request("/__sandbox/requests")).json();
  expect(log.flatMap(({ faults }) => faults)).toEqual([]);
  return log.filter((call) => path.test(`${call.method} ${call.path}`)).length;
}
const consigned = (isWanted: (one: Consignment) => boolean) =>
  [...sandbox.world.consignments.values()].filter(isWanted);
const named = (title: string) => consigned(({ product }) => product.title === title);

const photo = () => fileFromBlob(new Blob([new Uint8Array([0xff, 0xd8, 0xff])]), "foto.jpg");
const opened = async (productId?: number) => {
  const form = new ConsignBloc({ productId });
  await vi.waitUntil(() => form.state.references.status === "there" && form.state.rangeFee.status === "there");
  return form;
};
/** A trading card in a new form, ready to be saved. */
async function filled() {
  const form = await opened();
  const category = valueIn(form.state.references)?.categories.find(({ id }) => id === 3);
  await form.add(ConsignEvent.onCategorySelected({ category: category! }));
  const subCategory = valueIn(form.state.subCategories)?.find(({ id }) => id === 50);
  await form.add(ConsignEvent.onSubCategorySelected({ subCategory: subCategory! }));
  await form.add(ConsignEvent.change({ productName: "Kartu Naga", weight: "100", stock: "1", price: 1_000_000 }));
  return form;
}
/** The same, saved up to its photos. */
async function saved(...places: number[]) {
  const form = await filled();
  await form.add(ConsignEvent.save());
  for (const index of places) await form.add(ConsignEvent.addImageUpload({ index, file: photo() }));
  return form;
}

test("a product is handed in once with its photos, however often somebody taps", async () => {
  const form = await saved(0, 3);
  expect(form.state.step).toBe(2);
  const taps = [false, true, false].map((isDraft) => form.add(ConsignEvent.uploadProduct({ isDraft })));
  await Promise.all(taps);
  expect(form.state.uploading).toMatchObject({ status: "there", value: { isDraft: false } });
  expect(named("Kartu Naga")).toMatchObject([
    { status: "request", product: { pictures: [{}, {}], cardType: "graded" } },
  ]);
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 2]);
});

test("the fee follows the price and the voucher", async () => {
  const form = await saved();
  expect(feeOf(form.state)).toMatchObject({ fee: 40_000, finalFee: 32_000, forYou: 968_000 });
  await form.vouchers.add(VoucherEvent.submitVoucher({ code: "FEE50" }));
  await vi.waitUntil(() => form.state.details.voucher);
  expect(confirmedFeeOf(form.state).finalFee).toBe(16_000);
  await form.add(ConsignEvent.save());
  for (const _ of ["saved", "and changed"]) {
    const again = await opened(form.state.productId!);
    expect(confirmedFeeOf(again.state).finalFee).toBe(16_000);
    await again.add(ConsignEvent.save());
  }
  await form.add(ConsignEvent.change({ price: 2_000_000_000 }));
  expect(() => confirmedFeeOf(form.state)).toThrow("Fee untuk harga ini belum tersedia");
});

test("a photo that did not arrive is sent again alone, the product not at all", async () => {
  const form = await saved(0, 1, 2);
  await rule({ path: "/product/upload/*", status: 500, times: 1 });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state.uploading).toMatchObject({
    reason: { message: "1 foto Kartu Naga gagal di-upload. Coba lagi dari Upload Produk ya." },
  });
  expect(form.state.imagePaths.slice(0, 3)).toMatchObject([{ upload: { status: "failed" } }, { isUploaded: true }, {}]);
  await form.add(ConsignEvent.uploadImage({ index: 0 }));
  expect(form.state.uploading?.status).toBe("there");
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 4]);
});

test("without a connection nobody waits for each photo", async () => {
  const form = await saved(0, 1, 2);
  await rule({ path: "/product/upload/*", drop: true });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state.uploading).toMatchObject({
    reason: { message: "3 foto Kartu Naga gagal di-upload. Coba lagi dari Upload Produk ya." },
  });
  expect(await calls(/upload/)).toBe(1);
});

test.each([
  ["a product", "/product", 0],
  ["a photo", "/product/upload/*", 1],
])("%s whose answer got lost is not sent twice", async (_, path, photos) => {
  await rule({ path, times: 1, drop: true, acts: true });
  const form = await saved(0);
  if (photos) await form.add(ConsignEvent.uploadProduct({ isDraft: true }));
  expect((photos ? form.state.uploading : form.state.saving)?.status).toBe("there");
  expect(named("Kartu Naga").map(({ product }) => product.pictures.length)).toEqual([photos]);
});

test("nothing goes out twice while the connection comes and goes", async () => {
  const form = await filled();
  await form.add(ConsignEvent.change({ productName: "Kartu Naga " }));
  const tryThrice = async (path: string, lookUp: string, event: Parameters<typeof form.add>[0]) => {
    await rule({ path, times: 1, drop: true, acts: true });
    await rule({ method: "GET", path: lookUp, times: 2, drop: true });
    for (const _ of [1, 2, 3]) await form.add(event);
  };
  await tryThrice("/product", "/product/status/draft", ConsignEvent.save());
  await form.add(ConsignEvent.addImageUpload({ index: 0, file: photo() }));
  await tryThrice("/product/review/*", "/product/*", ConsignEvent.uploadProduct({ isDraft: false }));
  expect([form.state.saving?.status, form.state.uploading?.status]).toEqual(["there", "there"]);
  expect(named("Kartu Naga")).toMatchObject([{ status: "request", product: { pictures: [{}] } }]);
  expect(await calls(/review/)).toBe(1);
});

test("a product whose category is gone is opened again to get another", async () => {
  const [draft] = consigned(({ status }) => status === "draft");
  await rule({ method: "GET", path: "/ref_product_category/*", status: 404 });
  const form = await opened(draft?.product.id);
  expect(form.state).toMatchObject({
    productId: draft?.product.id,
    details: { productName: draft?.product.title, selectedCategory: null },
  });
});

test("who leaves while the photos are on their way loses none", async () => {
  const form = await saved(0, 1, 2);
  form.listen((_, { imagePaths }) => imagePaths[0]?.upload && form.close());
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state.uploading?.status).toBe("waiting");
  expect(named("Kartu Naga")[0]?.product.pictures).toHaveLength(3);
});

test("a photo that fails after its seller has left waits in the next form, alone", async () => {
  const form = await saved(0, 1, 2);
  await rule({ path: "/product/upload/*", status: 500, times: 1 });
  form.listen((_, { imagePaths }) => imagePaths[0]?.upload && form.close());
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  await vi.waitUntil(() => pageStorage.read("unfinished-product"));
  const next = await opened();
  expect(next.state.productId).toBe(form.state.productId);
  expect(next.state.imagePaths.slice(0, 4)).toMatchObject([
    { file: null },
    { file: null },
    { isUploaded: false },
    null,
  ]);
});

test("a refused deletion brings back its photo, but never over a newer one", async () => {
  const [returned] = consigned(({ status }) => status === "return");
  const form = await opened(returned?.product.id);
  const [first] = form.state.imagePaths;
  await rule({ method: "DELETE", path: "/image/*", status: 500, delay: 20 });
  const removals = [0, 1].map((index) => form.add(ConsignEvent.removeImageUpload({ index })));
  const file = photo();
  await form.add(ConsignEvent.addImageUpload({ index: 1, file }));
  expect(form.state.imagePaths.slice(0, 2)).toMatchObject([null, { file }]);
  await Promise.all(removals);
  expect(form.state.imagePaths.slice(0, 2)).toMatchObject([first, { file }]);
});

test("a saved product keeps its packing, and its sales type belongs to its own game", async () => {
  const [account] = consigned(({ product }) => product.category.id === 55);
  Object.assign(account!, { isInsured: true, game: { id: 1, salesType: 11 } });
  const form = await opened(account?.product.id);
  expect(form.state.details).toMatchObject({ isInsurance: true, selectedGameId: 1, selectedSalesTypeId: 11 });
  const choices = [];
  for (const gameId of [2, 1]) {
    await form.add(ConsignEvent.getSalesTypeIds({ gameId }));
    choices.push(form.state.details.selectedSalesTypeId);
  }
  expect(choices).toEqual([null, 11]);
});

test("what was entered outlives the app's end, and the draft's deletion by another device", async () => {
  const ended = await saved(1, 4);
  await ended.add(ConsignEvent.nextStep());
  await ended.add(ConsignEvent.change({ productDescription: "Mulus" }));
  await vi.waitUntil(async () => JSON.stringify(await pageStorage.read("unfinished-product"))?.includes("Mulus"));

  const form = await opened();
  const { productId } = ended.state;
  expect(form.state).toMatchObject({ step: 3, productId, details: { productDescription: "Mulus" } });
  expect(form.state.imagePaths.flatMap((one, place) => (one ? [place] : []))).toEqual([1, 4]);

  sandbox.world.consignments.delete(productId!);
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state).toMatchObject({ step: 1, productId: null, uploading: { status: "failed" } });
  await form.add(ConsignEvent.save());
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(named("Kartu Naga")).toMatchObject([{ status: "request", product: { pictures: [{}, {}] } }]);
  expect((await opened()).state).toMatchObject({ step: 1, productId: null });
});
