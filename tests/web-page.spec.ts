/*
 * Checks how the app treats contents from outside its own pages: web pages shown in a frame, and
 * saved documents. The tests intercept requests in the browser to make a load fail or stay
 * unanswered.
 */
import { expect, test } from "./journey";

test("opens a page of the web site inside the app, and offers a retry when it fails to load", async ({ page }) => {
  await page.route("**/web/terms", (route) => route.abort());
  await page.goto("/auth/signup");
  await page.getByText("Syarat dan Ketentuan").click();
  await expect(page.getByText("Gagal Memuat")).toBeVisible();

  // The retry can only succeed once the request is let through again.
  await page.unroute("**/web/terms");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  const site = page.frameLocator("iframe");
  // Being in the viewport matters, as the heading may lie further down in the framed page.
  await expect(site.getByRole("heading", { name: "Akun Pengguna" })).toBeInViewport();
  await page.reload();
  await expect(page.getByRole("heading", { name: "Terms & Conditions" })).toBeVisible();
});

test("doesn't open a saved HTML document as a page of the app, as it could contain a script", async ({ page }) => {
  await page.goto("/kit?group=media");
  await page.getByRole("button", { name: "Lainnya" }).click();
  // the document opens as soon as it is saved
  const tab = page.waitForEvent("popup");
  await page.getByRole("button", { name: "Simpan PDF" }).click();
  // the browser closes the new tab when the document is a download
  await expect.poll(async () => (await tab).isClosed()).toBe(true);
});

test("lets the user cancel a download that gets no response", async ({ page }) => {
  // A handler that neither answers nor aborts leaves the download pending, so the dialog stays
  // open until it is cancelled.
  await page.route("**/*download=true", () => {});
  await page.goto("/kit?group=media");
  await page.getByRole("button", { name: "Lainnya" }).click();
  await page.getByRole("button", { name: "Simpan PDF" }).click();
  await page.getByRole("button", { name: "Batal" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});
