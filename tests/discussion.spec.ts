import { findProduct } from "./goods";
import { expect, type Page, test } from "./journey";

/** The demo seller sells it, and nobody has asked about it yet. */
const goods = findProduct(({ id, store, stock, game }) => store?.owner.id === 2 && stock > 3 && !game && id % 3 === 0);
const path = `/feed/discuss/${goods.id}`;

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const field = (page: Page) => page.getByRole("textbox", { name: "Tulis diskusi disini" });

async function acceptRules(page: Page) {
  await page.getByRole("checkbox").check();
  await button(page, "Setuju").click();
}

test("a question below a product reaches its seller once, also when the answer got lost", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto(`/product?product_id=${goods.id}`);
  await button(page, "Lihat Semua").first().click();
  await expect(button(page, "Setuju")).toBeDisabled();
  await button(page, "Batal").click();
  await expect(page).toHaveURL(/\/product\?/);
  await button(page, "Lihat Semua").first().click();
  await acceptRules(page);
  await expect(page.getByRole("main", { name: "Diskusi" }).getByText("Belum ada diskusi.")).toBeVisible();

  // what breaks the rules stays in the field, and can be mended
  await field(page).fill("Bisa nego, kak?");
  await button(page, "Kirim").click();
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeVisible();
  await button(page, "Lihat disini.").click();
  await button(page, "Tutup").last().click();
  await expect(field(page)).toHaveValue("Bisa nego, kak?");

  await market.rule({ method: "POST", path, times: 1, drop: true, acts: true });
  await field(page).fill("Masih ada, kak?");
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeHidden();
  await button(page, "Kirim").dblclick();
  const question = page.getByRole("article").filter({ hasText: "Masih ada, kak?" });
  await expect(question).toBeVisible();
  await expect(field(page)).toHaveValue("");

  // one that never arrived is still there to be sent again
  await market.rule({ method: "POST", path: `${path}/*`, times: 1, drop: true });
  await button(page, "Reply").click();
  await expect(page.getByText("Membalas diskusi Anda")).toBeVisible();
  await field(page).fill("Warnanya apa saja?");
  await button(page, "Kirim").click();
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  await expect(field(page)).toHaveValue("Warnanya apa saja?");
  await button(page, "Kirim").click();
  await expect(page.getByRole("article")).toHaveCount(2);
  await expect(page.getByText("Membalas diskusi")).toBeHidden();

  // the seller writes while one looks
  await market.answerNow();
  await expect(page.getByText("Seller", { exact: true }).first()).toBeVisible();
  expect(await market.requests("POST", path)).toHaveLength(2);
});
