/*
 * Drives the profile form in a real browser through Playwright: first the personal details, then
 * the password, then the PIN, and at last one POST that saves them all. The two helpers after the
 * locators walk through these steps and stop before "Simpan", so a test can first decide how the
 * server will answer. Such answers are set with `market.rule`, which has to run before the tap or
 * page load that sends the request. The tests then compare the visible messages, the values left
 * in the form and the requests that `market` has recorded.
 */
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Without `exact`, Playwright matches names by substring and ignores case. "Password" would then
 * also find "Konfirmasi Password", and a locator that matches two elements fails on `fill`.
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });
const heading = (page: Page, name: string) => page.getByRole("heading", { name });
/**
 * The tests spread this into a rule and also read the recorded requests with it, so both refer to
 * the same endpoint.
 */
const call = { method: "POST", path: "/profile/social/update" };

/**
 * Picks 5 March of the given year; "2000" is shown as "05 Maret 2000" and sent as "2000-03-05".
 * The year and month come first, because the day button that is tapped next has both in its name.
 */
async function chooseBirthDate(page: Page, year: string) {
  await field(page, "Tanggal Lahir").click();
  await page.getByRole("combobox", { name: "Tahun" }).selectOption(year);
  await page.getByRole("combobox", { name: "Bulan" }).selectOption("Maret");
  await page.getByRole("button", { name: `05 Maret ${year}` }).click();
  await button(page, "Pilih").click();
}

/**
 * Needs the password step to be open. The PIN has a step of its own, which "Lanjut" opens after
 * both passwords match. The final "Simpan" is left to the caller.
 */
async function fillPasswordAndPin(page: Page) {
  await field(page, "Password").fill("Rahasia99");
  await field(page, "Konfirmasi Password").fill("Rahasia99");
  await button(page, "Lanjut").click();
  await field(page, "PIN").fill("246810");
  await field(page, "Konfirmasi PIN").fill("246810");
}

test("saves the profile of a new member once, and then unlocks the security page", async ({ page, market, signIn }) => {
  await signIn("baru@velunda.test");
  // the profile loads only after the first tap
  await market.rule({ method: "GET", path: "/profile", times: 1, delay: 1500 });
  await page.goto("/profile/settings");
  await page.getByRole("button", { name: /^Keamanan/ }).click();
  // The tap on "Keamanan" has led to the form, not to the security page, since this member's
  // profile is incomplete. The name is already filled in, but "Lanjut" stays disabled while the
  // birth date and phone number are missing.
  await expect(field(page, "Nama Lengkap")).toHaveValue("Tiara Baru");
  await expect(button(page, "Lanjut")).toBeDisabled();
  await chooseBirthDate(page, "2000");
  // The number is typed without its leading zero, and the form adds it: 81298765432 is sent as
  // 081298765432.
  await field(page, "Nomor HP").fill("81298765432");
  await button(page, "Lanjut").click();
  await fillPasswordAndPin(page);
  await button(page, "Simpan").dblclick();

  await expect(page.getByText("Profile berhasil disimpan.")).toBeVisible();
  await expect(heading(page, "Pengaturan")).toBeVisible();
  // `toEqual` compares the whole list, so a second request from the double tap would fail here. An
  // unused referral code is expected as an empty string, not left out.
  expect((await market.requests(call.method, call.path)).map(({ fields }) => fields)).toEqual([
    {
      name: "Tiara Baru",
      dob: "2000-03-05",
      phone: "081298765432",
      referral_code: "",
      password: "Rahasia99",
      pin: "246810",
    },
  ]);
  // The same tap that opened the form at the start now has to reach the security page.
  await page.getByRole("button", { name: /^Keamanan/ }).click();
  await expect(heading(page, "Keamanan")).toBeVisible();
});

test("returns a guest to the product after sign-in, profile and address", async ({ page, market }) => {
  // Triples the timeout, because this test goes through sign-in, profile and address in one run.
  test.slow();
  const { id, title } = findProduct(({ stock, game, variants, store }) => stock > 3 && store && !game && !variants);
  // Several headings can contain the title, so `first` avoids an error about multiple matches. The
  // URL check makes sure that it is the same product.
  const isBackAtProduct = async () => {
    await expect(heading(page, title).first()).toBeVisible();
    await expect(page).toHaveURL(`/product?product_id=${id}`);
  };
  await page.goto(`/product?product_id=${id}`);
  await button(page, "Beli Sekarang").click();
  await signInAs(page, "baru@velunda.test");
  await isBackAtProduct();

  // The purchase doesn't go on by itself after a detour. Each return ends on the product page, and
  // the next tap on "Beli Sekarang" asks for whatever is still missing: first the sign-in, then
  // the profile, then the address.
  await button(page, "Beli Sekarang").click();
  await chooseBirthDate(page, "2000");
  await field(page, "Nomor HP").fill("81298765432");
  await button(page, "Lanjut").click();
  await fillPasswordAndPin(page);
  await button(page, "Simpan").click();
  await isBackAtProduct();

  await button(page, "Beli Sekarang").click();
  await button(page, "Tambah Alamat").click();
  for (const [label, text] of [
    ["Label Alamat", "Kos"],
    ["Nama Penerima", "Tiara"],
    ["No HP", "081298765432"],
    ["Alamat Lengkap", "Jl. Braga No. 5"],
  ] as const)
    await field(page, label).fill(text);
  // The region is chosen from the widest area to the narrowest, with one tap per level.
  await field(page, "Wilayah").click();
  for (const place of ["Jawa Barat", "Bandung", "Coblong", "Mekarsari 40112"]) await button(page, place).click();
  await button(page, "Simpan").click();
  await isBackAtProduct();
  // Returning to the product must not have started a checkout in the background.
  expect(await market.requests("GET", /^\/order\/snatch\/checkout/)).toEqual([]);
  // One step back has to reach a page with the main menu. If the sign-in, profile or address page
  // were still in the history, it would appear here instead.
  await page.goBack();
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
});

test("shows errors for an invalid birth date, phone number and name", async ({ page, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/complete-profile");
  await expect(field(page, "Nama Lengkap")).toHaveValue("Tiara Baru");
  // Someone born on 5 March 2015 turns 17 on 5 March 2032, so this year gives the error only
  // before that date.
  await chooseBirthDate(page, "2015");
  await expect(page.getByText("Umur kamu masih dibawah 17 tahun.")).toBeVisible();
  // The number starts with the country code 62, which the field refuses; the other tests leave it
  // out.
  await field(page, "Nomor HP").fill("6281298765432");
  await expect(page.getByText("Nomor handphone tidak sesuai.")).toBeVisible();
  await field(page, "Nama Lengkap").fill("Tiara 🎮");
  await expect(page.getByText("Nama Lengkap tidak boleh mengandung emoji.")).toBeVisible();
  await field(page, "Nama Lengkap").fill("");
  await expect(page.getByText("Nama Lengkap tidak boleh kosong.")).toBeVisible();
  await expect(button(page, "Lanjut")).toBeDisabled();
});

test("lets the member drop a rejected referral code, and keeps all accepted values", async ({ page, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/complete-profile");
  await chooseBirthDate(page, "2000");
  await field(page, "Nomor HP").fill("81298765432");
  await field(page, "Referral Code").fill("SALAH");
  await expect(page.getByText("Kode referral tidak ditemukan.")).toBeVisible();
  await button(page, "Lanjut").click();
  // The question about the rejected code lies over the form, and both have a "Kembali" button.
  // `last` takes the one that comes later in the page. Declining must leave the code in its field.
  await button(page, "Kembali").last().click();
  await expect(field(page, "Referral Code")).toHaveValue("SALAH");
  await button(page, "Lanjut").click();
  await page.getByText("Lanjut tanpa menggunakan kode referral. Lanjut?").waitFor();
  await button(page, "Lanjut").last().click();

  await expect(button(page, "Lanjut")).toBeDisabled();
  // Both entries match, but they have no capital letter, unlike the accepted "Rahasia99", so
  // "Lanjut" stays disabled.
  await field(page, "Password").fill("rahasia99");
  await field(page, "Konfirmasi Password").fill("rahasia99");
  await expect(button(page, "Lanjut")).toBeDisabled();
  await page.goBack();
  await expect(field(page, "Konfirmasi Password")).toBeVisible();
  await button(page, "Kembali").click();
  await expect(field(page, "Nomor HP")).toHaveValue("81298765432");
  await expect(field(page, "Tanggal Lahir")).toHaveValue("05 Maret 2000");
  // Going on without the code has cleared it, while the phone number and birth date are kept.
  await expect(field(page, "Referral Code")).toHaveValue("");
  // The trailing space is deliberate: the code has to be accepted in spite of it.
  await field(page, "Referral Code").fill("SEKAR98 ");
  await expect(page.getByText("Kamu diundang oleh Sekar Pembeli.")).toBeVisible();
  await button(page, "Lanjut").click();
  await button(page, "Kembali").last().click();
  await expect(page.getByText("Kamu diundang oleh Sekar Pembeli.")).toBeVisible();
  await button(page, "Kembali").click();
  await expect(heading(page, "Lengkapi Profil")).toBeHidden();
});

test("keeps a refused profile in the form, and reports a saved profile even without a response", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("baru@velunda.test");
  await page.goto("/complete-profile");
  await chooseBirthDate(page, "2000");
  // No rule is needed for this refusal: the sandbox itself answers that this number is already
  // registered.
  await field(page, "Nomor HP").fill("81234567001");
  await button(page, "Lanjut").click();
  await fillPasswordAndPin(page);
  await button(page, "Simpan").click();
  await expect(page.getByText("Nomor handphone sudah terdaftar.")).toBeVisible();
  await expect(field(page, "PIN")).toHaveValue("246810");
  await market.rule({ ...call, times: 1, status: 902, body: { success: false, message: "Akun kamu ditangguhkan." } });
  await button(page, "Simpan").click();
  await expect(page.getByText("Anda dapat mengajukan banding")).toBeVisible();
  await page.keyboard.press("Escape");

  // The save gets no response and the profile is still incomplete, so the app can only report the
  // lost connection.
  await market.rule({ ...call, times: 1, drop: true });
  await button(page, "Simpan").click();
  await expect(page.getByText(/Koneksi terputus/)).toBeVisible();

  // The save is dropped again, but now the profile request answers with `is_fill_pass_pin: 1`.
  // From this the app can tell that the data was saved, and it reports success.
  await market.rule({ ...call, times: 1, drop: true });
  const data = { id: 3, is_social_login: 1, is_fill_pass_pin: 1 };
  await market.rule({ method: "GET", path: "/profile", status: 200, body: { success: true, data } });
  await button(page, "Simpan").click();
  await expect(page.getByText("Profile berhasil disimpan.")).toBeVisible();
});

test("keeps the typed values when the session expires at the last step", async ({ page, market, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/complete-profile");
  await field(page, "Nama Lengkap").fill("Tiara Sari");
  await chooseBirthDate(page, "2000");
  await field(page, "Nomor HP").fill("81298765432");
  await button(page, "Lanjut").click();
  await fillPasswordAndPin(page);
  // The first save meets an ended session. After signing in, the member is back at the last step
  // and has to tap "Simpan" again.
  await market.rule({ ...call, ...sessionEnded });
  await button(page, "Simpan").click();
  await signInAs(page, "baru@velunda.test");
  await button(page, "Simpan").click();
  await expect(page.getByText("Profile berhasil disimpan.")).toBeVisible();
  const sent = await market.requests(call.method, call.path);
  // Only the last request counts, because the refused attempt may be recorded too. "Tiara Sari"
  // differs from the name in the profile, which proves that the typed value survived.
  expect(sent.at(-1)?.fields).toMatchObject({ name: "Tiara Sari", phone: "081298765432", pin: "246810" });
});

test("doesn't ask for the name that Apple has sent, unless it is invalid", async ({ page, market, signIn }) => {
  await signIn("baru@velunda.test");
  // The rule answers a single profile request, so it has to be set again before each page load.
  const isCalled = (name: string) => {
    const data = { id: 3, name, is_social_login: 1, is_fill_pass_pin: 0, apple_unique_id: "001.tiara" };
    return market.rule({ method: "GET", path: "/profile", times: 1, status: 200, body: { success: true, data } });
  };
  await isCalled("Tiara 🎮");
  await page.goto("/complete-profile");
  await expect(page.getByText("Nama Lengkap tidak boleh mengandung emoji.")).toBeVisible();
  await isCalled("Tiara Baru");
  await page.reload();
  await chooseBirthDate(page, "2000");
  await field(page, "Nomor HP").fill("81298765432");
  // This comes before the check for the hidden name field, which would also pass on a page that
  // hasn't loaded yet.
  await expect(button(page, "Lanjut")).toBeEnabled();
  await expect(field(page, "Nama Lengkap")).toBeHidden();
});
