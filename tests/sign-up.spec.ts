/*
 * Takes new members through the registration: name, account data, password, PIN and the code sent
 * by e-mail, or Google instead. The helpers at the end each fill in one step and leave the page on
 * the next, so they have to be called in that order; `giveAnswers` runs them up to the PIN. The
 * tests stop between the steps to provoke wrong input, refusals and lost responses through
 * `market`, and check that the user can go on without starting again. One test calls `register` to
 * create the member directly on the server.
 */
import { signedHeaders } from "../sandbox/tester";
import { expect, type Market, type Page, test } from "./journey";

/**
 * Typed, expected and registered throughout the file. Several tests register it successfully, so
 * they rely on a market that doesn't yet know this member when they start.
 */
const email = "wulan@velunda.test";
const menuOf = (page: Page) => page.getByRole("navigation", { name: "Menu utama" });

test("registers a new member with a verified e-mail address, and keeps the session", async ({ page, market }) => {
  await page.goto("/auth/signup");
  await field(page, "Referral Code").fill("SEKAR98 "); // a pasted code may have a space at its end
  await expect(page.getByText("Kamu diundang oleh Sekar Pembeli.")).toBeVisible();
  await giveName(page);
  await giveAccountData(page);
  await givePassword(page);
  // Typed key by key, as on a keypad. No button follows, because the last digit of the repeated
  // PIN completes the step.
  await field(page, "Buat PIN").pressSequentially("246810");
  await field(page, "Konfirmasi PIN").pressSequentially("246810");
  await expect(page.getByText("Buat Kode PIN Berhasil, selamat bergabung!")).toBeVisible();
  await sendCode(page, "111111");
  await expect(menuOf(page)).toBeVisible();

  const sent = await market.requests("POST", "/register");
  // Shows how the input is changed on its way: "SEKAR98 " loses its space, the phone number typed
  // as 81298765432 gets a leading zero, and 05 Maret 2000 becomes 2000-03-05. Fields not listed
  // here, such as the password, are ignored by `toMatchObject`.
  expect(sent.map(({ fields }) => fields)).toMatchObject([
    { name: "Wulan Sari", email, phone: "081298765432", dob: "2000-03-05", referral_code: "SEKAR98" },
  ]);
  await expect(page).toHaveTitle("Home");
  await page.reload();
  await expect(menuOf(page)).toBeVisible();
});

test("shows an error at each wrong field, and lets the user correct the date of birth", async ({ page }) => {
  await page.goto("/auth/signup");
  await expect(page.getByRole("button", { name: "Sign Up" })).toBeDisabled();
  await page.getByRole("checkbox").click();
  await page.getByRole("button", { name: "Sign Up" }).click();
  await expect(page.getByText("Nama Lengkap harus diisi.")).toBeVisible();
  await expect(field(page, "Nama Lengkap")).toBeFocused();
  // Clears the box again, because `giveName` clicks it too. Left checked, it would be cleared
  // there, and "Sign Up" would be disabled.
  await page.getByRole("checkbox").click();
  await giveName(page);

  await field(page, "Email").fill("wulan@velunda");
  // Differs from the address above only in its capital letter, which is enough to count as a
  // mismatch.
  await field(page, "Konfirmasi Email").fill("Wulan@velunda");
  await field(page, "Nomor Handphone").fill("+6281298765432");
  await page.getByRole("button", { name: "Lanjut" }).click();
  // One tap on "Lanjut" must report all four problems together, not just the first.
  for (const message of [
    "Format email tidak sesuai.",
    "Konfirmasi email salah.",
    "Nomor handphone tidak sesuai.",
    "Tanggal Lahir harus diisi.",
  ])
    await expect(page.getByText(message)).toBeVisible();
  await field(page, "Tanggal Lahir").click();
  // Confirms the date that the picker proposes without choosing one; it makes the user younger
  // than 17.
  await page.getByRole("button", { name: "Pilih" }).click();
  await expect(page.getByText("Umur kamu masih dibawah 17 tahun.")).toBeVisible();

  await page.goBack();
  // The first step still has its name and its checked box, so the two buttons are enough. Calling
  // `giveName` here would clear the box.
  await page.getByRole("button", { name: "Sign Up" }).click();
  await page.getByRole("button", { name: "Ya, Benar" }).click();
  await giveAccountData(page);
  await expect(page.getByRole("heading", { name: "Buat Password" })).toBeVisible();
});

test("sends no rejected referral code, and lets users correct a refused e-mail address", async ({ page, market }) => {
  await page.goto("/auth/signup");
  await field(page, "Nama Lengkap").fill("Wulan Sari");
  await field(page, "Referral Code").fill("SALAH");
  await page.getByRole("checkbox").click();
  // the button ignores taps until the code has been checked
  await page.getByRole("button", { name: "Sign Up" }).click();
  // The dialog offers two ways on: "Kembali" returns to the form, where the error and the typed
  // code can be seen, and "Lanjut" below goes on without the code.
  await page.getByRole("dialog").getByRole("button", { name: "Kembali" }).click();
  await expect(page.getByText("Kode referral tidak ditemukan.")).toBeVisible();
  await expect(field(page, "Referral Code")).toHaveValue("SALAH");
  await page.getByRole("button", { name: "Sign Up" }).click();
  await page.getByRole("button", { name: "Lanjut" }).click();
  await page.getByRole("button", { name: "Ya, Benar" }).click();
  await giveAccountData(page, "pembeli@velunda.test");
  await givePassword(page);

  await field(page, "Buat PIN").pressSequentially("246810");
  const repeated = field(page, "Konfirmasi PIN");
  await repeated.pressSequentially("246811");
  await expect(page.getByText("Kode konfirmasi PIN yang anda masukkan tidak sesuai.")).toBeVisible();
  // The whole PIN is typed again without deleting anything, so the field must have been emptied
  // after the mismatch.
  await repeated.pressSequentially("246810");
  await expect(page.getByText("Email sudah terdaftar.")).toBeVisible();
  await expect(field(page, "Email")).toBeFocused();
  // the address may be free by now, so the app sends it again
  await page.getByRole("button", { name: "Lanjut" }).click();
  // The message on the screen is the same before and after the second refusal, so only the number
  // of requests proves that the address was sent again.
  await expect.poll(async () => (await market.requests("POST", "/register")).length).toBe(2);
  await expect(page.getByText("Email sudah terdaftar.")).toBeVisible();
  await field(page, "Email").fill(email);
  await expect(page.getByText("Email sudah terdaftar.")).toBeHidden();
  await field(page, "Konfirmasi Email").fill(email);
  // Leads straight to the code: the password and PIN given before the refusal are kept and needn't
  // be typed again.
  await page.getByRole("button", { name: "Lanjut" }).click();
  await expect(page.getByRole("heading", { name: "Verifikasi Email" })).toBeVisible();
  const sent = await market.requests("POST", "/register");
  // Two requests with the refused address and one with the new one. The code "SALAH" was typed but
  // must not appear in them.
  expect(sent.map(({ fields }) => fields.referral_code)).toEqual(["", "", ""]);

  // The registration is finished on the server by now, so going back leads to the sign-in page and
  // not into the earlier steps.
  await page.goBack();
  await expect(page.getByRole("main", { name: "Masuk" })).toBeVisible();
});

test("explains a wrong code and a lost connection, and lets the user request a new code after a minute", async ({
  page,
  market,
}) => {
  // Creates the member outside the page, so the app has no session, and the address is still
  // unverified. That is why the sign-in below leads to the code.
  await register(market);
  // a link can't put its own text into the page for the code
  await page.goto(`/auth/signup/otp?email=${email}`);
  await expect(page.getByText(email)).toBeHidden();
  await page.goto("/auth");
  await field(page, "Email").fill(email);
  await field(page, "Password").fill("Rahasia1");
  await page.getByRole("button", { name: "Sign In" }).click();
  await sendCode(page, "999999");
  await expect(page.getByText("Kode verifikasi salah.")).toBeVisible();
  // signing in again in the background could send another code by e-mail
  expect(await market.requests("POST", "/login")).toHaveLength(1);
  // Five digits remain, so the error for the old code must go and the button must be disabled.
  await field(page, "Kode verifikasi").press("Backspace");
  await expect(page.getByText("Kode verifikasi salah.")).toBeHidden();
  await expect(page.getByRole("button", { name: "Verifikasi" })).toBeDisabled();

  const resend = page.getByRole("button", { name: "Kirim Ulang" });
  await expect(resend).toBeDisabled();
  // Moves the clock 61 seconds on, just past the minute during which "Kirim Ulang" is disabled.
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 61_000).toISOString()));
  await resend.click();
  // A new countdown starts at 60. 59 is accepted as well, because a second may pass before the
  // text is read.
  await expect(resend).toHaveText(/\((60|59)\)/);

  const path = "/verification_email";
  await market.rule({ method: "POST", path, times: 1, status: 429, body: { message: "Tunggu sebentar ya." } });
  // `sendCode` adds its keys to what is already in the field, so the six digits from before have
  // to be removed first.
  await field(page, "Kode verifikasi").fill("");
  await sendCode(page, "222222");
  await expect(page.getByText("Tunggu sebentar ya.")).toBeVisible();
  // The server refused the request for its frequency, not for the code, so the field must not be
  // marked as wrong.
  await expect(field(page, "Kode verifikasi")).toHaveAttribute("aria-invalid", "false");
  // Without `acts`, the request is lost before it takes effect, so the same code is still unused
  // for the last attempt.
  await market.rule({ method: "POST", path, times: 1, drop: true });
  await field(page, "Kode verifikasi").fill("");
  await sendCode(page, "222222");
  await expect(page.getByText(/Koneksi terputus/)).toBeVisible();
  // A verification without an answer must not leave an access token behind, or the app could start
  // with a session that was never confirmed.
  expect(await page.evaluate(() => localStorage.getItem("velunda.access_token"))).toBeNull();
  await page.getByRole("button", { name: "Verifikasi" }).click();
  await expect(menuOf(page)).toBeVisible();
});

test("keeps the focused field above the keyboard, and doesn't autocorrect a visible password", async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto("/auth/signup");
  await giveName(page);
  await field(page, "Email").fill(email);
  const goOnTo = async (name: string) => {
    await page.keyboard.press("Enter");
    await expect(field(page, name)).toBeFocused();
  };
  const expectInSight = async (name: string) => {
    // `boundingBox` gives null for an element that isn't visible; the `!` relies on the focus
    // check that comes before each call.
    const { y, height } = (await field(page, name).boundingBox())!;
    // With a page height of 640 and a keyboard of 330, the lower edge of the field may be at 310
    // at most.
    expect(y + height).toBeLessThanOrEqual(640 - 330);
  };
  await goOnTo("Konfirmasi Email");
  await goOnTo("Nomor Handphone");
  // The keyboard opens while the field already has the focus, so the app has to react to the
  // changed height and not just to a new focus.
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(330));
  await expectInSight("Nomor Handphone");
  // The date isn't typed: Enter in the phone field opens the picker, and the focus reaches
  // "Tanggal Lahir" only after "Pilih".
  await page.keyboard.press("Enter");
  await page.getByRole("dialog").getByRole("button", { name: "Pilih", exact: true }).click();
  await expect(field(page, "Tanggal Lahir")).toBeFocused();
  await expectInSight("Tanggal Lahir");

  await page.goto("/auth");
  const password = field(page, "Password");
  // A shown password is an ordinary text field, which a phone's keyboard would capitalize and
  // correct unless the attributes checked below forbid it.
  await page.getByRole("button", { name: "Tampilkan password" }).click();
  await expect(password).toHaveJSProperty("type", "text");
  await expect(password).toHaveAttribute("autocapitalize", "none");
  await expect(password).toHaveAttribute("autocorrect", "off");
});

test("opens the first step of the registration for a link to a later step", async ({ page }) => {
  // Such a link starts the app without a name or account data, so the step for the password would
  // have nothing to build on.
  await page.goto("/auth/signup/input-password");
  await expect(field(page, "Nama Lengkap")).toBeVisible();
  await expect(page).toHaveURL("/auth/signup");
});

test("reports a lost connection when a Wi-Fi login page responds, and registers on the next try", async ({
  page,
  market,
}) => {
  // The body is HTML where the app expects JSON. It must count as a lost connection, not as an
  // answer from the server.
  await market.rule({ method: "POST", path: "/register", times: 1, body: "<h1>Login WiFi</h1>" });
  await page.goto("/auth/signup");
  await giveAnswers(page);
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  await retypeLastDigit(page, "Konfirmasi PIN");
  await expect(page.getByRole("heading", { name: "Verifikasi Email" })).toBeVisible();
});

test("registers and signs in even if there is no response", async ({ page, market }) => {
  // The server registers and verifies the member, but both responses get lost. The test repeats no
  // step, so the app has to find out by itself that each request succeeded.
  for (const path of ["/register", "/verification_email"])
    await market.rule({ method: "POST", path, times: 1, acts: true, drop: true });
  await page.goto("/auth/signup");
  await giveAnswers(page);
  await sendCode(page, "111111");
  await expect(menuOf(page)).toBeVisible();
});

test("continues on the next try when a request has reached the server, but its response was lost", async ({
  page,
  market,
}) => {
  // Besides the response, the next login is lost too. Otherwise the app could recover unnoticed,
  // as in the test before, and the error would never be seen.
  const loseConnection = async (path: string) => {
    await market.rule({ method: "POST", path, times: 1, acts: true, drop: true });
    await market.rule({ method: "POST", path: "/login", times: 1, drop: true });
  };
  await loseConnection("/register");
  await page.goto("/auth/signup");
  await giveAnswers(page);
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  // The address is already registered from the first try. This second try must lead on to the code
  // instead of reporting it as taken.
  await retypeLastDigit(page, "Konfirmasi PIN");
  await expect(page.getByRole("heading", { name: "Verifikasi Email" })).toBeVisible();

  await loseConnection("/verification_email");
  await sendCode(page, "111111");
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  // The code has already been accepted once by the server, yet another tap with the same digits
  // must bring the member in.
  await page.getByRole("button", { name: "Verifikasi" }).click();
  await expect(menuOf(page)).toBeVisible();
});

test("registers with Google after the terms are accepted, even without a response", async ({ page, market }) => {
  await page.goto("/auth/signup");
  await page.getByRole("button", { name: "Google" }).click();
  await expect(page.getByText("Kamu belum menyetujui Syarat dan Ketentuan")).toBeVisible();
  await page.getByRole("checkbox").click();
  await expect(page.getByText("Kamu belum menyetujui Syarat dan Ketentuan")).toBeHidden();
  await page.evaluate(() => window.sandbox?.setSocialSignIn("cancel"));
  await page.getByRole("button", { name: "Google" }).click();
  await expect(page.getByText("Gagal melakukan login.")).toBeVisible();

  // The parameter hides the constant of the same name. It has to be passed in, because the
  // function runs in the page.
  await page.evaluate((email) => window.sandbox?.setSocialSignIn({ email }), email);
  // The member is created but the response is lost, so the single tap below must still end on the
  // main screen.
  await market.rule({ method: "POST", path: "/social_register", times: 1, acts: true, drop: true });
  await page.getByRole("button", { name: "Google" }).click();
  await expect(menuOf(page)).toBeVisible();
});

/**
 * Exact, or "Password" would also match "Konfirmasi Password", and "Email" would match "Konfirmasi
 * Email". The tests above can use this constant because their bodies run after the whole module
 * has been loaded.
 */
const field = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });

/**
 * Expects the first step with an unchecked box. The last digit of the PIN sends the registration,
 * so a rule for it must be set before this call.
 */
async function giveAnswers(page: Page) {
  await giveName(page);
  await giveAccountData(page);
  await givePassword(page);
  await field(page, "Buat PIN").pressSequentially("246810");
  await field(page, "Konfirmasi PIN").pressSequentially("246810");
}

/**
 * Sends a completed PIN again: for "246810" it deletes the "0" and types it once more, which fills
 * the field anew and triggers the step as the first time.
 */
async function retypeLastDigit(page: Page, name: string) {
  const digit = (await field(page, name).inputValue()).slice(-1);
  await field(page, name).press("Backspace");
  await field(page, name).press(digit);
}

async function giveName(page: Page) {
  await field(page, "Nama Lengkap").fill("Wulan Sari");
  // A click toggles the box, so it must be unchecked when this helper is called.
  await page.getByRole("checkbox").click();
  await page.getByRole("button", { name: "Sign Up" }).click();
  await page.getByRole("button", { name: "Ya, Benar" }).click();
}

async function giveAccountData(page: Page, address = email) {
  await field(page, "Email").fill(address);
  await field(page, "Konfirmasi Email").fill(address);
  await field(page, "Nomor Handphone").fill("81298765432");
  await field(page, "Tanggal Lahir").click();
  // The button for the day carries the full date, so "05 Maret 2000" can be found only once the
  // year and the month are chosen.
  await page.getByRole("combobox", { name: "Tahun" }).selectOption("2000");
  await page.getByRole("combobox", { name: "Bulan" }).selectOption("Maret");
  await page.getByRole("button", { name: "05 Maret 2000" }).click();
  await page.getByRole("button", { name: "Pilih" }).click();
  await page.getByRole("button", { name: "Lanjut" }).click();
}

async function givePassword(page: Page) {
  // Eight characters, the least that the sign-in form accepts.
  await field(page, "Password").fill("Rahasia1");
  await field(page, "Konfirmasi Password").fill("Rahasia1");
  await page.getByRole("button", { name: "Lanjut" }).click();
}

async function sendCode(page: Page, code: string) {
  // Expects an empty field, since the keys are added to its content.
  await field(page, "Kode verifikasi").pressSequentially(code);
  await page.getByRole("button", { name: "Verifikasi" }).click();
}

/** Sends the request with which the app registers a new member. */
async function register(market: Market) {
  const [phone, password, pin] = ["081298765432", "Rahasia1", "246810"];
  const fields = { name: "Wulan Sari", email, phone, password, pin, dob: "2000-03-05", referral_code: "" };
  // The form's repeated entries are sent as fields of their own, each equal to its original.
  const repeated = { phone_confirmation: phone, password_confirmation: password, pin_confirmation: pin };
  // The method and path given to `signedHeaders` have to match those of the request itself, so a
  // change to one must be made in both places.
  await fetch(`${market.url}/v1/register`, {
    method: "POST",
    headers: signedHeaders("POST", "/v1/register"),
    body: new URLSearchParams({ ...fields, ...repeated }),
  });
}
