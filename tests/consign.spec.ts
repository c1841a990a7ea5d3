/*
 * Plays a seller who hands in a product in three steps: product data with price, photos, and
 * description. The helpers perform one step each and leave the page ready for the next one, so
 * they have to run in the order of the form. Between them, the tests double-tap, delay or refuse
 * requests, reload the app or leave it. Most of the proof lies in the recorded requests: one for
 * the product, one for the review and a known number of photo uploads, whatever went wrong on the
 * way.
 */
import { expect, type Market, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * An open sheet can repeat the name of a button on the page below it, such as "Lanjut". `last`
 * takes the one that comes later in the page, which is the one in the sheet.
 */
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).last().click();

/**
 * Fills in what the first step needs for an ordinary product, on an empty form. The category takes
 * two choices, the main category and then the one inside it.
 */
async function describeCard(page: Page) {
  await page.getByLabel("Nama Produk").fill("Kartu Naga");
  await press(page, "Kategori Produk");
  await press(page, "Kartu Koleksi");
  await page.getByRole("button", { name: "Kartu Pokemon" }).click();
  await setPrice(page, "1500000");
  await page.getByLabel("Berat").fill("100");
  await page.getByLabel("Stok").fill("1");
}
/**
 * Taps the price on the app's own keypad, one digit at a time, so "1500000" takes seven taps
 * before "Simpan".
 */
async function setPrice(page: Page, digits: string) {
  await press(page, "Atur Harga");
  for (const digit of digits) await press(page, digit);
  await press(page, "Simpan");
}
/** Goes from the first step to the photos, and accepts the amount that the seller will receive. */
async function agreeToProceeds(page: Page) {
  await press(page, "Lanjut");
  const sheet = page.getByRole("dialog", { name: "Dana Yang Diterima" });
  await sheet.getByRole("button", { name: "Lanjut" }).click();
  await expect(page.locator("[aria-current=step]")).toContainText("Foto Produk");
}
/**
 * Adds one photo to the slot named by `of`. The picture is a screenshot of the current page, so no
 * image file is needed and its proportions are those of the window. By default the suggested crop
 * is accepted; `isWhole` keeps the full picture.
 */
async function takePhoto(page: Page, of: string, { isWhole = false } = {}) {
  const photo = { name: "foto.jpg", mimeType: "image/jpeg", buffer: await page.screenshot({ type: "jpeg" }) };
  // The wait starts before the taps and is awaited after them. If it started later, the file
  // chooser could open unnoticed.
  const camera = page.waitForEvent("filechooser");
  await press(page, `Tambah foto ${of}`);
  await press(page, "Buka Kamera");
  await (await camera).setFiles(photo);
  if (isWhole) await press(page, "Seluruh foto");
  await press(page, "Selesai");
  // The photo has to be in its slot before the caller goes on.
  await expect(page.getByRole("img", { name: `Foto ${of}` })).toBeVisible();
}
/**
 * The first "Upload" only opens the confirmation. Its button is tapped twice, so every test that
 * uses this helper and counts requests also checks that a double tap sends nothing twice.
 */
async function handIn(page: Page) {
  await press(page, "Upload");
  await page.getByRole("dialog", { name: "Apakah Kamu Yakin?" }).getByRole("button", { name: "Upload" }).dblclick();
}
/**
 * Counts attempts, including those the server refused, and not the photos that arrived.
 */
const photosSent = async (market: Market) => (await market.requests("POST", /^\/product\/upload\//)).length;

test("submits a new product and its photos once, even with double taps", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  // An empty form shows the error and moves the focus to the name. "Enter" there continues with
  // the next field and opens the categories, and going back closes them.
  await press(page, "Lanjut");
  await expect(page.getByText("Nama Produk tidak boleh kosong")).toBeVisible();
  await expect(page.getByLabel("Nama Produk")).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("dialog", { name: "Pilih Kategori" })).toBeVisible();
  await page.goBack();

  await describeCard(page);
  // The fee for Rp1.500.000 is Rp48.000, which leaves Rp1.452.000. The voucher used below halves
  // the fee to Rp24.000, so the seller gets Rp1.476.000.
  await expect(page.getByText("Rp1.452.000")).toBeVisible();
  await page.getByRole("button", { name: "Ada voucher fee buat kamu!" }).click();
  const voucher = page.getByRole("button", { name: "Potongan 50% Fee" });
  await expect(voucher).toBeVisible();
  // a status of 429 means that the server has not checked the promo code
  const body = { message: "Tunggu sebentar ya." };
  await market.rule({ method: "GET", path: "/voucher", times: 1, status: 429, body });
  const code = page.getByLabel("Ada kode promo Velunda?");
  await code.fill("FEE50");
  await expect(page.getByText(body.message)).toBeVisible();
  // The code has not been judged, so the field must not be marked as wrong, and "Terapkan" has to
  // stay usable.
  await expect(code).toHaveAttribute("aria-invalid", "false");
  await expect(page.getByRole("button", { name: "Terapkan" })).toBeEnabled();
  await voucher.click();
  await press(page, "Terapkan");
  await expect(page.getByText("Rp1.476.000")).toBeVisible();
  await page.getByRole("checkbox", { name: "Packing Kayu" }).check();

  // The first tap opens the sheet with the proceeds. The second must not confirm or close it,
  // which the next check would reveal.
  await page.getByRole("button", { name: "Lanjut" }).dblclick();
  const proceeds = page.getByRole("dialog", { name: "Dana Yang Diterima" });
  await expect(proceeds).toContainText("Rp1.476.000");
  await proceeds.getByRole("button", { name: "Lanjut" }).dblclick();
  await takePhoto(page, "Sisi Depan");
  await takePhoto(page, "Kelengkapan");
  // the second tap must not press a button of the next step
  await page.getByRole("button", { name: "Lanjut" }).dblclick();
  // The description starts with a template. It raises no error at first, but handing it in
  // unchanged counts as an empty description.
  await expect(page.getByLabel("Deskripsi Produk")).toHaveValue(/Edisi/);
  await expect(page.getByText("Deskripsi masih kosong")).toHaveCount(0);
  await press(page, "Upload");
  await expect(page.getByText("Deskripsi masih kosong")).toBeVisible();
  await page.getByLabel("Deskripsi Produk").fill("Edisi pertama, mulus.");
  await handIn(page);
  await expect(page).toHaveURL(/\/status-product/);

  const created = await market.requests("POST", "/product");
  const card = { name: "Kartu Naga", price: "1500000", voucher_code: "FEE50", is_wood_packing: "1" };
  // The list must hold exactly one request, although that request may have more fields than the
  // ones named here. Form fields arrive as text, so the price and the checked box are strings.
  expect(created).toEqual([expect.objectContaining({ fields: expect.objectContaining(card) })]);
  expect(await market.requests("POST", /^\/product\/review\//)).toHaveLength(1);
  expect(await photosSent(market)).toBe(2);
});

test("applies the promo code typed last, or the voucher tapped during its check", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  const code = page.getByLabel("Ada kode promo Velunda?");
  // Creates a race: the check of `first` is held for 800 ms, `next` runs while it is under way,
  // and the function returns only after the old answer has arrived. An app that lets a late answer
  // win would then apply the wrong code.
  const typeDuringCheck = async (first: string, next: () => Promise<void>) => {
    await market.rule({ method: "GET", path: "/voucher", times: 1, delay: 800 });
    // Both waits have to exist before the code is typed, since typing sends the request.
    // `endsWith` keeps a search for "FEE" apart from one for "FEE50".
    const check = page.waitForRequest((request) => request.url().endsWith(`/voucher?search=${first}`));
    const checked = page.waitForResponse((response) => response.url().endsWith(`/voucher?search=${first}`));
    await code.fill(first);
    await check;
    await next();
    await checked;
  };

  await page.getByRole("button", { name: "Ada voucher fee buat kamu!" }).click();
  await expect(page.getByRole("button", { name: "Potongan 50% Fee" })).toBeVisible();
  // "FEE" is still being checked when "GRATIS" replaces it, so "Bebas Fee" has to be applied.
  await typeDuringCheck("FEE", () => code.fill("GRATIS"));
  await press(page, "Terapkan");
  await page.getByRole("button", { name: "Bebas Fee" }).click();
  // This time a voucher is tapped during the check, and it has to win over the typed code.
  await typeDuringCheck("FEE50", () => page.getByRole("button", { name: "Fee Cuma Rp2.500" }).click());
  await press(page, "Terapkan");
  // With the sheet gone, the button found next can only be the one on the form.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(page.getByRole("button", { name: "Fee Cuma Rp2.500" })).toBeVisible();
});

test("accepts an uncropped photo and a typed price, and announces new steps", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await expect(page.getByRole("button", { name: "Kategori Produk, Kartu Koleksi, Kartu Pokemon" })).toBeVisible();
  await press(page, "Atur Harga");
  // Typed on a real keyboard instead of the keypad. The "x" is ignored, which gives 2550000, and
  // "Backspace" removes the last zero, which leaves 255000.
  await page.keyboard.type("255000x0");
  await page.keyboard.press("Backspace");
  await press(page, "Simpan");
  await expect(page.getByText("Rp255.000", { exact: true })).toBeVisible();

  await agreeToProceeds(page);
  // The focus has to move to the name of the new step, so that a screen reader announces it.
  await expect(page.locator(":focus")).toHaveAccessibleName("Langkah 2 dari 3: Foto Produk");
  await takePhoto(page, "Sisi Depan", { isWhole: true });
  const { width, height } = page.viewportSize()!;
  const photo = page.getByRole("img", { name: "Foto Sisi Depan" });
  // The uncropped photo still has the proportions of the window it was taken from. Comparing to
  // one decimal allows a difference below 0.05, enough for rounding to whole pixels.
  const ratio = await photo.evaluate((image: HTMLImageElement) => image.naturalWidth / image.naturalHeight);
  expect(ratio).toBeCloseTo(width / height, 1);
  await press(page, "Lanjut");
  await expect(page.locator(":focus")).toHaveAccessibleName("Langkah 3 dari 3: Detail Produk");
});

test("locks the form while it is being sent", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  // Without a known price there are no proceeds to accept, so "Lanjut" sends the product at once.
  await page.getByRole("checkbox", { name: "Saya tidak tau harga" }).check();
  // The delay keeps the request open long enough to try to change the form.
  await market.rule({ method: "POST", path: "/product", delay: 500 });
  await press(page, "Lanjut");
  await page.getByLabel("Nama Produk").focus();
  await page.keyboard.type("Lain");
  await press(page, "Sebelumnya");
  // In an unlocked form, "Lain" would have become part of the name.
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
});

test("restores a saved draft, and submits it after changes", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await agreeToProceeds(page);
  await takePhoto(page, "Foto Box");
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Edisi pertama, mulus.");
  // The warranty makes its date mandatory, so the upload has to fail until one is chosen. "Pilih"
  // then accepts the date that the picker suggests.
  await press(page, "Garansi ON");
  await press(page, "Upload");
  await expect(page.getByText("Tanggal Garansi masih kosong")).toBeVisible();
  await page.getByLabel("Tanggal Garansi").click();
  await press(page, "Pilih");
  await press(page, "Lainnya");
  await press(page, "Simpan Sebagai Draft");
  await expect(page).toHaveURL(/\/draft-product/);

  // The draft's id is the last part of the path of its review request: "/product/review/12" gives
  // "12".
  const [draft] = await market.requests("POST", /^\/product\/review\//);
  await page.goto(`/consign?product_id=${draft?.path.split("/").pop()}`);
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
  // 1234 is no multiple of 5000, so the price is refused. Closing the message leaves the keypad
  // open with the four digits, which are deleted one by one before 900000 is entered.
  await setPrice(page, "1234");
  await expect(page.getByText("Pengajuan harga harus kelipatan Rp5.000.")).toBeVisible();
  await press(page, "Tutup");
  for (let digit = 0; digit < 4; digit++) await press(page, "Hapus angka");
  for (const digit of "900000") await press(page, digit);
  await press(page, "Simpan");
  await agreeToProceeds(page);
  // The server deletes the photo, but the app gets no response. The second tap must not open the sheet for a new photo.
  await market.rule({ method: "DELETE", path: "/image/*", drop: true, acts: true });
  await page.getByRole("button", { name: "Hapus foto Foto Box" }).dblclick();
  await expect(page.getByRole("button", { name: "Tambah foto Foto Box" })).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await takePhoto(page, "Sisi Depan");
  // Exactly one photo may be left: the new one, without the deleted "Foto Box".
  await expect(page.getByRole("img", { name: /^Foto / })).toHaveCount(1);
  await press(page, "Lanjut");
  await expect(page.getByLabel("Deskripsi Produk")).toHaveValue("Edisi pertama, mulus.");
  await handIn(page);
  await expect(page).toHaveURL(/\/status-product/);
  // Handing in the draft must reuse its product and not create another. The two uploads are "Foto
  // Box" for the draft and "Sisi Depan" after it.
  expect(await market.requests("POST", "/product")).toHaveLength(1);
  expect(await photosSent(market)).toBe(2);
});

test("says that photos failed to upload, and offers to resend only the photos", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await agreeToProceeds(page);
  // The first attempt has no photo and has to be stopped, because at least one is required.
  await press(page, "Lanjut");
  await expect(page.getByText("Masukkan minimal 1 foto produk")).toBeVisible();
  await press(page, "Tutup");
  for (const side of ["Foto Box", "Sisi Depan"]) await takePhoto(page, side);
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Mulus");
  const refusal = { success: false, message: "Ukuran foto maksimal 5 MB." };
  // Only one upload is refused, yet both photos are reported as failed: the app stops at the first
  // failure and doesn't send the second photo.
  await market.rule({ method: "POST", path: "/product/upload/*", status: 422, times: 1, body: refusal });
  await handIn(page);

  await expect(page.getByText("2 foto Kartu Naga gagal di-upload.")).toBeVisible();
  // The server's reason appears once, not once per photo.
  await expect(page.getByText(refusal.message)).toHaveCount(1);
  await market.rule({ method: "POST", path: "/product/upload/*", ...sessionEnded });
  await press(page, "Upload Lagi");
  await signInAs(page, "penjual@velunda.test");
  await expect(page.getByText("Belum di-upload.")).toBeVisible();
  // After signing in, the upload doesn't resume by itself; the seller has to ask for it again.
  await page.getByRole("button", { name: "Upload Lagi" }).dblclick();
  await expect(page).toHaveURL(/\/status-product/);
  // One refused upload, one that met the ended session, and then two successful ones make four.
  expect(await photosSent(market)).toBe(4);
  // The retries must resend only photos, so the review request stays at one.
  expect(await market.requests("POST", /^\/product\/review\//)).toHaveLength(1);
});

test("keeps the entered product when the app is closed, until the seller discards it", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await agreeToProceeds(page);
  await takePhoto(page, "Sisi Depan");
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Mulus");
  // The app saves the text some time after it is typed. A reload before that would lose it, so the
  // test waits until it is in the phone's storage.
  await expect.poll(() => page.evaluate(keptDescription)).toBe("Mulus");
  await page.reload();
  await expect(page.getByLabel("Deskripsi Produk")).toHaveValue("Mulus");
  // After the reload, going back still has to lead through the steps one by one, each with its
  // saved values.
  await page.goBack();
  await expect(page.getByRole("img", { name: "Foto Sisi Depan" })).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");

  // Leaving the first step asks for confirmation. "Batal" keeps the product, while "Keluar"
  // discards it, so the form opened afterwards is empty.
  await page.goBack();
  await page.getByRole("dialog").getByRole("button", { name: "Batal" }).click();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
  await page.goBack();
  await press(page, "Keluar");
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
  await page.goto("/consign");
  await expect(page.getByLabel("Nama Produk")).toHaveValue("");
});
/** Reads the product description that the app has saved on the phone. */
const keptDescription = () =>
  new Promise((done) => {
    // Playwright runs this function inside the page, so it can't use anything else from this
    // module.
    const opening = indexedDB.open("keyval-store");
    opening.onsuccess = () => {
      const reading = opening.result.transaction("keyval").objectStore("keyval").getAll();
      // Takes the first description that isn't empty from all saved entries. While there is none
      // the result is `null`, and the caller's poll tries again.
      reading.onsuccess = () =>
        done(reading.result.map(({ value }) => value.details?.product_description).find(Boolean) ?? null);
    };
  });

test("asks whether to continue the unfinished product or to start a new product", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await page.getByLabel("Panjang").fill("7");
  // Gives the app time to save the entries before the page is left.
  await page.waitForTimeout(500);
  await page.goto("/");
  const question = page.getByRole("dialog", { name: "Mulai Produk Baru?" });
  await page.getByRole("button", { name: "Upload" }).click();
  await question.getByRole("button", { name: "Lanjutkan" }).click();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
  // The choice to continue has to survive a reload without the question being asked again.
  await page.reload();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
  await expect(question).toHaveCount(0);

  await page.goto("/");
  await page.getByRole("button", { name: "Upload" }).click();
  await question.getByRole("button", { name: "Mulai Baru" }).click();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("");
});

test("offers an empty form while photos are uploading, and a retry for failed photos", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  await page.goto("/");
  await page.getByRole("button", { name: "Upload" }).click();
  await describeCard(page);
  await agreeToProceeds(page);
  for (const side of ["Foto Box", "Sisi Depan"]) await takePhoto(page, side);
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Mulus");
  // The failure comes only after three seconds, when the seller has already left the upload and
  // opened a new form.
  await market.rule({ method: "POST", path: "/product/upload/*", delay: 3000, status: 500, times: 1 });
  await handIn(page);
  await press(page, "Lanjut Pakai Velunda");
  await page.getByRole("button", { name: "Upload" }).click();
  // The new form must not take over the product that is still being sent.
  await expect(page.getByLabel("Nama Produk")).toHaveValue("");
  await expect(
    page.getByText("2 foto Kartu Naga gagal di-upload. Coba lagi dari Status Pengajuan Produk ya."),
  ).toBeVisible();

  // This loads the app anew, so the photos can be resent only if they were kept on the phone.
  await page.goto("/status-product");
  await press(page, "Upload Foto");
  await page.getByRole("button", { name: "Upload Lagi" }).first().click();
  await expect(page).toHaveURL(/\/status-product/);
  await expect(page.getByRole("button", { name: "Upload Foto" })).toHaveCount(0);
  // One failed attempt stops the first round, and the retry sends both photos, which makes three.
  expect(await photosSent(market)).toBe(3);
  expect(await market.requests("POST", /^\/product\/review\//)).toHaveLength(1);
});

test("offers a retry in the product list when a photo upload fails in the background", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await agreeToProceeds(page);
  await takePhoto(page, "Sisi Depan");
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Mulus");
  // Four seconds leave time to reach the product list, so the failure arrives while the list is
  // open.
  await market.rule({ method: "POST", path: "/product/upload/*", delay: 4000, status: 500, times: 1 });
  await handIn(page);
  await press(page, "Lanjut Pakai Velunda");
  await page.getByRole("navigation", { name: "Menu utama" }).getByRole("button", { name: "Consign" }).click();
  await page.getByRole("button", { name: /^Status Pengajuan Produk/ }).click();
  await expect(page.getByRole("article").filter({ hasText: "Kartu Naga" }).first()).toBeVisible();
  // The button has to appear in the open list; nothing here reloads the page.
  await expect(page.getByRole("button", { name: "Upload Foto" })).toBeVisible();
});

test("creates no second product and loses no photo when the app is closed", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await describeCard(page);
  await market.rule({ method: "POST", path: "/product", delay: 500, times: 1 });
  // The wait is set up before the taps. The reload then falls between the request and its delayed
  // answer, so the server gets the product but the app never learns the result.
  const creating = page.waitForRequest(/\/product$/);
  await press(page, "Lanjut");
  await page.getByRole("dialog").getByRole("button", { name: "Lanjut" }).click();
  await creating;
  await page.reload();
  await expect(page.getByLabel("Nama Produk")).toHaveValue("Kartu Naga");
  await agreeToProceeds(page);
  // Going through the step again must not send a second product.
  expect(await market.requests("POST", "/product")).toHaveLength(1);

  await takePhoto(page, "Sisi Depan");
  await press(page, "Lanjut");
  await page.getByLabel("Deskripsi Produk").fill("Mulus");
  await market.rule({ method: "POST", path: "/product/review/*", delay: 500, times: 1 });
  // The same interruption, now during the review request: the page is left before any photo has
  // been sent.
  const handingIn = page.waitForRequest(/\/product\/review\//);
  await handIn(page);
  await handingIn;
  await page.goto("/status-product");
  await press(page, "Upload Foto");
  await press(page, "Upload Lagi");
  await expect(page).toHaveURL(/\/status-product/);
  // One review and one photo: the interrupted request isn't repeated, and the photo is sent from
  // what was kept on the phone.
  expect([(await market.requests("POST", /review/)).length, await photosSent(market)]).toEqual([1, 1]);
});

test("asks for the game, the type of sale and a proof for a game account", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await page.getByLabel("Nama Produk").fill("Akun Mythic");
  await press(page, "Kategori Produk");
  await page.getByLabel("Cari kategori barang").fill("gam");
  await press(page, "Game BETA");
  await press(page, "Akun Game BETA");
  // The first request for the types of sale fails, and a type has to be selectable all the same.
  await market.rule({ method: "GET", path: "/ref-sales-type", status: 500, body: {}, times: 1 });
  await page.getByLabel("Pilih Game").click();
  await press(page, "Medan Laga");
  await page.getByLabel("Pilih Tipe Penjualan").click();
  await press(page, "Akun Utama");
  // A game account isn't shipped as a parcel, so its form has no weight.
  await expect(page.getByLabel("Berat")).toHaveCount(0);
  await page.getByLabel("Stok").fill("1");
  await page.getByRole("checkbox", { name: "Saya tidak tau harga" }).check();
  await press(page, "Lanjut");
  await takePhoto(page, "Sisi Depan");
  await press(page, "Lanjut");
  // The template depends on the category: here it asks for the number of skins, while the trading
  // card's begins with its edition.
  await expect(page.getByLabel("Deskripsi Produk")).toHaveValue(/Jumlah skin/);
  await page.getByLabel("Deskripsi Produk").fill("Jumlah skin: 120");
  // The proof belongs to the last step and uses the same camera sheet as the product photos.
  await takePhoto(page, "Selfie");
  await page.getByLabel("Email Akun Terdaftar").fill("mythic@velunda.test");
  await handIn(page);
  await expect(page).toHaveURL(/\/status-product/);
});

test("subtracts the fee from a price, and enters the last price into the open form", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await page.getByRole("button", { name: "Cek harga fee" }).click();
  // Rp250.000 less a fee of Rp12.500 leaves Rp237.500. For Rp1.000.000 the fee is Rp40.000, so its
  // share of the price falls from 5 to 4 percent.
  await page.getByLabel("Masukkan Harga Barang").fill("250000");
  await press(page, "Cek Harga Fee");
  await expect(page.getByText("Rp237.500")).toBeVisible();
  // After the first check, a changed price is calculated without another tap.
  await page.getByLabel("Masukkan Harga Barang").fill("1000000");
  await expect(page.getByText("Rp960.000")).toBeVisible();
  // For an amount this large there is no fee to show, so a message takes the place of a result.
  await page.getByLabel("Masukkan Harga Barang").fill("90000000000");
  await expect(page.getByText("Fee untuk harga ini belum tersedia.")).toBeVisible();
  await page.getByLabel("Masukkan Harga Barang").fill("300000");
  // Going back carries over only the last price, 300000. Its fee is Rp15.000, hence the Rp285.000
  // below.
  await page.goBack();
  await expect(page.getByText("Rp300.000")).toBeVisible();
  // the form has a price now, so its fee is shown without a tap on "Cek Harga Fee"
  await page.getByRole("button", { name: "Cek harga fee" }).click();
  await expect(page.getByText("Rp285.000")).toBeVisible();
});
