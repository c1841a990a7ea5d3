/*
 * Tests the closing of an account, from the question in a sheet to the moment when the app learns
 * that the account is gone. Most tests replace the page's clock before the page loads, so that the
 * waiting times pass at once through `runFor`. `closeAccount` walks through the whole form and
 * ends just after the time to cancel, when the closing request is due. The tests that use it
 * differ in what becomes of that request: answered, answered too late, or lost.
 */
import { expect, type Page, test } from "./journey";
import { sessionEnded } from "./signInAs";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();

test("asks before closing the account, and takes only a tap on a button as the answer", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/kit?group=features");
  const ask = page.getByRole("button", { name: "Tutup akun" });
  await ask.click();
  const sheet = page.getByRole("dialog");
  await expect(sheet).toContainText("pembeli@velunda.test");
  // Neither a tap outside the sheet nor going back may count as an answer. The sheet is still
  // there afterwards, because "Batal" can be pressed.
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
  // This profile has no balance, which is how the test makes the balance unknown.
  await market.rule({ ...profile, body: { success: true, data: { id: 1, name: "Sekar Pembeli" } } });
  await button("Lanjut").click();
  await expect(page.getByText("Saldo kamu belum bisa dicek.")).toBeVisible();
  await page.clock.runFor(11_000);
  // The same 11 seconds are enough to enable the button further down, so here the missing balance
  // is what keeps it disabled.
  await expect(button("Tutup Akun Sekarang")).toBeDisabled();

  await market.rule({ ...profile, delay: 1 });
  await button("Coba Lagi").click();
  await expect(page.getByText("Saldo kamu masih Rp2.500.000 dan akan hilang.")).toBeVisible();
  await page.clock.runFor(11_000); // the response has reset the app's clock to the server's time
  await expect(button("Tutup Akun Sekarang")).toBeEnabled();
});

/** Closes the account, up to the end of the three seconds in which the member can still cancel. */
async function closeAccount(page: Page) {
  await page.clock.install();
  await page.goto("/profile/settings/security-landing/close-account");
  await press(page, "Lanjut");
  await page.getByRole("radio", { name: "Alasan Lainnya" }).click();
  // For this reason a choice alone isn't enough: the member has to write an explanation first.
  await expect(page.getByRole("button", { name: "Lanjut" })).toBeDisabled();
  await page.getByRole("textbox", { name: "Alasan Lainnya" }).fill("Pindah ke luar negeri");
  await press(page, "Lanjut");
  await expect(page.getByText("Pindah ke luar negeri")).toBeVisible();
  await page.clock.runFor(11_000);
  await press(page, "Tutup Akun Sekarang");
  await press(page, "Ya, Tutup Akun");
  await page.getByRole("textbox").pressSequentially("123456");
  // Slightly more than the three seconds, so that the time to cancel has surely passed.
  await page.clock.runFor(3_500);
}

test("closes the account after the time to cancel, and removes the session", async ({ page, signIn }) => {
  await signIn();
  await closeAccount(page);
  await expect(page.getByText("Akun kamu sudah ditutup.")).toBeVisible();
  await expect(page.getByRole("button", { name: "Sign In" })).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem("velunda.access_token"))).toBeNull();
});

test("reports the closed account at the next start if the app got no response", async ({ page, market, signIn }) => {
  const path = "/profile/deletion/permanent";
  // The answer is held back for 20 seconds, so the page is reloaded while the app still doesn't
  // know the outcome.
  await market.rule({ method: "POST", path, delay: 20_000 });
  await signIn();
  await closeAccount(page);
  // Reloading before the market has the request could cancel it, and the account would then stay
  // open.
  await expect.poll(() => market.requests("POST", path)).toHaveLength(1);
  await page.reload();
  await expect(page.getByText("Akun kamu sudah ditutup.")).toBeVisible();
  await expect.poll(() => page.evaluate(() => localStorage.getItem("velunda.member_id"))).toBeNull();
});

test("reports an expired session, not a closed account, if the closing request never arrived", async ({
  page,
  market,
  signIn,
}) => {
  const path = "/profile/deletion/permanent";
  await signIn();
  // The rule drops the request without `acts: true`, so the account still exists when the
  // connection breaks.
  await market.rule({ method: "POST", path, delay: 1_000, drop: true });
  await closeAccount(page);
  // The next look at the profile fails as well, so the app can't tell yet whether the account is
  // closed.
  await market.rule({ method: "GET", path: "/profile", status: 500, body: {}, times: 1 });
  await expect(page.getByText(/Koneksi terputus/)).toBeVisible();
  await page.clock.resume();
  // The app has to see a profile response before the session ends. That tells it the account still
  // exists, and the later refusals then mean an expired session.
  const known = page.waitForResponse(/\/v1\/profile$/);
  await page.evaluate((link) => window.sandbox?.openLink(link), `${market.url}/web/`);
  await page.getByRole("button", { name: "Profil" }).click();
  await known;
  // From here on, all GET requests report an ended session, whichever page the member opens next.
  await market.rule({ method: "GET", path: "*", ...sessionEnded });
  await page.getByRole("button", { name: "Pengaturan" }).click();
  await page.getByRole("button", { name: /^Alamat/ }).click();
  await expect(page.getByText("Sesi kamu sudah berakhir. Masuk lagi ya.")).toBeVisible();
});
