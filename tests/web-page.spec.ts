import { expect, test } from "./journey";

test("a page of the web site opens inside the app; one that can't be reached can be tried again", async ({ page }) => {
  await page.route("**/web/terms", (route) => route.abort());
  await page.goto("/webapp?title=Terms+%26+Conditions&path=terms&tag=%23komplain");
  await expect(page.getByText("Halaman Gagal Dimuat")).toBeVisible();

  await page.unroute("**/web/terms");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  const site = page.frameLocator("iframe");
  await expect(site.getByRole("heading", { name: "Komplain" })).toBeInViewport();
  await expect(page.getByRole("heading", { name: "Terms & Conditions" })).toBeVisible();
});
