import { expect, test } from "./journey";

test("asks before closing the account, and takes only a tap on a button as the answer", async ({ page, signIn }) => {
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

test("doesn't close the account while the wallet balance is unknown", async ({ page, market, signIn }) => {
  await signIn();
  await page.clock.install();
  await page.goto("/profile/settings/security-landing/close-account");
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await button("Lanjut").click();
  await page.getByRole("radio").first().click();
  const profile = { method: "GET", path: "/profile" };
  await market.rule({ ...profile, body: { success: true, data: { id: 1, name: "Sekar Pembeli" } } });
  await button("Lanjut").click();
  await expect(page.getByText("Saldo kamu belum bisa dicek.")).toBeVisible();
  await page.clock.runFor(11_000);
  await expect(button("Tutup Akun Sekarang")).toBeDisabled();

  await market.rule({ ...profile, delay: 1 });
  await button("Coba Lagi").click();
  await expect(page.getByText("Saldo kamu masih Rp2.500.000 dan akan hilang.")).toBeVisible();
  await page.clock.runFor(11_000); // the response has reset the app's clock to the server's time
  await expect(button("Tutup Akun Sekarang")).toBeEnabled();
});
