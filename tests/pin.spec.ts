/*
 * Checks how a member changes a PIN, replaces a forgotten one, and confirms an action with it. The
 * tests find a PIN field by its heading and type into it key by key; no button is pressed
 * afterwards, as the last digit sends the PIN or opens the next step. Rules of the market change
 * the server's answers, and holdBack stops a request until the test releases it, so that "back" or
 * more digits fall into a chosen moment. Both have to be set up before the request starts.
 */
import { expect, holdBack, type Page, test } from "./journey";

const securityMenu = "/profile/settings/security-landing";

/** The PIN field with this heading. */
const pad = (page: Page, heading: string) => page.getByRole("textbox", { name: heading });
/**
 * Sends single key presses, as a member would. Typing more digits than the field takes therefore
 * shows what happens to keys pressed during a request.
 */
const type = (page: Page, heading: string, digits: string) => pad(page, heading).pressSequentially(digits);

/** Opens the page for the code that replaces a forgotten PIN. */
async function requestCode(page: Page) {
  // Needs a signed-in member. It returns when the field for the code is visible, after the first
  // code has been requested, so tests count that request too.
  await page.goto("/profile/settings/forgot-pin");
  await page.getByLabel("Password", { exact: true }).fill("Velunda123");
  await page.getByRole("button", { name: "Selanjutnya" }).click();
  // The message about the code covers the page until it is closed.
  await page.getByRole("button", { name: "Tutup" }).last().click();
  await expect(pad(page, "Kode Verifikasi")).toBeVisible();
}

test.beforeEach(({ signIn }) => signIn());

test("replaces the old PIN, and accepts the new PIN from then on", async ({ page, market }) => {
  await page.goto(`${securityMenu}/old-pin`);
  await type(page, "Masukkan Kode PIN Lama", "000000");
  await expect(page.getByText("PIN salah. Sisa 4 percobaan.")).toBeVisible();
  await type(page, "Masukkan Kode PIN Lama", "123456");

  await expect(pad(page, "Masukkan Kode PIN Baru")).toBeFocused();
  // After "back", the field for the new PIN must still be usable: the next step types into it
  // without entering the old PIN again.
  await page.goBack();
  await type(page, "Masukkan Kode PIN Baru", "246810");
  // Differs from the new PIN in the last digit alone, which must be enough to reject it.
  await type(page, "Konfirmasi Kode PIN Baru", "246811");
  await expect(page.getByText("Konfirmasi PIN tidak sama.")).toBeVisible();
  // Half a second keeps the request running while the second group of six digits is typed.
  await market.rule({ method: "POST", path: "/profile/pin/change", delay: 500 });
  // digits that are typed during the request are ignored
  await type(page, "Konfirmasi Kode PIN Baru", "246810246810");
  await expect(page.getByText("PIN berhasil diganti.")).toBeVisible();
  await expect(page).toHaveURL(securityMenu);
  // Digits accepted during the request would have sent the change once more and raised this count.
  expect(await market.requests("POST", "/profile/pin/change")).toHaveLength(2);

  // Proves that the server has stored the change, and not just that the app reported it: the new
  // PIN now passes as the old one.
  await page.getByRole("button", { name: "Ganti PIN" }).click();
  await type(page, "Masukkan Kode PIN Lama", "246810");
  await expect(pad(page, "Masukkan Kode PIN Baru")).toBeFocused();
});

test("reports an unknown outcome when a Wi-Fi login page responds, unless the new PIN works", async ({
  page,
  market,
}) => {
  // A login page answers in place of the server, with HTML where the app expects JSON. Such a
  // response says nothing about whether the PIN was changed.
  const wifiLogin = { method: "POST", path: "/profile/pin/change", times: 1, body: "<h1>Login WiFi</h1>" };
  await market.rule(wifiLogin);
  // Looks the same to the app as the rule before, but acts lets the change take effect. The app
  // therefore can't tell the two outcomes apart by the response.
  await market.rule({ ...wifiLogin, acts: true });
  await page.goto(`${securityMenu}/old-pin`);
  await type(page, "Masukkan Kode PIN Lama", "123456");
  await type(page, "Masukkan Kode PIN Baru", "246810");
  await type(page, "Konfirmasi Kode PIN Baru", "246810");
  await expect(page.getByText("Koneksi terputus, jadi belum tentu berhasil.")).toBeVisible();
  // The member stays at the confirmation and can repeat it, without entering the old and the new
  // PIN again.
  await expect(pad(page, "Konfirmasi Kode PIN Baru")).toBeVisible();

  // The same digits now end in a success, although the rules answer with the login page: what
  // counts is that the new PIN works.
  await type(page, "Konfirmasi Kode PIN Baru", "246810");
  await expect(page.getByText("PIN berhasil diganti.")).toBeVisible();
  await expect(page).toHaveURL(securityMenu);
});

test("replaces a forgotten PIN after checking the password and a code, and logs none of them", async ({ page }) => {
  const log: string[] = [];
  // The listener is added before the first page loads, so it also hears what the app logs while
  // starting.
  page.on("console", (message) => log.push(message.text()));
  await page.goto(`${securityMenu}/old-pin`);
  await page.getByRole("button", { name: "Lupa Kode PIN?" }).click();
  const password = page.getByLabel("Password", { exact: true });
  await password.fill("salah");
  await page.getByRole("button", { name: "Selanjutnya" }).click();
  await expect(page.getByText("Password salah.")).toBeVisible();
  await page.getByRole("button", { name: "Tutup" }).last().click();

  await password.fill("Velunda123");
  await page.getByRole("button", { name: "Selanjutnya" }).click();
  await expect(page.getByText("Silahkan check email anda")).toBeVisible();
  await page.getByRole("button", { name: "Tutup" }).last().click();
  await type(page, "Kode Verifikasi", "111111");
  await expect(page.getByRole("heading", { name: "Buat Kode PIN Baru" })).toBeVisible();

  // "Kembali" on the page for the new PIN skips the code, and leads to the password
  await page.getByRole("button", { name: "Kembali" }).click();
  // The password is still filled in after going back, so it can be sent again without typing. This
  // requests a second code.
  await page.getByRole("button", { name: "Selanjutnya" }).click();
  await page.getByRole("button", { name: "Tutup" }).last().click();
  // The sandbox's second code differs from its first, so the test has to type the newer one.
  await type(page, "Kode Verifikasi", "222222");
  await type(page, "Masukkan Kode PIN Baru", "135790");
  await type(page, "Konfirmasi Kode PIN Baru", "135790");
  await expect(page.getByText("PIN baru berhasil dibuat.")).toBeVisible();
  await expect(page).toHaveURL(securityMenu);
  // Joins all messages and searches them for the password, the second code and the new PIN.
  expect(log.join()).not.toMatch(/Velunda123|222222|135790/);
});

test("starts the change of a PIN again if the page for the new PIN was opened directly", async ({ page, market }) => {
  // Skips the steps that ask for the old PIN, or for the password and a code, so the page has
  // nothing to prove who is changing the PIN.
  await page.goto("/profile/settings/reset-pin");
  await type(page, "Masukkan Kode PIN Baru", "246810");
  await type(page, "Konfirmasi Kode PIN Baru", "246810");
  await expect(page.getByText("Demi keamanan, ulangi dari awal ya.")).toBeVisible();
  await expect(page).toHaveURL(`${securityMenu}/old-pin`);
  // The app has to notice this by itself and start again without sending a reset to the server.
  expect(await market.requests("POST", "/profile/pin/reset")).toHaveLength(0);
});

test("lets the member request another code after a minute, and go on if the last code arrives meanwhile", async ({
  page,
  market,
}) => {
  await requestCode(page);
  // The countdown starts at 60, and a second may pass before the text is read.
  await expect(page.getByText(/Mohon tunggu dalam (60|59) detik untuk kirim ulang/)).toBeVisible();

  // One second more than the minute, so that the button for another code becomes available without
  // a real wait.
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 61_000).toISOString()));
  await page.getByRole("button", { name: "Kirim Ulang" }).click();
  await page.getByRole("button", { name: "Tutup" }).last().click();
  await expect(page.getByText(/Mohon tunggu dalam (60|59|58) detik/)).toBeVisible();
  expect(await market.requests("POST", "/profile/pin/forgot")).toHaveLength(2);

  // Each of the two codes starts a wait of its own: twice 61 seconds makes 122.
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 122_000).toISOString()));
  // Stops the third request before it gets an answer, so the second code is still the last one and
  // must be accepted.
  const sendCode = await holdBack(page, "**/profile/pin/forgot");
  await page.getByRole("button", { name: "Kirim Ulang" }).click();
  await type(page, "Kode Verifikasi", "222222");
  await type(page, "Masukkan Kode PIN Baru", "135790");
  await type(page, "Konfirmasi Kode PIN Baru", "135790");
  await expect(page.getByText("PIN baru berhasil dibuat.")).toBeVisible();
  // no message about the other code covers the next page
  const isSent = page.waitForResponse("**/profile/pin/forgot");
  sendCode();
  await isSent;
  // Playwright clicks an element only if nothing covers it, so this click fails if a message about
  // the late code has opened.
  await page.getByRole("button", { name: "Keamanan Password" }).click();
  await expect(page).toHaveURL(securityMenu);
});

test("doesn't report a failed request for another code after the member has set the new PIN", async ({
  page,
  market,
}) => {
  await requestCode(page);
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 61_000).toISOString()));
  // Together with holdBack, this lets the test choose the moment at which the request fails: after
  // the release, not when the button is pressed.
  await market.rule({ method: "POST", path: "/profile/pin/forgot", drop: true });
  const sendCode = await holdBack(page, "**/profile/pin/forgot");
  await page.getByRole("button", { name: "Kirim Ulang" }).click();
  await type(page, "Kode Verifikasi", "111111");
  await type(page, "Masukkan Kode PIN Baru", "135790");
  const hasFailed = page.waitForEvent("requestfailed");
  sendCode();
  // The failure has to happen while the new PIN is being set. Without this wait, the test could
  // finish first and miss a wrong report.
  await hasFailed;
  await type(page, "Konfirmasi Kode PIN Baru", "135790");
  await expect(page.getByText("PIN baru berhasil dibuat.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Konfirmasi Kode PIN Baru" })).toBeHidden();
  // The lost request was for a code that is no longer needed, so its error must not appear above
  // the success.
  await expect(page.getByText(/Koneksi terputus/)).toBeHidden();
});

test("keeps the typed password when there is no response", async ({ page, market }) => {
  await market.rule({ method: "POST", path: "/profile/pin/forgot", drop: true });
  await page.goto("/profile/settings/forgot-pin");
  await page.getByLabel("Password", { exact: true }).fill("Velunda123");
  await page.getByRole("button", { name: "Selanjutnya" }).click();
  await expect(page.getByText(/Koneksi terputus/)).toBeVisible();
  // A lost connection says nothing about the password, so the member can try again without
  // retyping it.
  await expect(page.getByLabel("Password", { exact: true })).toHaveValue("Velunda123");
});

test.describe("the question for the PIN", () => {
  const heading = "Masukkan PIN untuk Melanjutkan";
  // Opens the page with the sample questions and starts one of them by its button. The name must
  // match exactly, because "Tanya PIN" is also the beginning of the other buttons' names.
  const ask = async (page: Page, how = "Tanya PIN") => {
    await page.goto("/kit?group=pin");
    await page.getByRole("button", { name: how, exact: true }).click();
  };
  // a sheet with a message may cover this element
  const outcome = (page: Page) =>
    page.getByRole("region", { name: "pin", includeHidden: true }).getByRole("status", { includeHidden: true }).first();

  test("accepts the right PIN once, and explains why a PIN was not accepted", async ({ page, market }) => {
    await ask(page);
    await type(page, heading, "000000");
    await expect(page.getByText("PIN salah. Sisa 4 percobaan.")).toBeVisible();
    const path = "/profile/check/pin-biometric";
    // a status of 429 means that the server has not checked the PIN
    await market.rule({ method: "POST", path, times: 1, status: 429, body: { message: "Tunggu sebentar ya." } });
    await type(page, heading, "123456");
    await expect(page.getByText("Tunggu sebentar ya.")).toBeVisible();
    // The PIN was not judged, so the field must not be marked as wrong, even though the request
    // failed.
    await expect(pad(page, heading)).toHaveAttribute("aria-invalid", "false");
    await market.rule({ method: "POST", path, delay: 500 });
    // The delayed check is still running when the second six digits arrive, and they must not
    // start another one.
    await type(page, heading, "123456123456");
    await expect(outcome(page)).toHaveText("PIN diterima");
    const sent = await market.requests("POST", path);
    // One request each for the wrong PIN, the one answered with 429, and the right one. The
    // repeated digits would have made a fourth.
    expect(sent).toHaveLength(3);
    expect(sent[2]?.fields).toEqual({ type: "velsandbox", pin: "0giqmbj0rNIEXQmOkt8L1g==" });
  });

  test("accepts a fingerprint instead", async ({ page }) => {
    // The sandbox's controls exist once the app is loaded, so a page is opened before the
    // fingerprint's outcome is chosen.
    await page.goto("/kit");
    await page.evaluate(() => window.sandbox?.setBiometrics("fail"));
    await ask(page, "Tanya PIN satu layar");
    await page.getByRole("button", { name: "Fingerprint Authentication" }).click();
    await expect(page.getByText("Biometrics failed")).toBeVisible();
    // cancelling the phone's fingerprint prompt is not an error
    await page.evaluate(() => window.sandbox?.setBiometrics("cancel"));
    await page.getByRole("button", { name: "Fingerprint Authentication" }).click();
    // The message of the failed attempt has to go away, and cancelling must not bring up a new
    // one.
    await expect(page.getByText("Biometrics failed")).toBeHidden();
    await page.evaluate(() => window.sandbox?.setBiometrics("success"));
    await page.getByRole("button", { name: "Fingerprint Authentication" }).click();
    await expect(outcome(page)).toHaveText("PIN diterima");
  });

  test("leads back to the start of the withdrawal when the PIN page is reloaded", async ({ page }) => {
    await ask(page, "Tanya PIN satu layar");
    await expect(page).toHaveURL("/profile/withdraw/withdraw-confirmation?used_for=withdraw");
    // A reload loses the withdrawal that the PIN was meant to confirm. A PIN typed after it would
    // have nothing to confirm, so the member starts again.
    await page.reload();
    await expect(page).toHaveURL("/profile/withdraw");
  });

  test("blocks “back” while the withdrawal is being sent", async ({ page }) => {
    const path = "**/profile/check/pin-biometric";
    // Holding the request keeps the withdrawal in progress for as long as the test needs, with no
    // dependence on a delay.
    const answer = await holdBack(page, path);
    await ask(page, "Tanya PIN satu layar");
    // before this request, "back" would still cancel the withdrawal
    const isOnItsWay = page.waitForRequest(path);
    await type(page, heading, "123456");
    await isOnItsWay;
    // From now on the server may already be acting, so "back" must neither close the question nor
    // report a cancellation.
    await page.goBack();
    await expect(pad(page, heading)).toBeVisible();
    answer();
    await expect(outcome(page)).toHaveText("PIN diterima");
  });

  test("closes when there is no response, as typing the PIN again would repeat the withdrawal", async ({ page }) => {
    await ask(page, "Tanya PIN tanpa jawaban");
    await type(page, heading, "123456");
    await expect(page.getByRole("heading", { name: "Cek Dulu Penarikanmu" })).toBeVisible();
    // The missing response leaves it open whether the money was withdrawn. With the field gone,
    // the member has to look up the withdrawal first.
    await expect(pad(page, heading)).toBeHidden();
    await expect(outcome(page)).toHaveText("Belum diketahui");
  });

  test("gives the member a moment to cancel before the account is closed", async ({ page }) => {
    await ask(page, "Tanya PIN tutup akun");
    await type(page, heading, "123456");
    // After a second the closing must still be waiting, so that "back" can stop it. If the app
    // acted sooner, the outcome would be "PIN diterima".
    await page.waitForTimeout(1000);
    await page.goBack();
    await expect(outcome(page)).toHaveText("Tidak jadi");
    // The second run has no "back" and goes through, which shows that the first cancellation
    // didn't block the question.
    await page.getByRole("button", { name: "Tanya PIN tutup akun" }).click();
    await type(page, heading, "123456");
    await expect(outcome(page)).toHaveText("PIN diterima");
  });

  test("is cancelled by “back” while the server only checks the PIN", async ({ page, market }) => {
    // Slows the check to 700 milliseconds, so that "back" comes before its answer.
    await market.rule({ method: "POST", path: "/profile/check/pin-biometric", delay: 700 });
    await ask(page);
    await type(page, heading, "123456");
    await page.goBack();
    await expect(outcome(page)).toHaveText("Tidak jadi");
    // Waits well past the 700 milliseconds of the check. The late answer has arrived by then and
    // must not turn the cancellation into an accepted PIN.
    await page.waitForTimeout(1500);
    await expect(outcome(page)).toHaveText("Tidak jadi");
  });
});
