/*
 * Drives the showcase form's bloc through whole saves and compares the outcome with the records in
 * `world`, which some tests also change directly to act as a second phone. `rule` delays chosen
 * requests, drops their responses or replaces them, and `calls` counts the requests that match a
 * pattern. Rules meant for a save are set after the form has opened, because opening already sends
 * requests of its own.
 */
import { expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { calls, openMarket, photo, rule, signIn } from "@/marketForTests";
import { showSnackBar } from "@/ui/popups/snackBar";
import { OwnShowcasesBloc } from "./ownShowcases.bloc";
import { ShowcaseFormBloc, ShowcaseFormEvent } from "./showcaseForm.bloc";

// Vitest hoists this call above the imports, so the blocs get the mocked snack bar too.
vi.mock("@/ui/popups/snackBar");

/**
 * Waits because a save merges the input with the loaded showcase; before that, `#overPresent`
 * would send the input as it is. A null id loads as null, so the wait ends as well.
 */
const opened = async (showcaseId: number | null) => {
  const form = new ShowcaseFormBloc(showcaseId);
  await vi.waitUntil(() => form.state.selectedShowcase.status === "there");
  return form;
};

// 27 products exceed the 20 of the first request, so `getWholeShowcase` must page through the
// rest. A save sends the full list of ids: without paging, 7 products would drop out.
test("keeps all products of a large showcase when only its name changes", async () => {
  const { world } = await openMarket();
  const showcase = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const products = [...world.products.values()].filter(({ store }) => store?.id === 1).slice(0, 27);
  showcase.products = new Set(products);
  const form = await opened(showcase.id);
  const productIds = valueIn(form.state.selectedShowcase)!.products.map(({ id }) => id);
  await form.add(ShowcaseFormEvent.save({ name: "Semua", image: null, productIds }));
  expect([products.length, world.showcases.get(showcase.id)]).toMatchObject([27, { name: "Semua" }]);
  expect(world.showcases.get(showcase.id)?.products.size).toBe(27);
});

// The form loads a, b, c; the other phone leaves a, b, d; the seller picks b, c, e. So a goes
// because it was deselected, d stays because the form never had it, and c isn't added because it
// was there at first. The name, unchanged in the form, gives way to the newer one.
test("keeps the products that another phone has added, and does not restore those that it has removed", async () => {
  const { world } = await openMarket();
  const showcase = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const [a, b, c, d, e] = [...world.products.values()].filter(({ store }) => store?.id === 1);
  showcase.products = new Set([a!, b!, c!]);
  const form = await opened(showcase.id);
  showcase.name = "Dari HP lain";
  showcase.products = new Set([a!, b!, d!]);
  const { name } = valueIn(form.state.selectedShowcase)!;
  await form.add(ShowcaseFormEvent.save({ name: name!, image: null, productIds: [b!.id, c!.id, e!.id] }));
  expect([showcase.name, showcase.products]).toEqual(["Dari HP lain", new Set([b, d, e])]);
});

test("undoes a change that was saved without a response", async () => {
  const { world } = await openMarket();
  const showcase = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const [a, b] = [...world.products.values()].filter(({ store }) => store?.id === 1);
  showcase.products = new Set([a!]);
  const { id, name } = showcase;
  const form = await opened(id);
  // The change takes effect, but its response is lost. The first GET, from `#overPresent`, passes;
  // the second, the check in `#update`, is lost too, so the outcome stays unknown.
  await rule({ path: `/storefront/${id}`, times: 1, drop: true, acts: true });
  await rule({ method: "GET", path: `/storefront/detail/${id}`, times: 1 });
  await rule({ method: "GET", path: `/storefront/detail/${id}`, times: 1, drop: true });
  await form.add(ShowcaseFormEvent.save({ name: "Baru", image: null, productIds: [a!.id, b!.id] }));
  expect([showcase.name, form.state.saving?.status]).toEqual(["Baru", "failed"]);
  // A merge would keep b and "Baru" as if another phone had set them. `#isInDoubt` skips it, so
  // exactly this input is sent.
  await form.add(ShowcaseFormEvent.save({ name, image: null, productIds: [a!.id] }));
  expect([showcase.name, showcase.products]).toEqual([name, new Set([a])]);
});

test("creates a showcase once, also when the request and the check after it get no response", async () => {
  const { world } = await openMarket();
  const before = world.showcases.size;
  const form = await opened(null);
  await rule({ path: "/storefront", times: 1, drop: true, acts: true });
  // The first GET lists the existing showcases before the POST; the second looks for the new one
  // after it.
  await rule({ method: "GET", path: "/storefront/1", times: 1 });
  await rule({ method: "GET", path: "/storefront/1", times: 1, drop: true });
  const details = { name: "Mouse", image: photo(), productIds: [] };
  await form.add(ShowcaseFormEvent.save(details));
  expect(form.state.saving?.status).toBe("failed");
  await signIn("penjual@velunda.test"); // the session has expired meanwhile
  // `findEarlier` finds the "Mouse" of the first attempt, so this save renames it instead of
  // creating another showcase.
  await form.add(ShowcaseFormEvent.save({ ...details, name: "Tetikus" }));
  expect(form.state.saving?.status).toBe("there");
  expect([world.showcases.size, [...world.showcases.values()].at(-1)?.name]).toEqual([before + 1, "Tetikus"]);
});

// `#create` lists the existing showcases before it sends anything, so an answer treated as an
// error here would keep a seller from ever creating the first one.
test.each([
  ["404", { status: 404, body: { success: false, message: "Etalase tidak ditemukan" } }],
  ["a refusal", { body: { success: false, message: "Belum ada etalase" } }],
  ["null", { body: { success: true, data: null } }],
])("creates the first showcase when the server reports an empty list with %s", async (_, answer) => {
  const { world } = await openMarket();
  const before = world.showcases.size;
  const form = await opened(null);
  await rule({ method: "GET", path: "/storefront/1", times: 1, ...answer });
  await form.add(ShowcaseFormEvent.save({ name: "Mouse", image: photo(), productIds: [] }));
  expect(world.showcases.size).toBe(before + 1);
});

test("offers no products when the store has none and the server answers with null", async () => {
  await openMarket();
  // Set before the form opens, because the constructor requests the products at once.
  await rule({ method: "GET", path: "/storefront/list/product", body: { success: true, data: null } });
  const form = await opened(null);
  const { listProduct } = await form.until(({ listProduct }) => listProduct.status !== "waiting");
  expect(listProduct).toMatchObject({ status: "there", value: [] });
});

test("loads the list of showcases and the form above it together, before the store is known", async () => {
  const { world } = await openMarket();
  const showcase = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const list = read(OwnShowcasesBloc);
  await opened(showcase.id);
  const { listShowcase } = await list.until(({ listShowcase }) => listShowcase.status !== "waiting");
  expect(listShowcase.status).toBe("there");
});

test("creates no showcase in the store of the seller who signs in while the existing showcases are loading", async () => {
  const { world } = await openMarket();
  const next = [...world.stores.values()].find(({ id }) => id !== 1)!;
  const form = await opened(null);
  // The delay holds `#create` between taking the session's signal and sending the POST, which is
  // when the next seller signs in.
  await rule({ method: "GET", path: "/storefront/1", times: 1, delay: 500 });
  const saved = form.add(ShowcaseFormEvent.save({ name: "Mouse", image: photo(), productIds: [] }));
  await vi.waitUntil(() => calls(/GET .storefront.1/));
  await signIn(next.owner.email);
  await saved;
  expect(await calls(/POST .storefront/)).toBe(0);
});

test("sends no change of a showcase for another member who signs in while the showcase is loading", async () => {
  const { world } = await openMarket();
  const { id } = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const form = await opened(id);
  await rule({ method: "GET", path: `/storefront/detail/${id}`, delay: 300 });
  const saved = form.add(ShowcaseFormEvent.save({ name: "Baru", image: null, productIds: [] }));
  // Opening the form has already sent one such GET, so only a second one shows that the save is
  // loading the showcase.
  await vi.waitUntil(async () => (await calls(/GET .storefront.detail/)) > 1);
  await signIn("kolektor@velunda.test");
  await saved;
  expect(await calls(/POST .storefront/)).toBe(0);
});

test("tells a seller who has left the form that there was no response", async () => {
  const { world } = await openMarket();
  const { id } = [...world.showcases.values()].find(({ store }) => store.id === 1)!;
  const form = await opened(id);
  await rule({ path: `/storefront/${id}`, delay: 300, drop: true });
  // With a new picture, the check after the lost response can't confirm the change, since
  // `#update` has no way to compare pictures. The outcome stays unknown.
  const saved = form.add(ShowcaseFormEvent.save({ name: "Baru", image: photo(), productIds: [] }));
  await vi.waitUntil(() => form.state.saving);
  form.close();
  await saved;
  await vi.waitUntil(() => vi.mocked(showSnackBar).mock.calls.length);
  expect(showSnackBar).toHaveBeenCalledWith(expect.stringContaining("belum tentu berhasil"), { kind: "error" });
});
