import { expect, test } from "./journey";

test("a page of the web site opens inside the app; one that can't be reached can be tried again", async ({ page }) => {
  await page.route("**/web/terms", (route) => route.abort());
  await page.goto("/auth/signup");
  await page.getByText("Syarat dan Ketentuan").click();
  await expect(page.getByText("Halaman Gagal Dimuat")).toBeVisible();

  await page.unroute("**/web/terms");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  const site = page.frameLocator("iframe");
  await expect(site.getByRole("heading", { name: "Akun Pengguna" })).toBeInViewport();
  await page.reload();
  await expect(page.getByRole("heading", { name: "Terms & Conditions" })).toBeVisible();
});
