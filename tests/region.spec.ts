import { expect, test } from "./journey";

test("who goes on by keyboard while the regions still slide comes to the next list, not beside it", async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address");
  await page.getByLabel("Wilayah").click();
  await page.getByRole("button", { name: "Jawa Barat" }).focus();
  await page.keyboard.press("Enter");
  await page.keyboard.press("Tab");
  await page.keyboard.press("Tab");
  await expect(page.getByLabel("Cari Kota/Kabupaten")).toBeFocused();
  const cities = page.getByRole("region", { name: "Kota/Kabupaten" });
  await expect.poll(async () => (await cities.boundingBox())?.x).toBe(0);
});
