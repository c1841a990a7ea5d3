import { beforeEach, expect, test, vi } from "vitest";
import { calls, consigned, openMarket, rule, signIn } from "@/marketForTests";
import type { ProductModel } from "@/modules/product/product.model";
import { getProductDetail, takeOffSale, updateWeightPackaging } from "./sellerProduct.service";

beforeEach(openMarket);
/** Returns a product on sale: `seen` as the app has loaded it, and `now` as it is on the server. */
async function onSale() {
  const [consignment] = consigned(({ status, product }) => status === "approve" && product.stock > 2);
  return { seen: await getProductDetail(consignment!.product.id), now: consignment! };
}

test("takes pieces off sale without restoring pieces that were sold meanwhile", async () => {
  const { seen, now } = await onSale();
  now.product.stock = 2;
  await takeOffSale(seen, 1);
  expect(now.product.stock).toBe(1);
  await takeOffSale(seen, 2);
  expect(now.product.stock).toBe(0);
});

test("changes nothing when the current stock is unknown", async () => {
  const { seen } = await onSale();
  const body = { success: true, data: { ...seen.toJSON(), stock: null } };
  await rule({ method: "GET", path: `/product/${seen.id}`, body });
  await expect(takeOffSale(seen, 1)).rejects.toThrow("Stok produk ini belum bisa dibaca.");
  expect(await calls(/update_stock/)).toBe(0);
});

test("changes the packaging without overwriting a weight that another phone has just set", async () => {
  const { seen, now } = await onSale();
  now.product.weight = 750;
  await updateWeightPackaging(seen, { isWoodPackage: true });
  expect(now).toMatchObject({ isWoodPacked: true, product: { weight: 750 } });
});

test.each([
  ["stock", (seen: ProductModel) => takeOffSale(seen, 1)],
  ["packaging", (seen: ProductModel) => updateWeightPackaging(seen, { isWoodPackage: true })],
])("sends no change of the %s for another member who signs in while the product is loading", async (_, change) => {
  const { seen } = await onSale();
  await rule({ method: "GET", path: `/product/${seen.id}`, delay: 300 });
  const changed = expect(change(seen)).rejects.toMatchObject({ name: "AbortError" });
  await vi.waitUntil(async () => (await calls(/GET .product.\d+$/)) > 1);
  await signIn("kolektor@velunda.test");
  await changed;
  expect(await calls(/POST .product/)).toBe(0);
});
