/*
 * Drives the seller's product form through its events against a sandbox marketplace, which is
 * opened anew before each test. A test awaits an event and then compares the form's state, the
 * sandbox's consignments and the number of requests sent. Rules change how the sandbox answers
 * matching requests, for instance by failing one upload. The form also stores unfinished input on
 * the phone, so many tests close a form and open another to see what is restored. They first poll
 * the store for an expected text, because closing too early could leave nothing to restore.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { valueIn } from "@/core/loaded";
import { clearMemberData, identifyMembersBy, memberStore } from "@/core/member";
import { session } from "@/core/session";
import { calls, consigned, named, openMarket, photo, rule, signIn } from "@/marketForTests";
import { fileFromBlob } from "@/platform/files";
import { showFailure } from "@/ui/popups/showFailure";
import type { Sandbox } from "../../../sandbox/app";
import { ConsignBloc, ConsignEvent } from "./consign.bloc";
import { getSubCategories } from "./consign.service";
import type { ConsignDetails } from "./consignDetails";
import { confirmedFeeOf, feeOf } from "./feeOfForm";
import { findProductsWithoutPhotos, findUnfinished } from "./unfinishedProduct";
import { VoucherEvent } from "./voucher.bloc";

// Vitest hoists these calls above the imports, so the form is loaded with the mocked modules. The
// last test inspects the mocked showFailure.
vi.mock("@/ui/popups/showFailure");
vi.mock("@/ui/popups/snackBar");
vi.mock("@/platform/pageStorage");

/** The id of the signed-in member, as the profile returns it; null while the profile can't be loaded. */
let member: number | null = 1;
// The callback reads the variable each time it is called, so a test switches to another member, or
// to an unknown one, by a plain assignment.
identifyMembersBy(async () => member);

let sandbox: Sandbox;
// Without the clearing, a form left unfinished by one test would be restored in the next. The
// member is reset too, because some tests change it.
beforeEach(async () => {
  await clearMemberData();
  member = 1;
  sandbox = await openMarket();
});

/**
 * Waits for both the references and the fee ranges, since the helpers and fee checks read them
 * right away. If loading fails, the wait times out, so a test that expects such a failure has to
 * create its ConsignBloc itself.
 */
const opened = async (productId?: number) => {
  const form = new ConsignBloc({ productId });
  await vi.waitUntil(() => form.state.references.status === "there" && form.state.rangeFee.status === "there");
  return form;
};
/** Returns everything that the phone has stored of unfinished forms, as JSON. */
async function kept(): Promise<string> {
  // Joins the contents of each stored name into one text, in which tests look for a fragment such
  // as a product name. A File has no properties that JSON would write, so a photo shows up as {}.
  const names = await memberStore.names();
  return JSON.stringify(await Promise.all(names.map(memberStore.read)));
}
/** Opens a new form and enters a trading card, ready to be saved. */
async function filled() {
  // The order matters: the sub-categories are looked up in the state only after the category has
  // been selected. The price of 1,000,000 is the basis of the fees that later tests expect.
  const form = await opened();
  const category = valueIn(form.state.references)?.categories.find(({ id }) => id === 3);
  await form.add(ConsignEvent.onCategorySelected({ category: category! }));
  const subCategory = valueIn(form.state.subCategories)?.find(({ id }) => id === 50);
  await form.add(ConsignEvent.onSubCategorySelected({ subCategory: subCategory! }));
  await form.add(ConsignEvent.change({ productName: "Kartu Naga", weight: "100", stock: "1", price: 1_000_000 }));
  return form;
}
/** Enters a trading card, saves the first step, and adds a photo to each of the given slots. */
async function saved(...places: number[]) {
  // The places are slot indexes that start at 0; without any, the product is saved but has no
  // photos. Adding a photo only puts it into the form, and the upload waits for uploadProduct.
  const form = await filled();
  await form.add(ConsignEvent.save());
  for (const index of places) await form.add(ConsignEvent.addImageUpload({ index, file: photo() }));
  return form;
}

test("submits a product once, with its photos, however often the seller taps", async () => {
  const form = await saved(0, 3);
  expect(form.state.step).toBe(2);
  // The three events start without waiting for each other, and the one in the middle asks for a
  // draft. The first has to win: the product is submitted, with one review request and two uploads
  // for the photos in slots 0 and 3.
  const taps = [false, true, false].map((isDraft) => form.add(ConsignEvent.uploadProduct({ isDraft })));
  await Promise.all(taps);
  expect(form.state.uploading).toMatchObject({ status: "there", value: { isDraft: false } });
  expect(named("Kartu Naga")).toMatchObject([
    { status: "request", product: { pictures: [{}, {}], cardType: "graded" } },
  ]);
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 2]);
});

test("calculates the fee from the price, the category and the voucher, also for a saved product", async () => {
  const form = await saved();
  // At a price of 1,000,000 the fee is 40,000, or 4 percent, and the category's discount takes a
  // fifth off, which leaves 32,000. The seller gets the rest: 1,000,000 - 32,000 = 968,000.
  expect(feeOf(form.state)).toMatchObject({ fee: 40_000, finalFee: 32_000, forYou: 968_000 });
  await form.vouchers.add(VoucherEvent.submitVoucher({ code: "FEE50" }));
  await vi.waitUntil(() => form.state.details.voucher);
  // The voucher halves the discounted fee, not the full one: 32,000 / 2 = 16,000.
  expect(confirmedFeeOf(form.state).finalFee).toBe(16_000);
  await form.add(ConsignEvent.save());
  // The product is reopened twice, the second time after being saved from a reopened form. The fee
  // has to stay at 16,000, so neither the discount nor the voucher may be applied again to a fee
  // that already contains them.
  for (const _ of ["saved", "and changed"]) {
    const again = await opened(form.state.productId!);
    expect(confirmedFeeOf(again.state).finalFee).toBe(16_000);
    await again.add(ConsignEvent.save());
  }
  await form.add(ConsignEvent.change({ price: 2_000_000_000 }));
  // For a price without a known fee, confirmedFeeOf has to throw rather than return the 16,000
  // that belonged to the earlier price.
  expect(() => confirmedFeeOf(form.state)).toThrow("Fee untuk harga ini belum tersedia");
});

test("applies the voucher that the marketplace offers, unless the seller has chosen another", async () => {
  const body = { success: true, data: { voucher_code: "FEE50" } };
  await rule({ method: "GET", path: "/voucher/available/check", times: 1, body });
  const form = await opened();
  await vi.waitUntil(() => form.state.details.voucher?.code === "FEE50");

  // The delay holds the offer back for 200 ms, so the seller's own voucher is submitted before it
  // arrives. This is the order in which a late offer could overwrite a choice.
  await rule({ method: "GET", path: "/voucher/available/check", times: 1, delay: 200, body });
  const other = await opened();
  const offered = vi.waitUntil(() => other.vouchers.state.offer.voucherCode);
  await other.vouchers.add(VoucherEvent.submitVoucher({ code: "FLAT2500" }));
  await offered;
  // The offer has arrived by now, but applying it could take a moment longer. Without this pause
  // the check could pass before a wrong replacement happens.
  await new Promise((done) => setTimeout(done, 100));
  expect(other.state.details.voucher?.code).toBe("FLAT2500");
});

// A refusal or an empty answer settles that the voucher is gone, so the full 40,000 is due. A
// server error says nothing about the voucher, so it stays and halves the fee to 20,000.
test.each([
  ["was refused", { status: 422 }, 40_000],
  ["no longer exists", { body: { success: true, data: null } }, 40_000],
  ["can't be checked", { status: 500 }, 20_000],
])("shows the current fee of an unfinished product when its voucher %s", async (_, answer, finalFee) => {
  const ended = await filled();
  await ended.vouchers.add(VoucherEvent.submitVoucher({ code: "FEE50" }));
  await vi.waitUntil(async () => (await kept()).includes("FEE50"));
  ended.close();
  // Takes the category's discount away while the form is closed. The restored form must therefore
  // start from 40,000 again; a fee remembered from before would show up as 32,000, or as 16,000
  // with the voucher.
  const data = { data: [{ id: 50, name: "Kartu", is_discount: 0 }] };
  await rule({ method: "GET", path: "/ref_product_category/sub/*", body: { success: true, data } });
  await rule({ method: "GET", path: "/voucher", ...answer });
  expect(feeOf((await opened()).state)).toMatchObject({ fee: 40_000, finalFee });
});

test("restores a saved product with its saved voucher, not with a voucher that was chosen later", async () => {
  const ended = await filled();
  await ended.vouchers.add(VoucherEvent.submitVoucher({ code: "FLAT2500" }));
  await ended.add(ConsignEvent.save());
  // This second voucher is chosen after the save, so only the phone knows it, while the server
  // still has FLAT2500. The wait below makes sure that the phone really holds the conflicting
  // choice before the form closes.
  await ended.vouchers.add(VoucherEvent.submitVoucher({ code: "FEE50" }));
  await vi.waitUntil(async () => (await kept()).includes("FEE50"));
  ended.close();
  const form = await opened();
  // The fee of 2,500 comes from FLAT2500; with FEE50 it would be 16,000. Saving again then shows
  // that the restored voucher is also the one that is sent.
  expect(feeOf(form.state)?.finalFee).toBe(2_500);
  await form.add(ConsignEvent.save());
  expect(named("Kartu Naga")).toMatchObject([{ voucher: "FLAT2500" }]);
});

test("keeps the wooden crate and the insurance ticked when the seller returns to the first step", async () => {
  const form = await filled();
  await form.add(ConsignEvent.change({ isWoodPackage: true, isInsurance: true }));
  // The first pass creates the product and the second changes it, which are different requests.
  // Both have to carry the two options, and going back a step in between must not clear them.
  for (const _ of ["created", "changed"]) {
    await form.add(ConsignEvent.save());
    expect(named("Kartu Naga")).toMatchObject([{ isWoodPacked: true, isInsured: true }]);
    await form.add(ConsignEvent.previousStep());
  }
});

test("on a retry, sends only the failed photo, and not the product", async () => {
  const form = await saved(0, 1, 2);
  // Rules with a limit are used up in the order in which they were added. The one without a status
  // lets the first upload through, so that the failure hits the second photo; the third gets the
  // sandbox's normal answer.
  await rule({ path: "/product/upload/*", times: 1 });
  await rule({ path: "/product/upload/*", status: 500, times: 1 });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state.uploading).toMatchObject({ reason: { message: "1 foto Kartu Naga gagal di-upload." } });
  expect(form.state.imagePaths.slice(0, 3)).toMatchObject([
    { isUploaded: true },
    { upload: { status: "failed" } },
    { isUploaded: true },
  ]);
  await form.add(ConsignEvent.uploadImages());
  expect(form.state.uploading?.status).toBe("there");
  // Three uploads in the first round and one on the retry make four. The single review request
  // shows that the product itself was not sent again.
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 4]);
});

test("uploads no other photo if the cover fails, and shows an uploaded photo before a new photo", async () => {
  // Slot 0 stays empty, so the photo in slot 1 is the cover: the first filled slot counts, not the
  // first slot. Its failure stops the round after one upload, and the retry adds two, which makes
  // three.
  const form = await saved(1, 2);
  await rule({ path: "/product/upload/*", status: 500, times: 1 });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect([named("Kartu Naga")[0]?.product.pictures.length, await calls(/upload/)]).toEqual([0, 1]);
  await form.add(ConsignEvent.uploadImages());
  expect(await calls(/upload/)).toBe(3);

  const again = await opened(form.state.productId!);
  const [cover, second] = again.state.imagePaths;
  // The cover's slot is freed and a new photo is put into it. The remaining uploaded photo still
  // has to move to the front, and the new one comes second, because the server already holds the
  // former.
  await again.add(ConsignEvent.removeImageUpload({ index: 0 }));
  const file = photo();
  await again.add(ConsignEvent.addImageUpload({ index: 0, file }));
  expect(cover).not.toEqual(second);
  expect(again.state.imagePaths.slice(0, 2)).toMatchObject([{ id: second?.id }, { file }]);
});

test("uploads each photo once when photos are removed and added while another may have arrived", async () => {
  const form = await saved(0, 3);
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${form.state.productId}`));
  // The first upload succeeds. The second reaches the server, but its response is lost, and so is
  // the answer to the request that would show whether it arrived. The photo in slot 3 is therefore
  // in doubt when the seller tries to remove it.
  await rule({ path: "/product/upload/*", times: 1 });
  await rule({ path: "/product/upload/*", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/product/*", times: 1, drop: true });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));

  // A photo in doubt can't simply be dropped from the form, since the server may already show it.
  // The next round finds that it has arrived, so slot 3 counts as uploaded, while the photo added
  // to slot 1 fails.
  await form.add(ConsignEvent.removeImageUpload({ index: 3 }));
  await form.add(ConsignEvent.addImageUpload({ index: 1, file: photo() }));
  await rule({ path: "/product/upload/*", times: 1, drop: true });
  await form.add(ConsignEvent.uploadImages());
  expect(form.state.imagePaths.slice(0, 4)).toMatchObject([
    { isUploaded: true },
    { upload: { status: "failed" } },
    null,
    { isUploaded: true },
  ]);
  // Now only the photo in slot 1 is sent. The product ends up with three pictures: a fourth would
  // mean that a photo was uploaded twice.
  await form.add(ConsignEvent.uploadImages());
  expect(named("Kartu Naga")).toMatchObject([{ product: { pictures: [{}, {}, {}] } }]);
});

test("removes no photo that may have arrived, even if the session expires before the next try", async () => {
  const form = await saved(0);
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${form.state.productId}`));
  // Leaves the photo in doubt: the server has it, but neither the upload nor the check gets a
  // response.
  await rule({ path: "/product/upload/*", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/product/*", times: 1, drop: true });
  await form.add(ConsignEvent.uploadProduct({ isDraft: true }));
  // The expired session makes the second check fail too. That must not be read as proof that the
  // photo is missing, so removing it still has no effect.
  await rule({ method: "GET", path: "/product/*", times: 1, status: 401, body: { message: "(ETA-401)" } });
  await form.add(ConsignEvent.uploadProduct({ isDraft: true }));
  await form.add(ConsignEvent.removeImageUpload({ index: 0 }));
  expect(form.state.imagePaths[0]).not.toBeNull();
});

test("restores the photo that failed, not the photo that arrived without a response after it", async () => {
  const form = await saved();
  for (const index of [0, 1, 2]) {
    // Two bytes plus one more for each index give files of 2, 3 and 4 bytes, so a restored photo
    // can be recognised by its size.
    const file = fileFromBlob(new Blob([new Uint8Array([0xff, 0xd8]), "x".repeat(index)]), "foto.jpg");
    await form.add(ConsignEvent.addImageUpload({ index, file }));
  }
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${form.state.productId}`));
  // The three uploads end differently: the first succeeds, the second is refused, and the third
  // arrives without a response. The check after it is lost as well, so the form closes without
  // knowing about the third.
  await rule({ path: "/product/upload/*", times: 1 });
  await rule({ path: "/product/upload/*", times: 1, status: 422 });
  await rule({ path: "/product/upload/*", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/product/*", times: 1, drop: true });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  await vi.waitUntil(async () => (await kept()).includes('"photo_sent":2'));
  form.close();
  const { imagePaths } = (await opened(form.state.productId!)).state;
  // Size 3 belongs to the refused photo in slot 1. Sizes 2 or 4 would mean that the form offers a
  // photo which the server already has.
  expect(imagePaths.flatMap((one) => one?.file?.size ?? [])).toEqual([3]);
});

test("uploads no more photos after an upload that got no response, even if the cover has arrived", async () => {
  const form = await saved(0, 1, 2);
  await rule({ path: "/product/upload/*", times: 1 });
  // This rule has no limit, so each upload after the cover would go unanswered. Two calls in total
  // show that the third photo was not even tried, yet the message counts it among the 2 that
  // failed.
  await rule({ path: "/product/upload/*", drop: true });
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(form.state.uploading).toMatchObject({ reason: { message: "2 foto Kartu Naga gagal di-upload." } });
  expect(await calls(/upload/)).toBe(2);
});

test("keeps the sub-category until another is chosen, and saves a draft without a sub-category", async () => {
  const form = await filled();
  const categories = valueIn(form.state.references)?.categories ?? [];
  const lookInto = (wanted: number) =>
    form.add(ConsignEvent.onCategorySelected({ category: categories.find(({ id }) => id === wanted)! }));
  const chosen = () => [form.state.details.selectedCategory?.id, form.state.details.selectedSubCategory?.id];
  // Opening category 54 only loads its sub-categories, and the choice stays at 3 and 50. Both ids
  // change together once a sub-category is picked, so the details don't combine a category with
  // another one's sub-category.
  await lookInto(54);
  expect(chosen()).toEqual([3, 50]);
  const account = valueIn(form.state.subCategories)?.find(({ id }) => id === 55);
  await form.add(ConsignEvent.onSubCategorySelected({ subCategory: account! }));
  expect(chosen()).toEqual([54, 55]);

  const other = await opened();
  // With isUnsetPrice the product can be saved without a price. No sub-category is picked either,
  // and the reopened draft must show the category alone.
  await other.add(ConsignEvent.change({ productName: "Kartu Lama", weight: "100", stock: "1", isUnsetPrice: true }));
  await other.add(ConsignEvent.onCategorySelected({ category: categories.find(({ id }) => id === 3)! }));
  await other.add(ConsignEvent.save());
  const again = await opened(other.state.productId!);
  expect(again.state.details).toMatchObject({ selectedCategory: { id: 3 }, selectedSubCategory: null });
});

test.each([
  ["its category", "/ref_product_category/50"],
  ["the parent of its category", "/ref_product_category/sub/3"],
])("lets the seller choose another category for a saved product if %s no longer exists", async (_, path) => {
  const [draft] = consigned(({ status }) => status === "draft");
  const productId = draft!.product.id;
  // The rule has no limit, so the saved category is still missing when the form opens for the
  // second time. The new choice was not sent to the server, so category 4 can only come from the
  // phone.
  await rule({ method: "GET", path, status: 404 });
  const form = await opened(productId);
  expect(form.state).toMatchObject({
    productId,
    details: { productName: draft?.product.title, selectedCategory: null },
  });
  const other = valueIn(form.state.references)?.categories.find(({ id }) => id === 4);
  await form.add(ConsignEvent.onCategorySelected({ category: other! }));
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${productId}`));
  form.close();
  expect((await opened(productId)).state.details.selectedCategory).toMatchObject({ id: 4 });
});

/** Closes the form as soon as the upload of the first photo starts. */
const leaveEarly = (form: ConsignBloc) =>
  form.listen((last, { imagePaths }) => !last.imagePaths[0]?.upload && imagePaths[0]?.upload && form.close());

test("uploads all photos when the seller leaves the form during the upload", async () => {
  const form = await saved(0, 1, 2);
  // The form closes while the first upload is under way, so the other two have to continue without
  // it. Afterwards the phone must hold nothing for this product, or its photos would be offered
  // again.
  leaveEarly(form);
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(named("Kartu Naga")[0]?.product.pictures).toHaveLength(3);
  expect(await findUnfinished(form.state.productId)).toBeNull();
});

test("restores a photo in its own product, not in a new form, after a failed upload in the background", async () => {
  const form = await saved(0, 1, 2);
  await rule({ path: "/product/upload/*", times: 1 });
  await rule({ path: "/product/upload/*", status: 500, times: 1 });
  leaveEarly(form);
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  const { productId } = form.state;
  // The second of three uploads fails after the form has closed, so exactly one photo is left. It
  // is stored under its product's id, which is why a new form opens empty.
  await vi.waitUntil(async () => (await findUnfinished(productId))?.photos.filter(Boolean).length === 1);
  expect([...(await findProductsWithoutPhotos())]).toEqual([productId]);
  expect((await opened()).state).toMatchObject({ productId: null, details: { productName: "" } });

  const again = await opened(productId!);
  expect(again.state.imagePaths.flatMap((one) => (one?.file ? [one.upload?.status] : []))).toEqual(["failed"]);
  await again.add(ConsignEvent.uploadProduct({ isDraft: false }));
  // Three uploads in the background and one from the reopened form make four, and the product
  // needs no second review request.
  expect([await calls(/review/), await calls(/upload/)]).toEqual([1, 4]);
  expect((await findProductsWithoutPhotos()).size).toBe(0);
});

test("takes a submitted product's details from the server, and only its unsent photos from the phone", async () => {
  const form = await saved(0, 1);
  await rule({ path: "/product/upload/*", status: 500 });
  await form.add(ConsignEvent.change({ productDescription: "Mulus" }));
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  const [consignment] = named("Kartu Naga");
  const { id } = consignment!.product;

  // the staff returns the product while its form is still open
  Object.assign(consignment!, { status: "return" });
  // Only photos are left to send, but the product was returned in the meantime. It has to be
  // submitted once more, which makes this the second review request.
  await form.add(ConsignEvent.uploadImages());
  expect([consignment?.status, await calls(/review/)]).toEqual(["request", 2]);
  form.close();

  // the product is approved, and its price is lowered on the server
  Object.assign(consignment!, { status: "approve" });
  consignment!.product.price = 700_000;
  const onSale = await opened(id);
  expect(onSale.state).toMatchObject({ step: 2, isUnfinished: false, details: { price: 700_000 } });
  // The open form still believes that there is stock. Saving must move on to the photos without
  // putting the old number back, so the server's stock stays 0.
  consignment!.product.stock = 0; // sold out while the seller has the form open
  await onSale.add(ConsignEvent.previousStep());
  await onSale.add(ConsignEvent.save());
  expect([onSale.state.step, consignment?.product.stock]).toEqual([2, 0]);
  await onSale.add(ConsignEvent.uploadProduct({ isDraft: false }));
  // Still two: a product that is already approved is not submitted for review again when the
  // seller finishes the form.
  expect(await calls(/review/)).toBe(2);
  onSale.close();

  // returned once more: the product has to be submitted again, although the seller has changed nothing
  Object.assign(consignment!, { status: "return" });
  // Lets uploads through again after the earlier rule made them fail. The two photos kept on the
  // phone can now reach the product.
  await rule({ path: "/product/upload/*" });
  const returned = await opened(id);
  expect(returned.state).toMatchObject({ step: 1, details: { price: 700_000, productDescription: "Mulus" } });
  await returned.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(consignment).toMatchObject({ status: "request", product: { pictures: [{}, {}] } });
});

test("offers no sold pieces again when the seller changes a product on sale, unless they add pieces", async () => {
  const [consignment] = consigned(({ status, product }) => status === "approve" && product.stock > 0);
  const { product } = consignment!;
  product.stock = 5;
  const form = await opened(product.id);
  /** Saves changes while the server has this stock. Returns the title and the stock that the server has afterwards. */
  const saveAt = async (stock: number | null, changes: Partial<ConsignDetails>) => {
    // Changes the stock on the server behind the form's back, as a sale would. The form keeps its
    // own idea of the stock from one call to the next, so the calls below depend on their order.
    Object.assign(product, { stock });
    await form.add(ConsignEvent.change(changes));
    await form.add(ConsignEvent.save());
    return [product.title, product.stock];
  };
  // The form was opened with 5 pieces and two have been sold since. As the seller changed only the
  // name, 3 must remain and not 5.
  expect(await saveAt(3, { productName: "Naga" })).toEqual(["Naga", 3]);
  // The form last knew 3 pieces, so typing 6 adds some, and the typed number is used although the
  // server has only 2.
  expect(await saveAt(2, { stock: "6" })).toEqual(["Naga", 6]);
  expect(await saveAt(5, { productName: "Naga Emas" })).toEqual(["Naga Emas", 5]);
  // a stock that isn't higher than before adds no pieces: the sold pieces stay sold
  expect(await saveAt(5, { stock: "4" })).toEqual(["Naga Emas", 4]);
  // The stock is 4 after the previous call, so typing 4 adds nothing and the server's 3 stands. In
  // the next call 2 is below the known 3, so the lower 1 stands; after that 5 is above the known 1
  // and counts as new pieces.
  expect(await saveAt(3, { stock: "4" })).toEqual(["Naga Emas", 3]);
  expect(await saveAt(1, { stock: "2" })).toEqual(["Naga Emas", 1]);
  expect(await saveAt(1, { stock: "5" })).toEqual(["Naga Emas", 5]);
  // When the server reports no stock, the form falls back on its own number, which is 5 after the
  // previous call.
  expect(await saveAt(null, { productName: "Naga Biru" })).toEqual(["Naga Biru", 5]);
  // A stock of 0 makes the save fail, so the title stays as it was. The form takes over the 0,
  // which shows the seller why.
  expect(await saveAt(0, { productName: "Naga Perak" })).toEqual(["Naga Biru", 0]);
  expect(form.state).toMatchObject({ saving: { status: "failed" }, details: { stock: "0" } });
});

test("offers no sold pieces again when the seller leaves the form while the current stock is loading", async () => {
  const [consignment] = consigned(({ status, product }) => status === "approve" && product.stock > 0);
  const { product } = consignment!;
  product.stock = 5;
  const form = await opened(product.id);
  await form.add(ConsignEvent.change({ productName: "Naga" }));
  product.stock = 3;
  // The delay keeps the request for the current stock open long enough to close the form during
  // it.
  await rule({ method: "GET", path: `/product/${product.id}`, delay: 100 });
  const before = await calls(/GET .product.\d+$/);
  const saved = form.add(ConsignEvent.save());
  // Waits for one more product request than before, so the close falls between asking for the
  // stock and sending the change. The save must still finish with 3 pieces, not with the 5 that
  // the form was opened with.
  await vi.waitUntil(async () => (await calls(/GET .product.\d+$/)) > before);
  form.close();
  await saved;
  expect([product.title, product.stock]).toEqual(["Naga", 3]);
});

test("opens an empty form if the unfinished product has been submitted elsewhere, and keeps its photo", async () => {
  const form = await saved(0);
  // The empty braces are the photo in the store's JSON. Closing before they appear would leave no
  // photo to keep.
  await vi.waitUntil(async () => (await kept()).includes("{}"));
  form.close();
  const [consignment] = named("Kartu Naga");
  const { product } = Object.assign(consignment!, { status: "approve" });
  product.price = 700_000;
  expect((await opened()).state).toMatchObject({ isUnfinished: false, productId: null, details: { productName: "" } });
  // The product no longer belongs in a new form, but its photo was not sent. It stays listed, and
  // opening the product itself offers the photo as failed, next to the price from the server.
  expect([...(await findProductsWithoutPhotos())]).toEqual([product.id]);
  const { step, details, imagePaths } = (await opened(product.id)).state;
  expect([step, details.price, imagePaths[0]?.upload?.status]).toEqual([2, 700_000, "failed"]);
});

test("keeps the remaining photos for the member whose session ends during the upload", async () => {
  const form = await saved(0, 1, 2);
  await vi.waitUntil(async () => (await kept()).includes("{},{},{}"));
  await rule({ path: "/product/upload/*", delay: 50 });
  // Ends the session as soon as the first photo has arrived. The check of isLoggedIn keeps later
  // state changes from ending it again.
  form.listen((_, { imagePaths }) => {
    if (imagePaths[0]?.isUploaded && session.isLoggedIn) session.end();
  });
  leaveEarly(form);
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  // One picture and one upload show that nothing more is sent once the session has ended. The
  // other two photos are back when the same member signs in.
  expect(named("Kartu Naga")[0]?.product.pictures).toHaveLength(1);
  expect(await calls(/upload/)).toBe(1);

  await signIn("penjual@velunda.test");
  const again = await opened(form.state.productId!);
  expect(again.state.imagePaths.filter((one) => one?.file)).toHaveLength(2);
  await session.end();
  again.close();

  // The second member must not see the first one's input. Once they have used the phone, the first
  // member's unfinished product is no longer found either.
  member = 2;
  await signIn("kolektor@velunda.test");
  expect((await opened()).state).toMatchObject({ isUnfinished: false, details: { productName: "" } });
  member = 1;
  await signIn("penjual@velunda.test");
  expect(await findUnfinished(form.state.productId)).toBeNull();
});

test("keeps the unfinished new product when the seller discards changes to another product", async () => {
  const form = await filled();
  await vi.waitUntil(async () => (await kept()).includes("Kartu Naga"));
  form.close();
  const [draft] = consigned(({ status }) => status === "draft");
  const other = await opened(draft?.product.id);
  await other.add(ConsignEvent.change({ productName: "Lain" }));
  await vi.waitUntil(async () => (await kept()).includes("Lain"));
  // Discards the stored changes of this product only; the new product is kept separately. It goes
  // away when its own form calls beginAnew.
  await other.add(ConsignEvent.resetAll());
  const next = await opened();
  expect(next.state).toMatchObject({ isUnfinished: true, details: { productName: "Kartu Naga" } });
  await next.add(ConsignEvent.beginAnew());
  expect(next.state).toMatchObject({ isUnfinished: false, details: { productName: "" } });
  expect(await findUnfinished(null)).toBeNull();
});

test("restores a photo when its deletion fails, without replacing a newer photo", async () => {
  const [returned] = consigned(({ status }) => status === "return");
  const form = await opened(returned?.product.id);
  const [first] = form.state.imagePaths;
  // The delay leaves time to put a new photo into slot 1 before both deletions fail. Slot 0 is
  // still empty then and gets its photo back, whereas slot 1 keeps the new one.
  await rule({ method: "DELETE", path: "/image/*", status: 500, delay: 20 });
  const removals = [0, 1].map((index) => form.add(ConsignEvent.removeImageUpload({ index })));
  const file = photo();
  await form.add(ConsignEvent.addImageUpload({ index: 1, file }));
  expect(form.state.imagePaths.slice(0, 2)).toMatchObject([null, { file }]);
  await Promise.all(removals);
  expect(form.state.imagePaths.slice(0, 2)).toMatchObject([first, { file }]);
});

test("shows a photo whose deletion has failed in an additional slot if the seller has filled all others", async () => {
  const [returned] = consigned(({ status }) => status === "return");
  const form = await opened(returned?.product.id);
  const { imagePaths } = form.state;
  await rule({ method: "DELETE", path: "/image/*", status: 500, delay: 20 });
  const removal = form.add(ConsignEvent.removeImageUpload({ index: 0 }));
  // Slot 0 has just been freed by the removal, and the others were empty before it. Filling them
  // leaves no place for the photo whose deletion fails, so it has to go into an eleventh slot
  // instead of being lost.
  const free = [0, ...imagePaths.flatMap((one, index) => (one ? [] : [index]))];
  for (const index of free) await form.add(ConsignEvent.addImageUpload({ index, file: photo() }));
  await removal;
  expect(form.state.imagePaths).toHaveLength(11);
  expect(form.state.imagePaths).toEqual(expect.arrayContaining(imagePaths.filter(Boolean)));
});

test("restores a saved product's insurance, and its sales type only while the saved game is chosen", async () => {
  const [account] = consigned(({ product }) => product.category.id === 55);
  Object.assign(account!, { isInsured: true, game: { id: 1, salesType: 11 } });
  const form = await opened(account?.product.id);
  expect(form.state.details).toMatchObject({ isInsurance: true, selectedGameId: 1, selectedSalesTypeId: 11 });
  const choices = [];
  // Game 2 is not the saved one, so the sales type is cleared. Going back to game 1 brings the
  // saved 11 back.
  for (const gameId of [2, 1]) {
    await form.add(ConsignEvent.getSalesTypeIds({ gameId }));
    choices.push(form.state.details.selectedSalesTypeId);
  }
  expect(choices).toEqual([null, 11]);

  // game items have other sales types than game accounts
  const [item] = (await getSubCategories(54, new AbortController().signal)).filter(({ id }) => id === 56);
  // The sub-category is now 56 instead of the saved 55. Choosing the saved game again is therefore
  // not enough to bring sales type 11 back.
  await form.add(ConsignEvent.onSubCategorySelected({ subCategory: item! }));
  await form.add(ConsignEvent.getSalesTypeIds({ gameId: 1 }));
  expect(form.state.details.selectedSalesTypeId).toBeNull();
});

test("changes nothing when the seller picks the chosen sales type and sub-category again", async () => {
  const [account] = consigned(({ product }) => product.category.id === 55);
  Object.assign(account!, { game: { id: 1, salesType: 11 } });
  const form = await opened(account?.product.id);
  // Gives the form some typed text that a needless reset could wipe out. The sales types have to
  // be loaded before the snapshot, so that the comparison covers only the two repeated choices.
  await form.add(ConsignEvent.change({ productDescription: "Rank: Mythic" }));
  await vi.waitUntil(() => valueIn(form.state.salesTypeIds));
  const { details } = form.state;
  await form.add(ConsignEvent.setSelectedSalesType({ salesTypeId: 11 }));
  await form.add(ConsignEvent.onSubCategorySelected({ subCategory: details.selectedSubCategory! }));
  expect(form.state.details).toEqual(details);
});

/**
 * Sets isUnsetPrice, so that the price of 700,000 which appears later can only come from the
 * server.
 */
const typed = ConsignEvent.change({ stock: "3", isUnsetPrice: true, productDescription: "Mulus" });
test.each([
  [
    "that was saved on this phone",
    async () => {
      const form = await filled();
      await form.add(typed);
      await form.add(ConsignEvent.save());
      return form;
    },
  ],
  [
    "that was opened from the drafts",
    async () => {
      const form = await opened(consigned(({ status }) => status === "draft")[0]?.product.id);
      await form.add(typed);
      return form;
    },
  ],
])("keeps the typed details of a product %s, and takes over a newer price from another phone", async (_, begin) => {
  const form = await begin();
  const { productId } = form.state;
  // Waits until the phone holds the product as it was last saved along with the typed details. The
  // price then changes on the server, and it replaces the unset price while the stock and the
  // description stay as typed.
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${productId}`));
  form.close();
  sandbox.world.consignments.get(productId!)!.product.price = 700_000;
  const { details } = (await opened(productId!)).state;
  expect(details).toMatchObject({ price: 700_000, isUnsetPrice: false, stock: "3", productDescription: "Mulus" });
});

test.each([
  ["the first step", { method: "PUT", path: "/product/*" }, ConsignEvent.save()],
  ["a draft", { path: "/product/review/*" }, ConsignEvent.uploadProduct({ isDraft: true })],
])("restores the last typed details after %s was saved without a response", async (_, request, save) => {
  const form = await saved();
  await vi.waitUntil(async () => (await kept()).includes(`"saved_product":{"id":${form.state.productId}`));
  // The server carries out the request, but the form gets no response, so it can't tell whether
  // the price of 2,000,000 was saved.
  await rule({ ...request, times: 1, drop: true, acts: true });
  await form.add(ConsignEvent.change({ price: 2_000_000, productDescription: "Mulus" }));
  await form.add(save);
  await form.add(ConsignEvent.change({ price: 3_000_000, productDescription: "Ada goresan" }));
  await vi.waitUntil(async () => (await kept()).includes("Ada goresan"));
  form.close();
  // The server's 2,000,000 differs from the 1,000,000 that was last confirmed, but it is the
  // seller's own change and not a newer one from elsewhere. It must not replace the 3,000,000
  // typed after it.
  expect((await opened()).state.details).toMatchObject({ price: 3_000_000, productDescription: "Ada goresan" });
});

test("continues an unfinished product from its draft if the request that created it got no response", async () => {
  const ended = await filled();
  // The draft is created, but its id doesn't reach the form. One look at the list of drafts is
  // answered and the next one is lost, so the form closes without having found the draft.
  await rule({ path: "/product", times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: "/product/status/draft", times: 1 });
  await rule({ method: "GET", path: "/product/status/draft", times: 1, drop: true });
  await ended.add(ConsignEvent.save());
  await ended.add(ConsignEvent.change({ stock: "7" }));
  await vi.waitUntil(async () => (await kept()).includes('"stock":"7"'));
  ended.close();
  // Opened by the draft's id, the form must still find the input that was stored before the id was
  // known. The stock of 7 was typed after the lost request, so it can only come from the phone.
  const form = await opened(named("Kartu Naga")[0]?.product.id);
  expect(form.state.details.stock).toBe("7");
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect((await opened()).state).toMatchObject({ isUnfinished: false, details: { productName: "" } });
});

test("opens no new form until it is known whose unfinished product the phone has stored", async () => {
  const ended = await filled();
  await vi.waitUntil(async () => (await kept()).includes("Kartu Naga"));
  ended.close();

  member = null;
  await rule({ method: "GET", path: "/profile", status: 500 });
  // Created directly, because opened would wait for references that can't load here. The failure
  // has to be shown instead of an empty form, which could hide or replace the stored product.
  const form = new ConsignBloc();
  await vi.waitFor(() => expect(form.state.references).toMatchObject({ status: "failed", reason: { status: 500 } }));
  member = 1;
  // Starting again works as a retry: the member is known now, so the stored input can be restored.
  await form.add(ConsignEvent.started());
  expect(form.state.details.productName).toBe("Kartu Naga");
});

test("restores the input when the form opens again, and keeps it if another device deletes the draft", async () => {
  const ended = await saved(1, 4);
  await ended.add(ConsignEvent.nextStep());
  await ended.add(ConsignEvent.change({ productDescription: "Mulus" }));
  await vi.waitUntil(async () => (await kept()).includes("Mulus"));
  ended.close();

  const form = await opened();
  const { productId } = ended.state;
  expect(form.state).toMatchObject({ step: 3, productId, details: { productDescription: "Mulus" } });
  // The photos return to slots 1 and 4, with the gaps between them kept.
  expect(form.state.imagePaths.flatMap((one, place) => (one ? [place] : []))).toEqual([1, 4]);

  sandbox.world.consignments.delete(productId!);
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  // The draft is gone, so the form drops its id and goes back to the first step, but keeps what
  // was entered. Saving then creates a new product, to which both photos are uploaded.
  expect(form.state).toMatchObject({ step: 1, productId: null, uploading: { status: "failed" } });
  await form.add(ConsignEvent.save());
  await form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  expect(named("Kartu Naga")).toMatchObject([{ status: "request", product: { pictures: [{}, {}] } }]);
  expect((await opened()).state).toMatchObject({ step: 1, productId: null });
});

test("tells a seller who has left the form that the product may not have been submitted", async () => {
  const form = await saved(0);
  await rule({ path: "/product/review/*", drop: true });
  const sending = form.add(ConsignEvent.uploadProduct({ isDraft: false }));
  // Closing before the submission has started would test something else, so the test waits for the
  // state to show it.
  await form.until(({ uploading }) => uploading !== null);
  form.close();
  await sending;
  // A closed form can't show the failure in its own state, so it must go to a popup. The error
  // type matters, because a lost response leaves open whether the product was submitted.
  expect(showFailure).toHaveBeenLastCalledWith(expect.any(UnknownOutcomeError));
});
