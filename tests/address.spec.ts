import { expect, type Page, test } from "./journey";

const card = (page: Page, name: string) => page.getByRole("article", { name });
const choose = async (page: Page, name: string, action: string) => {
  await card(page, name).getByRole("button", { name: "Lainnya" }).click();
  await page.getByRole("button", { name: action }).click();
};

test("a member changes the primary address, and deletes one only after a second thought", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/profile/settings/address");
  await expect(card(page, "Rumah")).toContainText("Utama");
  await expect(card(page, "Rumah").getByRole("button", { name: "Lainnya" })).toHaveCount(0);

  await choose(page, "Kantor", "Jadikan Alamat Utama");
  await expect(card(page, "Kantor")).toContainText("Utama");

  await choose(page, "Rumah", "Hapus Alamat");
  await page.getByRole("button", { name: "Batal" }).click();
  await choose(page, "Rumah", "Hapus Alamat");
  await page.getByRole("button", { name: "Hapus", exact: true }).dblclick();
  await expect(card(page, "Rumah")).toHaveCount(0);
  await expect(card(page, "Kantor")).toBeVisible();
  expect(await market.requests("DELETE", "/profile/address/1")).toHaveLength(1);
});

test("a refused deletion is explained, and the address stays", async ({ page, market, signIn }) => {
  await signIn();
  await market.rule({
    method: "DELETE",
    path: "/profile/address/*",
    status: 422,
    body: { success: false, message: "Alamat dipakai pesanan yang berjalan." },
  });
  await page.goto("/profile/settings/address");
  await choose(page, "Kantor", "Hapus Alamat");
  await page.getByRole("button", { name: "Hapus", exact: true }).click();
  await expect(page.getByText("Alamat dipakai pesanan yang berjalan.")).toBeVisible();
  await expect(card(page, "Kantor")).toBeVisible();
});

test("a member without addresses is led to the form", async ({ page, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/profile/settings/address");
  await expect(page.getByText("Kamu Belum Punya Daftar Alamat")).toBeVisible();
  await page.getByRole("button", { name: "Tambah Alamat" }).click();
  await expect(page).toHaveURL(/add-address$/);

  await page.goto("/kit?group=features");
  await page.getByRole("button", { name: "Belum ada alamat" }).click();
  await page.getByRole("button", { name: "Tambah Alamat" }).click();
  await expect(page).toHaveURL(/add-address$/);
  await page.goBack();
  await expect(page.getByRole("button", { name: "Nanti Saja" })).toHaveCount(0);
});

test("a buyer chooses where the goods go; the way to a new address returns to the choice", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/kit?group=features");
  await page.getByRole("button", { name: "Pilih alamat" }).click();
  const sheet = page.getByRole("dialog");
  await sheet.getByRole("button", { name: "Tambah" }).click();
  await expect(page).toHaveURL(/add-address$/);
  await page.goBack();

  await sheet.getByRole("button", { name: "Kantor" }).click();
  await expect(sheet).toHaveCount(0);
  await page.getByRole("button", { name: "Pilih alamat" }).click();
  await expect(sheet.getByRole("button", { name: "Kantor" })).toHaveAttribute("aria-pressed", "true");
  await expect(sheet.getByRole("button", { name: "Rumah" })).toHaveAttribute("aria-pressed", "false");
});
