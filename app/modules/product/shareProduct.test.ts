/*
 * Checks the shared text in two parts: the wording before the link, and the reference encrypted in
 * the link, which is decrypted again for the comparison.
 */
import { expect, test, vi } from "vitest";
import { decryptText } from "@/core/cipher";
import { ProductModel } from "./product.model";
import { shareTextOf } from "./shareProduct";

// Vitest hoists this call above the imports, so the modules under test already see these settings
// when they load.
vi.mock("@/core/settings", () => ({
  settings: { webUrl: "https://velunda.test", cipherKey: "0123456789abcdef", cipherVector: "fedcba9876543210" },
}));
const product = (fields: object) => ProductModel.fromJson({ id: 7, name: "Kartu Naga", price: 90_000, ...fields });

test.each([
  [{}, 'Coba cek ini deh, "Kartu Naga" Hanya Rp90.000.'],
  [{ discount: 0 }, 'Coba cek ini deh, "Kartu Naga" Hanya Rp90.000.'],
  [{ discount: 10 }, 'Coba cek ini deh, "Kartu Naga" dengan potongan 10%! Hanya Rp90.000.'],
  [{ discount: 12.5 }, 'Coba cek ini deh, "Kartu Naga" dengan potongan 12.5%! Hanya Rp90.000.'],
])("shares a product with %o as: %s", (fields, line) => {
  // The fourth line, the link, is left out here because the next test covers it.
  const [first, second, empty] = shareTextOf(product(fields)).split("\n");
  expect([first, second, empty]).toEqual([line, "Dapatkan sekarang juga sebelum kehabisan!!!", ""]);
});

test.each([
  [undefined, "ref=produk&data=7"],
  [12, "ref=produk&data=7&ref_user=12"],
])("if the member's id is %s, the shared link contains %s", (user, reference) => {
  const link = shareTextOf(product({}), user).split("\n").at(-1) ?? "";
  // The encrypted part has to be a single path segment, so it may contain neither a slash nor a
  // plus sign.
  expect(link).toMatch(/^https:\/\/velunda\.test\/[^/+]+$/);
  expect(decryptText(link.replace("https://velunda.test/", ""))).toBe(reference);
});
