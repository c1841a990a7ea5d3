/*
 * Checks the choice of a region in the address form, which leads from a province to a city and
 * then to a district. The shared setup signs in, types an address and opens the provinces, so both
 * tests start from the same list.
 */
import { expect, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

test.beforeEach(async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address");
  await page.getByLabel("Alamat Lengkap").fill("Jl. Braga No. 5");
  await page.getByLabel("Wilayah").click();
});

test("shows the next list of regions in full, even if its search field gets the focus during the animation", async ({
  page,
}) => {
  await page.getByRole("button", { name: "Jawa Barat" }).focus();
  await page.keyboard.press("Enter");
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  await expect(page.getByLabel("Cari Kota/Kabupaten")).toBeFocused();
  const cities = page.getByRole("region", { name: "Kota/Kabupaten" });
  // Focus can make a browser scroll towards a panel that is still sliding in. Polling lets the
  // animation end, and x = 0 means that the list is not shifted sideways.
  await expect.poll(async () => (await cities.boundingBox())?.x).toBe(0);
});

test("starts the choice of a region again after an expired session, and keeps the typed address", async ({
  page,
  market,
}) => {
  const province = page.getByRole("button", { name: "Jawa Barat" });
  await province.click();
  // Set after the province is chosen, so the session ends when "Bandung" requests its districts.
  await market.rule({ method: "GET", path: "/region/district", ...sessionEnded });
  await page.getByRole("button", { name: "Bandung", exact: true }).click();
  await page.getByRole("button", { name: "Masuk" }).click();
  await signInAs(page);
  await expect(province).toBeInViewport();
  await page.goBack();
  await expect(page.getByLabel("Alamat Lengkap")).toHaveValue("Jl. Braga No. 5");
});
