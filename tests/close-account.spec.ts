import { expect, test } from "./journey";

test("an account is closed only by a clear yes", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/kit?group=features");
  const ask = page.getByRole("button", { name: "Tutup akun" });
  await ask.click();
  const sheet = page.getByRole("dialog");
  await expect(sheet).toContainText("pembeli@velunda.test");
  await page.touchscreen.tap(180, 80);
  await page.goBack();
  await sheet.getByRole("button", { name: "Batal" }).click();
  await expect(page.getByText("Akun tetap ada")).toBeVisible();

  await ask.click();
  await sheet.getByRole("button", { name: "Ya, Tutup Akun" }).click();
  await expect(page.getByText("Akun ditutup")).toBeVisible();
});
