/*
 * Walks a member through opening a store, and a seller through changing its address, map pin,
 * couriers and opening hours, in a browser page. The journeys concentrate on what must not get
 * lost or be sent twice: typed text, ticks and pins have to survive refusals, lost responses, an
 * expired session and changes from another phone. Rules on `market` shape the server's next
 * answers and therefore come before the tap they are meant for. Afterwards the tests compare the
 * visible forms with the requests that the server received. Between steps they wait for sheets and
 * pages to come to rest, because taps during a movement are ignored.
 */
import { storeExamples } from "../sandbox/world/storeExamples";
import { createWorld } from "../sandbox/world/world";
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Builds a world of its own just to look up the owner's email for signing in. This relies on the
 * server's world having the same example store.
 */
const sellerWithUnverifiedPhone = createWorld().stores.get(storeExamples.empty)!.owner;

/**
 * Takes the last match in the document, as a sheet and the page behind it can both have a button
 * such as "Simpan". `exact` keeps longer names out.
 */
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).last().click();
/** Waits until no page and no sheet moves, as moving pages and sheets ignore taps. */
const settled = (page: Page) => expect(page.locator("main[data-motion], section[data-motion]")).toHaveCount(0);
/**
 * Ticks the first service of one courier company, which is enough for the company to count. A box
 * that is already ticked stays ticked.
 */
const tick = (page: Page, courier: string) =>
  page.getByRole("region", { name: courier, exact: true }).getByRole("checkbox").first().check();

test("lets a member open a store, and leads to the form for the first product", async ({ page, market, signIn }) => {
  await signIn();
  for (const path of ["/consign", "/list-product", "/store-list-showcase", "/store-address-info"]) {
    // The path is passed to `expect` as its message, so a failure tells which of the pages was not
    // locked.
    await page.goto(path);
    await expect(page.getByText("Fitur Terkunci"), path).toBeVisible();
  }
  await press(page, "Daftar Sebagai Seller");
  await press(page, "Selanjutnya");
  await expect(page.getByRole("button", { name: "Selanjutnya" })).toBeDisabled();
  await page.getByRole("checkbox").check();
  await press(page, "Selanjutnya");

  // Typed key by key, as the field drops the leading zero: "0812" becomes "812". The next `fill`
  // enters a number in one go, with country code, space and hyphens.
  await page.getByLabel("Nomor HP").pressSequentially("0812");
  await expect(page.getByLabel("Nomor HP")).toHaveValue("812");
  await page.getByLabel("Nomor HP").fill("+62 812-3456-7002");
  await press(page, "Kirim OTP");
  await expect(page.getByText("Nomor HP sudah dipakai toko lain.")).toBeVisible();
  // The switch changes the number that is used, so the code can be requested although the typed
  // number was refused.
  await page.getByRole("switch").click();
  await press(page, "Kirim OTP");
  await page.getByLabel("Kode verifikasi").fill("999999");
  await press(page, "Verifikasi");
  await expect(page.getByText("Kode verifikasi salah.")).toBeVisible();
  await page.getByLabel("Kode verifikasi").fill("111111");
  // Typing a new code has to clear the old error message before anything is sent.
  await expect(page.getByText("Kode verifikasi salah.")).toHaveCount(0);
  // The server opens the store, but the app gets no response. Meanwhile, "back" is blocked.
  await market.rule({ method: "POST", path: "/verification_store", drop: true, acts: true, times: 1, delay: 1000 });
  await press(page, "Verifikasi");
  await page.goBack();
  // The page is still there with its code, so "back" had no effect while the request was open.
  await expect(page.getByLabel("Kode verifikasi")).toHaveValue("111111");
  // This button appears although the response was dropped, so the app has to find out by itself
  // that the store is open.
  await press(page, "Atur Toko");

  // the form starts with the member's own address
  await expect(page.getByLabel("Alamat", { exact: true })).toHaveValue("Jl. Cihampelas No. 17");
  await expect(page.getByLabel("Kota/Kabupaten")).toHaveValue("Kota Bandung");
  await page.getByLabel("Alamat", { exact: true }).fill("Jl. Braga No. 5");
  await press(page, "Selanjutnya");
  // The missing region is reported before the address, although "Jl. Braga No. 5" with its 15
  // characters is also too short. Its own message comes once the region is complete.
  await expect(page.getByText("Lengkapi wilayah tokomu dulu ya.")).toBeVisible();
  await page.getByLabel("Provinsi").click();
  // Each choice leads on to the next level: province, city, district, and finally the village.
  await press(page, "Jawa Barat");
  await press(page, "Bandung");
  await press(page, "Coblong");
  await page.getByRole("button", { name: "Mekarsari" }).click();
  await settled(page);
  await press(page, "Selanjutnya");
  await expect(page.getByText("Alamat minimal 20 karakter.")).toBeVisible();
  // These 27 characters pass the minimum of 20.
  await page.getByLabel("Alamat", { exact: true }).fill("Jl. Braga No. 5, lantai dua");
  // The double click must lead to one saved address, which is checked at the end by the number of
  // requests.
  await page.getByRole("button", { name: "Selanjutnya" }).dblclick();

  for (const courier of ["Lintas", "GoSend"]) await tick(page, courier);
  await press(page, "Simpan");
  // Two companies are one too few. The message has to be inside the visible part of the page, not
  // just somewhere in the document.
  await expect(page.getByRole("alert").getByText("Pilih minimal tiga kurir.")).toBeInViewport();
  await tick(page, "Kargo Nusantara");
  await press(page, "Simpan");
  await expect(page.getByText("Selamat, kamu sudah bisa menjual barang!")).toBeVisible();
  await press(page, "Upload Produk");
  await expect(page.getByLabel("Nama Produk")).toBeVisible();

  const sent = await market.requests("POST", /^\/store\/data\//);
  expect(sent).toHaveLength(1);
  // The postal code was never typed: it comes with the chosen region.
  expect(sent[0]?.fields).toMatchObject({ address: "Jl. Braga No. 5, lantai dua", postal_code: "40112" });
  // No pin was set on the map, so the field is left out altogether and not sent empty.
  expect(sent[0]?.fields).not.toHaveProperty("latlongitude");
});

/** Starts the registration of a store, up to the typed phone number. */
async function giveNumber(page: Page) {
  await page.goto("/register-store");
  await press(page, "Selanjutnya");
  await page.getByRole("checkbox").check();
  await press(page, "Selanjutnya");
  await page.getByLabel("Nomor HP").fill("81234567099");
}

test("ignores changes of the phone number while the code is being requested", async ({ page, market, signIn }) => {
  await signIn();
  await giveNumber(page);
  // Holds the request open for a second, so that the key press and the switch below fall into this
  // time.
  await market.rule({ method: "POST", path: "/store", delay: 1000, times: 1 });
  await press(page, "Kirim OTP");
  await page.keyboard.type("9");
  // The event is dispatched directly, as a normal click would wait for a switch that can be used.
  // `includeHidden` finds it even when it is hidden from the accessibility tree.
  await page.getByRole("switch", { includeHidden: true }).dispatchEvent("click");
  await expect(page.getByText("081234567099")).toBeVisible();
  await page.getByLabel("Kode verifikasi").fill("111111");
  await press(page, "Verifikasi");
  await expect(page.getByRole("button", { name: "Atur Toko" })).toBeVisible();
  // The number was typed without a leading zero and is sent with one: 81234567099 becomes
  // 081234567099. Neither the extra 9 nor the switch has changed it.
  expect((await market.requests("POST", "/verification_store"))[0]?.fields.phone).toBe("081234567099");
});

test("lets a seller verify an unverified phone number without registering again", async ({ page, signIn }) => {
  await signIn(sellerWithUnverifiedPhone.email);
  await page.goto("/profile/account-Setting");
  await press(page, "Verifikasi");
  await expect(page.getByRole("heading", { name: "Verifikasi Nomor HP" })).toBeVisible();
  await page.getByRole("switch").click();
  await press(page, "Kirim OTP");
  await page.getByLabel("Kode verifikasi").fill("999999");
  await press(page, "Verifikasi");
  await expect(page.getByText("Kode verifikasi salah.")).toBeVisible();
  await page.getByLabel("Kode verifikasi").fill("111111");
  await press(page, "Verifikasi");
  await expect(page.getByText("Nomor HP berhasil diverifikasi.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Akun Saya" })).toBeVisible();
  // Once the number is verified, the account page no longer offers the verification.
  await expect(page.getByRole("button", { name: "Verifikasi", exact: true })).toHaveCount(0);

  // the store has no couriers yet: the seller has to choose some, but not to register again
  await page.goto("/seller-profile");
  await page.getByText("Pengiriman", { exact: true }).click();
  const lintas = page.getByRole("region", { name: "Lintas" });
  // Three services of the same company count as one company, hence the message "Baru 1 dari 3
  // perusahaan." The two companies ticked afterwards complete the three.
  for (const service of [/^REG/, /^ECO/, /^YES/]) await lintas.getByRole("checkbox", { name: service }).check();
  await press(page, "Simpan");
  await expect(page.getByRole("alert").getByText("Baru 1 dari 3 perusahaan.")).toBeVisible();
  for (const courier of ["Sahabat Paket", "Kargo Nusantara"]) await tick(page, courier);
  await press(page, "Simpan");
  await expect(page.getByText("Kurir toko berhasil disimpan.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Pengaturan Toko" })).toBeVisible();
  // Saving the first couriers here must not end in the success page of the registration.
  await expect(page.getByText("Pendaftaran Seller Berhasil!")).toHaveCount(0);
});

test("keeps the address when a map pin is set, and the region after an abandoned choice", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  await page.goto("/store-address-info");
  const address = page.getByLabel("Alamat", { exact: true });
  await address.fill("Jl. Merdeka Barat No. 12, Gudang B");
  await press(page, "Pilih Lokasi");
  // The form behind the dialog has a button "Simpan" too, so the search is limited to the dialog.
  await page.getByRole("dialog", { name: "Pin Alamat" }).getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Atur Pin")).toBeVisible();
  await settled(page);
  // Setting the pin must not replace the typed address.
  await expect(address).toHaveValue("Jl. Merdeka Barat No. 12, Gudang B");

  await page.getByLabel("Kota/Kabupaten").click();
  const cities = page.getByRole("region", { name: "Kota/Kabupaten" });
  // A ratio of 1 requires the whole list to be in view, which is the case when it has finished
  // sliding in.
  await expect(cities).toBeInViewport({ ratio: 1 });
  // Read before another city is chosen, to compare it after the choice is abandoned.
  const village = await page.getByLabel("Kelurahan/Desa").inputValue();
  await cities.getByRole("listitem").last().getByRole("button").click();
  await expect(page.getByRole("region", { name: "Kecamatan" })).toBeInViewport({ ratio: 1 });
  // From the districts, "back" leads to the cities and then to the provinces, although the choice
  // was opened at the cities. One more "back" leaves it.
  for (const step of ["Kota/Kabupaten", "Provinsi"]) {
    await page.goBack();
    await expect(page.getByRole("region", { name: step })).toBeInViewport({ ratio: 1 });
  }
  await page.goBack();
  await settled(page);
  // an abandoned choice changes nothing
  await expect(page.getByLabel("Kelurahan/Desa")).toHaveValue(village);

  const refusal = { success: false, message: "Lintas tidak melayani alamat ini." };
  // The refusal comes with status 200, so the app has to recognize it by `success: false`. As the
  // rule counts once, the next attempt is answered normally.
  await market.rule({ method: "POST", path: "/store/data/*", status: 200, body: refusal, times: 1 });
  await press(page, "Simpan");
  await expect(page.getByText(refusal.message)).toBeVisible();
  await page.getByRole("button", { name: "Simpan" }).dblclick();
  await expect(page.getByText("Alamat toko berhasil disimpan.")).toBeVisible();
  await expect(address).toHaveCount(0);
  const sent = await market.requests("POST", /^\/store\/data\//);
  // One request was refused, and the double click added one more, not two.
  expect(sent).toHaveLength(2);
  expect(sent[1]?.fields).toMatchObject({ address: "Jl. Merdeka Barat No. 12, Gudang B" });
  // Latitude and longitude are joined by a comma without a space, such as "-6.25,106.75". The
  // pattern allows a minus sign for the latitude alone.
  expect(sent[1]?.fields.latlongitude).toMatch(/^-?\d+\.\d+,\d+\.\d+$/);
});

test("keeps the store's address if its field is emptied, but not in another district", async ({
  page,
  market,
  signIn,
}) => {
  const seller = "penjual@velunda.test";
  const store = await onAnotherPhone(market, ["GET", "/store"], undefined, seller);
  // Gives the store an address of 12 characters, which is below the 20 that the form asks of a new
  // store.
  const data = { ...store, address: "Ruko Harmoni" };
  await market.rule({ method: "GET", path: "/store", body: { success: true, data } });
  await signIn(seller);
  await page.goto("/store-address-info");
  await page.getByLabel("Alamat", { exact: true }).fill("");
  await press(page, "Simpan");
  await expect(page.getByText("Alamat toko berhasil disimpan.")).toBeVisible();
  const [sent] = await market.requests("POST", /^\/store\/data\//);
  // An emptied field means "no change" here: the stored address is sent again, even though it is
  // short.
  expect(sent?.fields.address).toBe("Ruko Harmoni");

  await page.goto("/store-address-info");
  await page.getByLabel("Alamat", { exact: true }).fill("");
  await page.getByLabel("Provinsi").click();
  for (const place of ["Banten", "Kab. Lebak", "Lebak Barat"]) await press(page, place);
  await page.getByRole("button", { name: "Mekarsari" }).click();
  await settled(page);
  await press(page, "Simpan");
  // The stored address doesn't fit another district, so an empty field is refused now and no
  // longer filled with it.
  await expect(page.getByText("Alamat wajib diisi.")).toBeVisible();
});

test("keeps the typed address of the store when the session expires while saving", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/seller-profile");
  await page.getByText("Lokasi Toko", { exact: true }).click();
  const address = page.getByLabel("Alamat", { exact: true });
  await address.fill("Jl. Merdeka Barat No. 12, Gudang B");
  // Set just before saving, so the session lasts while the form is opened and filled, and ends
  // with this request.
  await market.rule({ method: "POST", path: "/store/data/*", ...sessionEnded });
  await press(page, "Simpan");
  await signInAs(page, "penjual@velunda.test");
  // The form is back after signing in, with the typed text in place of the stored address. Saving
  // again needs no new input.
  await expect(address).toHaveValue("Jl. Merdeka Barat No. 12, Gudang B");
  await press(page, "Simpan");
  await expect(page.getByText("Alamat toko berhasil disimpan.")).toBeVisible();
});

test("keeps the typed code when the session expires while opening a store", async ({ page, market, signIn }) => {
  await signIn();
  await giveNumber(page);
  await press(page, "Kirim OTP");
  await page.getByLabel("Kode verifikasi").fill("111111");
  // Set after the code was requested, so that the expired session meets the verification and not
  // the first step.
  await market.rule({ method: "POST", path: "/verification_store", ...sessionEnded });
  await press(page, "Verifikasi");
  await signInAs(page);
  await expect(page.getByLabel("Kode verifikasi")).toHaveValue("111111");
  await press(page, "Verifikasi");
  await expect(page.getByRole("button", { name: "Atur Toko" })).toBeVisible();
});

test("names the couriers that don't serve the store's new address", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/seller-profile");
  await page.getByText("Lokasi Toko", { exact: true }).click();
  await page.getByLabel("Provinsi").click();
  for (const place of ["Banten", "Kab. Lebak", "Lebak Barat"]) await press(page, place);
  await page.getByRole("button", { name: "Mekarsari" }).click();
  await settled(page);
  await press(page, "Simpan");
  // The new address is saved all the same, and the message names the couriers that drop out
  // because of it.
  await expect(page.getByText("GoSend dan Deliveree tidak melayani alamat ini")).toBeVisible();
  await page.getByText("Pengiriman", { exact: true }).click();
  const boxes = page.getByRole("region", { name: "GoSend" }).getByRole("checkbox");
  // The courier that was named has lost its ticks. Ticking it again is possible, but saving it is
  // refused with its name.
  await expect(boxes.first()).not.toBeChecked();
  await boxes.first().check();
  await press(page, "Simpan");
  await expect(page.getByText("GoSend tidak melayani alamat tokomu.")).toBeVisible();
});

test("removes the map pin when the district changes, in both forms for the store's address", async ({
  page,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  // Expects the choice of the region to be open at the provinces. Both calls use the same city, so
  // the second move changes the district alone.
  const moveTo = async (district: string) => {
    for (const place of ["Banten", "Cilegon", district]) await press(page, place);
    await page.getByRole("button", { name: "Mekarsari" }).click();
    await settled(page);
  };
  const pin = page.getByText("Atur Pin");
  const none = page.getByText("Kamu belum pin alamat (opsional)");
  const setPin = async () => {
    await press(page, "Pilih Lokasi");
    // The last "Simpan" in the document is the one in the sheet with the map, not the one of the
    // form.
    await press(page, "Simpan");
    await expect(pin).toBeVisible();
  };
  await page.goto("/store-address-info");
  await setPin();
  await page.getByLabel("Provinsi").click();
  await moveTo("Cilegon Barat");
  await expect(none).toBeVisible();
  // The pin is set again and saved, because the second form needs a stored pin that it can remove.
  await setPin();
  await press(page, "Simpan");
  await expect(page.getByText("Alamat toko berhasil disimpan.")).toBeVisible();

  await page.goto("/profile/settings/seller-info");
  await expect(pin).toBeVisible();
  await page.getByLabel("Kecamatan dan Kota").click();
  await moveTo("Cilegon Timur");
  // Moving from one district of Cilegon to another is enough to remove the pin.
  await expect(none).toBeVisible();
  await press(page, "Simpan");
  await press(page, "Ubah");
  await expect(page.getByText("Selamat, kamu sudah berhasil mengubah data toko!")).toBeVisible();
  await page.goto("/store-address-info");
  // Opened anew, the first form shows that the removal was saved and not just displayed.
  await expect(none).toBeVisible();
});

test("saves couriers and opening hours, and keeps a refused choice", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/seller-profile");
  // With slow answers, the store's data may still arrive after the first ticks. The ticks have to
  // stay.
  await market.rule({ method: "GET", path: "/store", delay: 800, times: 2 });
  await page.getByText("Pengiriman", { exact: true }).click();
  for (const courier of ["Sahabat Paket", "Kargo Nusantara", "Lintas"]) await tick(page, courier);
  // Counts the ticks before the refusal. The same number afterwards shows that the choice was
  // kept.
  const chosen = await page.getByRole("checkbox", { checked: true }).count();
  const refusal = { success: false, message: "GoSend tidak melayani alamat tokomu." };
  await market.rule({ method: "POST", path: "/store/courier/*", status: 200, body: refusal, times: 1 });
  await press(page, "Simpan");
  await expect(page.getByText(refusal.message)).toBeVisible();
  await expect(page.getByRole("checkbox", { checked: true })).toHaveCount(chosen);
  // the server saves the couriers, but the app gets no response
  await market.rule({ method: "POST", path: "/store/courier/*", drop: true, acts: true, times: 1 });
  await press(page, "Simpan");
  // The message differs from the usual "Kurir toko berhasil disimpan.", as no response confirmed
  // the change. The app has to learn in another way that it was saved.
  await expect(page.getByText("Perubahan toko berhasil disimpan.")).toBeVisible();

  await page.getByText("Jam Operasional", { exact: true }).click();
  await page.getByRole("button", { name: /^Senin buka/ }).click();
  await press(page, "Pilih Jam");
  await settled(page);
  await press(page, "07");
  await page.getByRole("group", { name: "Menit" }).getByRole("button", { name: "30" }).click();
  await press(page, "Simpan");
  await settled(page);
  await page.getByRole("button", { name: /^Selasa tutup/ }).click();
  await press(page, "Libur");
  await settled(page);
  // "back" asks whether to save the hours that were chosen in the sheets
  await market.rule({ method: "POST", path: "/operational-time/*", status: 200, body: refusal, times: 1 });
  await page.goBack();
  await expect(page.getByText("Simpan perubahan jam tokomu?")).toBeVisible();
  await press(page, "Simpan");
  // After the refusal the chosen hours remain, so the same change can be sent again.
  await expect(page.getByText(refusal.message)).toBeVisible();
  // the server may confirm this change without the field `success`
  await market.rule({
    method: "POST",
    path: "/operational-time/*",
    status: 200,
    body: { data: null },
    acts: true,
    times: 1,
  });
  await press(page, "Simpan");
  await expect(page.getByText("Perubahan toko berhasil disimpan.")).toBeVisible();
  // Both rules for the opening hours are used up by now, so this attempt gets the server's
  // ordinary answer, and with it the usual message.
  await press(page, "Simpan");
  await expect(page.getByText("Jam operasional berhasil disimpan.")).toBeVisible();
  // Nothing is unsaved any more, so "back" leaves the form without a question. Opening it again
  // shows what was stored.
  await page.goBack();
  await page.getByText("Jam Operasional", { exact: true }).click();
  await expect(page.getByRole("button", { name: "Senin buka: 07:30" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Selasa buka: Libur" })).toBeVisible();
  // saving after "back" also closes the page
  await page.getByRole("button", { name: /^Selasa buka/ }).click();
  await press(page, "24 Jam");
  await settled(page);
  await page.goBack();
  await press(page, "Simpan");
  // The button is gone together with its page, so saving from the question also completes the
  // "back" that raised it.
  await expect(page.getByRole("button", { name: "Selasa buka: 24 Jam" })).toBeHidden();
});

test("keeps a change from another phone when an open form is saved", async ({ page, market, signIn }) => {
  const seller = "penjual@velunda.test";
  // Acts as the same seller on a second phone, outside of this page: with fields it sends a POST,
  // without them a GET.
  const elsewhere = (path: string, fields?: Record<string, string>) =>
    onAnotherPhone(market, [fields ? "POST" : "GET", path], fields, seller);
  await signIn(seller);
  await page.goto("/seller-profile");
  await page.getByText("Lokasi Toko", { exact: true }).click();
  await press(page, "Pilih Lokasi");
  await page.getByRole("dialog", { name: "Pin Alamat" }).getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Atur Pin")).toBeVisible();
  await settled(page);
  // Saving expects the region under another name than reading returns it, so `region_id` is
  // renamed to `region_code`. `operational_time` is kept for the second half of the test.
  const { id, name, postal_code, region_id: region_code, village_id, operational_time } = await elsewhere("/store");
  const place = { name, postal_code, region_code, village_id, is_checklist: "1" };
  // The other phone changes the address while the form here is open with a new pin that isn't
  // saved yet.
  await elsewhere(`/store/data/${id}`, { ...place, address: "Jl. Merdeka Barat No. 12, Gudang B" });
  await press(page, "Simpan");
  await expect(page.getByText("Alamat toko berhasil disimpan.")).toBeVisible();
  const now = await elsewhere("/store");
  // Both changes have to survive: the address from the other phone, and the pin from this one. The
  // form must not send back the old address that it was opened with.
  expect([now.address, now.latlongitude]).toEqual(["Jl. Merdeka Barat No. 12, Gudang B", expect.any(String)]);

  await page.getByText("Jam Operasional", { exact: true }).click();
  await page.getByRole("button", { name: /^Senin buka/ }).click();
  await press(page, "Libur");
  await settled(page);
  // The server takes the week as one list per field, in the order of the days: start times of
  // 08:00 and 09:00 on two days become "08:00,09:00".
  const week = ["day", "start_time", "end_time"].map((field) => [
    field,
    operational_time.map((day: Record<string, string>) => day[field]).join(),
  ]);
  // Has a 1 for each day, so seven days give "1,1,1,1,1,1,1". It opens the whole week around the
  // clock.
  const always = operational_time.map(() => 1).join();
  await elsewhere(`/operational-time/${id}`, { ...Object.fromEntries(week), status: always, is_always_open: always });
  await press(page, "Simpan");
  await expect(page.getByText("Jam operasional berhasil disimpan.")).toBeVisible();
  // the form stays open, and shows the changes from both phones
  await expect(page.getByRole("button", { name: "Minggu buka: 24 Jam" })).toBeVisible();
  // Monday was changed on both phones, and the choice made in this form wins. The days left alone
  // here take over the other phone's hours.
  await expect(page.getByRole("button", { name: "Senin buka: Libur" })).toBeVisible();
});

test("saves address and couriers together in the seller's information", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/profile/settings/seller-info");
  const before = await page.getByLabel("Alamat", { exact: true }).inputValue();
  await page.getByLabel("Alamat", { exact: true }).fill("Ruko Harmoni 😀");
  // `all()` doesn't wait for boxes to appear. Reading the address above has already waited for the
  // form.
  for (const box of await page.getByRole("checkbox").all()) await box.uncheck();
  await press(page, "Simpan");
  await expect(page.getByText("Alamat tidak boleh mengandung emoji")).toBeVisible();
  await page.getByLabel("Alamat", { exact: true }).fill("Ruko Harmoni");
  for (const courier of ["Lintas", "Sahabat Paket"]) await tick(page, courier);
  await press(page, "Simpan");
  // With two companies the form must not even ask for confirmation. The third one makes the
  // question appear.
  await expect(page.getByText("Ubah Data Seller?")).toHaveCount(0);
  await tick(page, "Kargo Nusantara");
  await press(page, "Simpan");
  await press(page, "Ubah");
  await expect(page.getByText("Selamat, kamu sudah berhasil mengubah data toko!")).toBeVisible();
  const [data] = await market.requests("POST", /^\/store\/data\//);
  // The address request carries the couriers as numbered fields: three companies give the indexes
  // 0 to 2, with "lintas" first and "nusantara" last.
  expect(data?.fields).toMatchObject({ address: "Ruko Harmoni", "courier[0]": "lintas", "courier[2]": "nusantara" });
  // Besides being part of the address request, the couriers are also sent once to their own path.
  expect(await market.requests("POST", /^\/store\/courier\//)).toHaveLength(1);

  // the form stays open, and the seller can restore the old address
  await page.goBack();
  await page.getByLabel("Alamat", { exact: true }).fill(before);
  await press(page, "Simpan");
  await press(page, "Ubah");
  // Reads the requests anew at each call, so that `expect.poll` can repeat it until the second
  // save has reached the server.
  const lastAddress = async () => (await market.requests("POST", /^\/store\/data\//)).at(-1)?.fields.address;
  await expect.poll(lastAddress).toBe(before);
});
