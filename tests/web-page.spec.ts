import { expect, test } from "./journey";

test("a page of the web site opens inside the app; one that can't be reached can be tried again", async ({ page }) => {
  await page.route("**/web/terms", (route) => route.abort());
  await page.goto("/auth/signup");
  await page.getByText("Syarat dan Ketentuan").click();
  await expect(page.getByText("Gagal Memuat")).toBeVisible();

  await page.unroute("**/web/terms");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  const site = page.frameLocator("iframe");
  await expect(site.getByRole("heading", { name: "Akun Pengguna" })).toBeInViewport();
  await page.reload();
  await expect(page.getByRole("heading", { name: "Terms & Conditions" })).toBeVisible();
});

test("a saved document that could hold a script doesn't open as a page of the app", async ({ page }) => {
  await page.goto("/kit?group=media");
  await page.getByRole("button", { name: "Lainnya" }).click();
  // it opens as soon as it is saved
  const tab = page.waitForEvent("popup");
  await page.getByRole("button", { name: "Simpan PDF" }).click();
  // a browser closes the tab of what it saves
  await expect.poll(async () => (await tab).isClosed()).toBe(true);
});

test("nobody has to wait for a document on a dead line", async ({ page }) => {
  await page.route("**/*download=true", () => {});
  await page.goto("/kit?group=media");
  await page.getByRole("button", { name: "Lainnya" }).click();
  await page.getByRole("button", { name: "Simpan PDF" }).click();
  await page.getByRole("button", { name: "Batal" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});
