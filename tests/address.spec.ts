/*
 * Drives the address book and the address form in a browser, and checks both what the page shows
 * and which requests reached the server. Every test signs in, then acts through roles and labels
 * as a member would. Rules and routes that delay, refuse or break an answer are set before the
 * action that triggers the request, and requests are counted only after the page has shown the
 * result. Changes from a second phone go through `moveHome`, which writes straight to the server
 * while the page stays open.
 */
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Market, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";

/**
 * A name given as a string matches any part of the accessible name, without regard to case.
 * "Rumah" therefore also finds a card called "Rumah Ibu", and a test must not have two such cards
 * at once, or an action on the locator fails as ambiguous.
 */
const card = (page: Page, name: string) => page.getByRole("article", { name });
/**
 * The menu button is looked up inside the card, but the action on the whole page. The action's
 * text must therefore fit only one button on the page at that moment.
 */
const choose = async (page: Page, name: string, action: string) => {
  await card(page, name).getByRole("button", { name: "Lainnya" }).click();
  await page.getByRole("button", { name: action }).click();
};

test("changes the primary address, and deletes an address after a confirmation", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address");
  await expect(card(page, "Rumah")).toContainText("Utama");
  // The primary address has no menu, so it can't be deleted. That is why Kantor has to become the
  // primary address before the deletion of Rumah below.
  await expect(card(page, "Rumah").getByRole("button", { name: "Lainnya" })).toHaveCount(0);

  await choose(page, "Kantor", "Jadikan Alamat Utama");
  await expect(card(page, "Kantor")).toContainText("Utama");

  // The first round ends with "Batal". The second round can open the menu of Rumah again only if
  // the card has survived the cancelling.
  await choose(page, "Rumah", "Hapus Alamat");
  await page.getByRole("button", { name: "Batal" }).click();
  await choose(page, "Rumah", "Hapus Alamat");
  // `exact` is needed because "Hapus" is also a part of "Hapus Alamat". The double click stands
  // for an impatient member, and the count of DELETE requests below shows that the second tap
  // sends nothing.
  await page.getByRole("button", { name: "Hapus", exact: true }).dblclick();
  await expect(card(page, "Rumah")).toHaveCount(0);
  await expect(card(page, "Kantor")).toBeVisible();
  expect(await market.requests("DELETE", "/profile/address/1")).toHaveLength(1);
});

test("keeps the address and shows the reason when the deletion is refused", async ({ page, market, signIn }) => {
  await signIn();
  // The `*` spares the test the id of Kantor. The message is invented here, so finding it on the
  // page proves that the app shows the server's reason and not a fixed text of its own.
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

test("offers the address form to a member without addresses", async ({ page, signIn }) => {
  // This member starts with an empty address book, while `signIn()` without an argument gives a
  // member who has Rumah and Kantor.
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
  // Going back from the form must not bring back the sheet that offered it. The picker of a member
  // with addresses behaves differently: the next test finds it still open.
  await expect(page.getByRole("button", { name: "Nanti Saja" })).toHaveCount(0);
});

test("lets the buyer choose a delivery address, also after opening the form for a new address", async ({
  page,
  signIn,
}) => {
  await signIn();
  await page.goto("/kit?group=features");
  await page.getByRole("button", { name: "Pilih alamat" }).click();
  // A locator is resolved again at each use, so this one constant serves for the sheet before the
  // form opens, after going back and after the sheet is opened a second time.
  const sheet = page.getByRole("dialog");
  await sheet.getByRole("button", { name: "Tambah" }).click();
  await expect(page).toHaveURL(/add-address$/);
  await page.goBack();

  // Nothing has pressed "Pilih alamat" again since the form was left, so this click also proves
  // that the sheet is still open.
  await sheet.getByRole("button", { name: "Kantor" }).click();
  await expect(sheet).toHaveCount(0);
  await page.getByRole("button", { name: "Pilih alamat" }).click();
  // Both buttons are checked, because the choice must move to Kantor and not be added to an
  // earlier one.
  await expect(sheet.getByRole("button", { name: "Kantor" })).toHaveAttribute("aria-pressed", "true");
  await expect(sheet.getByRole("button", { name: "Rumah" })).toHaveAttribute("aria-pressed", "false");
});

test("adds an address with its region and its place on the map", async ({ page, market, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/profile/settings/address");
  await page.getByRole("button", { name: "Tambah Alamat" }).click();
  await page.getByLabel("Label Alamat").fill("Kos");
  // Saving with only the label filled in makes the form report what is missing.
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Wilayah tidak boleh kosong.")).toBeVisible();
  // the recipient of the first address is the member by default
  await expect(page.getByLabel("Nama Penerima")).toHaveValue("Tiara Baru");
  // The refused save puts the focus on a field that still needs input. The recipient's name is
  // filled in already, so it lands on the phone number.
  await expect(page.getByLabel("No HP")).toBeFocused();
  // The hyphen is typed on purpose: the request checked at the end must carry "08123456".
  await page.getByLabel("No HP").fill("0812-3456");
  await page.getByLabel("Alamat Lengkap").fill("Jl. Braga No. 5");

  await page.getByLabel("Wilayah").click();
  // The search has to ignore case and accept a part of the name: "JAWA B" finds "Jawa Barat".
  await page.getByLabel("Cari Provinsi").fill("JAWA B");
  await page.getByRole("button", { name: "Jawa Barat" }).dblclick(); // the second tap chooses no city
  await page.getByRole("button", { name: "Bandung", exact: true }).click();
  await page.getByRole("button", { name: "Coblong" }).click();
  await page.getByRole("button", { name: "Mekarsari" }).click();
  // The field names only the district and the city. The last step, Mekarsari, doesn't appear in
  // it, but the completed choice also fills in the postal code, which the test never types.
  await expect(page.getByLabel("Wilayah")).toHaveValue("Coblong, Bandung");
  await expect(page.getByLabel("Kode Pos")).toHaveValue("40112");

  await page.getByRole("button", { name: "Pilih Lokasi" }).click();
  // The wait starts before the search and isn't awaited here, otherwise the request could be gone
  // before anyone listens for it.
  const question = page.waitForRequest("**/findplacefromtext/**");
  await page.getByLabel("Cari Lokasi").fill("sate bandung");
  await page.getByLabel("Cari Lokasi").press("Enter");
  // `toBeAttached` asks only that the status is in the page, not that it can be seen.
  await expect(page.getByRole("status").filter({ hasText: "1 lokasi ditemukan" })).toBeAttached();
  await page.getByRole("button", { name: "Gedung Sate" }).dblclick(); // the second tap doesn't move the map
  // The search for a place must not carry headers that begin with "x-" or "authorization".
  // Playwright gives header names in lower case, so the pattern needs no flag for case.
  expect(Object.keys((await question).headers()).filter((name) => /^(x-|authorization)/.test(name))).toEqual([]);
  await expect(page.getByRole("button", { name: "Gedung Sate" })).toHaveCount(0);
  // The form behind the map has a "Simpan" button too, so the click is limited to the dialog.
  await page.getByRole("dialog", { name: "Pin Alamat" }).getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Bandung, Indonesia")).toBeVisible();

  await page.getByRole("button", { name: "Simpan" }).dblclick();
  await expect(page.getByText("Alamat berhasil ditambahkan.")).toBeVisible();
  await expect(card(page, "Kos")).toContainText("Jl. Braga No. 5 Coblong, Kota Bandung 40112");
  await expect(card(page, "Kos")).toContainText("Sudah Pinpoint");
  const sent = await market.requests("POST", "/profile/address");
  expect(sent).toHaveLength(1);
  // The pin travels as one text field, latitude first, then a comma and the longitude.
  expect(sent[0]?.fields).toMatchObject({ receipient_phone: "08123456", latlongitude: "-6.9025,107.6188" });
});

test("keeps street, region and map pin when the label changes, even after an abandoned choice of region", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/profile/settings/address");
  const home = "Jl. Cihampelas No. 17 Cicendo, Kota Bandung 40111";
  await expect(card(page, "Rumah")).toContainText(home);
  await card(page, "Rumah").getByRole("button", { name: "Edit Alamat" }).click();
  await expect(page.getByLabel("Label Alamat")).toHaveValue("Rumah");
  // The reload drops what the page held in memory, so the form has to be able to start from its
  // own URL.
  await page.reload();

  await page.getByLabel("Wilayah").click();
  await page.getByRole("button", { name: "Banten" }).click();
  await page.getByRole("button", { name: "Cilegon" }).click();
  await expect(page.getByRole("button", { name: "Cilegon Barat" })).toBeVisible();
  // Each step back leaves one list: from the districts of Cilegon to the cities, then to the
  // provinces. The ratio of 1 waits until the list is completely in view, so that the next step
  // back doesn't come in the middle of a transition. The `goBack` after the loop leaves the choice
  // of region itself, with Banten and Cilegon never completed.
  for (const step of ["Kota/Kabupaten", "Provinsi"]) {
    await page.goBack();
    await expect(page.getByRole("region", { name: step })).toBeInViewport({ ratio: 1 });
  }
  await page.goBack();

  await page.getByLabel("Label Alamat").fill("Rumah Ibu");
  await page.getByRole("button", { name: "Simpan" }).click();
  // The text still names Cicendo and Kota Bandung, so nothing of the abandoned choice has reached
  // the saved address.
  await expect(card(page, "Rumah Ibu")).toContainText(home);
  await expect(card(page, "Rumah Ibu")).toContainText("Utama");
  const [sent] = await market.requests("PUT", "/profile/address/1");
  expect(sent?.fields).toMatchObject({ latlongitude: "-6.8957,107.6049", notes: "" });
});

test("shows corrections from another phone, and keeps them when another field is saved", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/profile/settings");
  const openBook = () => page.getByRole("button", { name: /^Alamat/ }).click();
  await openBook();
  await expect(card(page, "Rumah")).toContainText("Jl. Cihampelas No. 17");
  // The first visit loads the list exactly once, so opening the book costs no double request.
  expect(await market.requests("GET", "/profile/address")).toHaveLength(1);
  await page.goBack();
  // The street changes while the book is closed. Opening it again must ask the server, because the
  // list from the first visit would still say Cihampelas.
  await moveHome(market, "Jl. Braga No. 5");
  await openBook();
  await expect(card(page, "Rumah")).toContainText("Jl. Braga No. 5");

  // The list on the screen now shows the old street, Jl. Braga. The form has to show Jl. Dago, so
  // it can't simply take over the entry from the list.
  await moveHome(market, "Jl. Dago No. 8");
  await card(page, "Rumah").getByRole("button", { name: "Edit Alamat" }).click();
  await expect(page.getByLabel("Alamat Lengkap")).toHaveValue("Jl. Dago No. 8");
  // This text stays unsaved while the next correction arrives, and must survive when the form
  // loads the new street.
  await page.getByLabel("Catatan").fill("Pagar hijau");
  // The form loads a correction when the member returns to the app. Saving also keeps a correction that the form has
  // not loaded.
  await moveHome(market, "Jl. Merdeka No. 2");
  await returnToApp(page);
  await expect(page.getByLabel("Alamat Lengkap")).toHaveValue("Jl. Merdeka No. 2");
  await expect(page.getByLabel("Catatan")).toHaveValue("Pagar hijau");
  // The form still shows No. 2 when "Simpan" is pressed. The saved card must say No. 3, so the
  // street on the screen may not overwrite the newer one on the server.
  await moveHome(market, "Jl. Merdeka No. 3");
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(card(page, "Rumah")).toContainText("Jl. Merdeka No. 3");
  // `moveHome` sends PUT requests to the same path, so only the last one is sure to come from the
  // form.
  expect((await market.requests("PUT", "/profile/address/1")).at(-1)?.fields.notes).toBe("Pagar hijau");
});

test("removes the map pin when the district changes, and offers to set a new pin", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address?address_id=1");
  const pin = page.getByText("Atur Pin");
  // Walks through the four lists from province to the last level, then waits until the field names
  // the district, so that a check after it concerns the new region. `first()` is there because a
  // name such as "Bandung" may be part of several buttons.
  const moveTo = async (district: string) => {
    await page.getByLabel("Wilayah").click();
    for (const place of ["Jawa Barat", "Bandung", district, "Mekarsari"])
      await page.getByRole("button", { name: place }).first().click();
    await expect(page.getByLabel("Wilayah")).toHaveValue(`${district}, Bandung`);
  };
  // Address 1 lies in Cicendo already, so choosing it again changes no district and the pin has to
  // stay. Only the move to Coblong may remove it.
  await moveTo("Cicendo");
  await expect(pin).toBeAttached();
  await moveTo("Coblong");
  await expect(pin).toHaveCount(0);
  await page.getByRole("button", { name: "Pin Lagi" }).click();
  await expect(page.getByRole("dialog", { name: "Pin Alamat" })).toBeVisible();
  // Leaves the map without saving, so the address is saved with no pin at all.
  await page.goBack();
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(card(page, "Rumah")).toContainText("Belum Pinpoint");
  const [sent] = await market.requests("PUT", "/profile/address/1");
  // The field must be absent altogether: sending the old pin would place the address in the wrong
  // district.
  expect(sent?.fields).not.toHaveProperty("latlongitude");
});

/** Changes the street of the member's first address on another phone. */
async function moveHome(market: Market, address_name: string) {
  // The current address is read first, because the PUT carries the complete address and not just
  // the street. Reading it on each call also keeps what the app has saved in the meantime.
  const [home] = await onAnotherPhone(market, ["GET", "/profile/address"]);
  const { address_alias, receipient_as, receipient_phone, postal_code, notes, is_selected } = home;
  const { id, province_id, city_id, district_id, latlongitude } = home;
  const kept = { address_alias, receipient_as, receipient_phone, postal_code, notes, is_selected };
  const place = { address_name, province_id, city_id, district_id, latlongitude };
  await onAnotherPhone(market, ["PUT", `/profile/address/${id}`], { ...kept, ...place });
}

test("keeps the last text field visible above the save button while the keyboard is open", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address?address_id=1");
  const last = page.getByLabel("Catatan");
  await last.click();
  // The simulated keyboard takes 300 of the height while the field has the focus.
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(300));
  const button = await page.getByRole("button", { name: "Simpan" }).boundingBox();
  const { y, height } = (await last.boundingBox())!;
  // The lower edge of the field may touch the upper edge of the button but not pass it: a field at
  // 200 with a height of 48 needs the button at 248 or lower down.
  expect(y + height).toBeLessThanOrEqual(button!.y);
});

test("doesn't move the form when the street of the map pin has loaded", async ({ page, signIn }) => {
  const place = async () => (await page.getByLabel("Label Alamat").boundingBox())?.y;
  let before: number | undefined;
  // The position is measured when the app asks for the street of the pin, before the request may
  // continue, so `before` belongs to the form without the street. If the request never came,
  // `before` would stay undefined and the comparison at the end would fail.
  await page.route("**/placemark?*", async (route) => {
    before = await place();
    await route.continue();
  });
  await signIn();
  await page.goto("/profile/settings/address/add-address?address_id=1");
  await expect(page.getByText("Bandung, Indonesia")).toBeVisible();
  expect(await place()).toBe(before);
});

test("closes no other form after a slow save, and keeps the text of a refused save", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/profile/settings/address");
  const edit = (name: string) => card(page, name).getByRole("button", { name: "Edit Alamat" }).click();
  // The save of Kantor takes 1.5 seconds, long enough to leave its form and open the one of Rumah
  // before the answer arrives.
  await market.rule({ method: "PUT", path: "/profile/address/2", delay: 1500, times: 1 });
  await edit("Kantor");
  await page.getByLabel("Label Alamat").fill("Kantor Baru");
  // the address is saved even if the member goes back at once
  await market.rule({ method: "GET", path: "/profile/address", delay: 1000, times: 1 });
  const answerTo = (method: string) => page.waitForResponse((response) => response.request().method() === method);
  // Waits for the answer to the save and only then for the next GET answer, which marks the
  // renewal of the data. The chain has to be set up before "Simpan" is pressed, or the PUT answer
  // could be missed.
  const isRenewed = answerTo("PUT").then(() => answerTo("GET"));
  await page.getByRole("button", { name: "Simpan" }).click();
  await page.goBack();
  await edit("Rumah");
  await page.getByLabel("Label Alamat").fill("Rumah Ibu");
  // The late answers arrive while the second form is open. It must neither close nor lose the text
  // that has just been typed.
  await isRenewed;
  await expect(page.getByLabel("Label Alamat")).toHaveValue("Rumah Ibu");

  const refusal = { success: false, message: "Nama penerima tidak dikenal." };
  // Only one save is refused. The second press of the same button, with nothing typed again, has
  // to succeed.
  await market.rule({ method: "PUT", path: "/profile/address/1", status: 422, body: refusal, times: 1 });
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText(refusal.message)).toBeVisible();
  await expect(page.getByLabel("Label Alamat")).toHaveValue("Rumah Ibu");
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(card(page, "Rumah Ibu")).toBeVisible();
  await expect(card(page, "Kantor Baru")).toBeVisible();
});

test("offers a retry when a list of regions or the search for a place fails", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address");
  // The list of cities fails once, so the request after "Coba Lagi" gets the normal answer.
  await market.rule({ method: "GET", path: "/region/city", status: 500, body: {}, times: 1 });
  await page.getByLabel("Wilayah").click();
  await page.getByRole("button", { name: "Banten" }).click();
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(page.getByRole("button", { name: "Cilegon" })).toBeVisible();
  // The first step returns from the cities to the provinces, the second leaves the choice of
  // region.
  await page.goBack();
  await page.goBack();

  await page.getByRole("button", { name: "Pilih Lokasi" }).click();
  // Here the request breaks off without any answer, unlike the status 500 above. The app must
  // offer the same retry in both cases.
  await page.route("**/findplacefromtext/**", (route) => route.abort(), { times: 1 });
  await page.getByLabel("Cari Lokasi").fill("monumen");
  await page.getByLabel("Cari Lokasi").press("Enter");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(page.getByRole("button", { name: "Monumen Nasional" })).toBeVisible();
});

test("opens the map only when the location service is on and permitted", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/address/add-address");
  const choose = () => page.getByRole("button", { name: "Pilih Lokasi" }).click();
  // A position of null plays a phone whose location service is off.
  await page.evaluate(() => window.sandbox?.setPosition(null));
  await choose();
  await expect(page.getByText("Please make sure service location are enabled")).toBeVisible();
  await page.getByRole("button", { name: "Tutup" }).last().click();

  // Now there is a position but no permission, so the second obstacle is tested apart from the
  // first.
  await page.evaluate(() => {
    window.sandbox?.setPosition({ latitude: -6.9175, longitude: 107.6094 });
    window.sandbox?.setPermission("location", "denied");
  });
  await choose();
  await page.getByRole("button", { name: "Izinkan" }).click();
  await expect(page.getByText("Izinkan akses lokasi di pengaturan ponselmu dulu ya.")).toBeVisible();
  // The page isn't reloaded, so the app has to ask for the permission anew at each press.
  await page.evaluate(() => window.sandbox?.setPermission("location", "granted"));
  await choose();
  const map = page.getByRole("dialog", { name: "Pin Alamat" });
  const locate = map.getByRole("button", { name: "Lokasi saya" });
  await expect(locate).toBeVisible();
  // The position is lost while the map is open. The note about it must lie completely above the
  // button that was pressed, and saving must still work.
  await page.evaluate(() => window.sandbox?.setPosition(null));
  await locate.click();
  const note = page.getByText(/^Lokasi kamu belum ditemukan/);
  await expect(note).toBeVisible();
  const [above, below] = [await note.boundingBox(), await locate.boundingBox()];
  expect(above!.y + above!.height).toBeLessThan(below!.y);
  await map.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Bandung, Indonesia")).toBeVisible();
});
