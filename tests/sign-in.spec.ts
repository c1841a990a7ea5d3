/*
 * Checks how members get into the app and out of it: by password, through Google or Apple, after a
 * refusal or a lost connection, after an expired session, and at logout. Rules on `market` shape
 * the server's answers and have to be set before the step that sends the request. The tests then
 * compare what the page shows with the requests that `market` has recorded. Two recurring concerns
 * are that a double tap or an abandoned attempt leaves no extra request behind, and that typed
 * text comes back to the same member but never to a guest or another member.
 */
import { expect, holdBack, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";
import { swipe } from "./swipe";

const menu = (page: Page) => page.getByRole("navigation", { name: "Menu utama" });
const email = (page: Page) => page.getByRole("textbox", { name: "Email" });
const password = (page: Page) => page.getByRole("textbox", { name: "Password" });
const signInButton = (page: Page) => page.getByRole("button", { name: "Sign In" });

test("signs in once for a double tap, and asks to rate the app after a month", async ({ page, market }) => {
  await page.goto("/auth");
  await email(page).fill("pembeli@velunda.test");
  await password(page).fill("Velunda123");
  await signInButton(page).dblclick();
  await expect(menu(page)).toBeVisible();
  // Counted after the menu has appeared, when the sign-in is complete, so a second login from the
  // double click would show up here.
  expect(await market.requests("POST", "/login")).toHaveLength(1);
  // Takes the first token request. If there is none, `push?.fields` is undefined and the
  // comparison fails with a readable difference instead of a TypeError.
  const [push] = await market.requests("POST", "/token/firebase");
  expect(push?.fields).toEqual({
    token: "push-token-sandbox",
    device: "android",
    install_id: "installation-sandbox",
  });

  // Moves the app's clock on by 31 × 86,400,000 ms = 2,678,400,000 ms, which is 31 days and so at
  // least a full month. The reload then starts the app at the new time.
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 31 * 86_400_000).toISOString()));
  await page.reload();
  await expect(page.getByText("Rating anda berharga bagi kami!")).toBeVisible();
});

test("shows an error at each field until its value is valid, and sends nothing before", async ({ page, market }) => {
  await page.goto("/auth");
  await signInButton(page).click();
  await expect(page.getByText("Format email tidak sesuai.")).toBeVisible();
  await expect(page.getByText("Password tidak boleh kosong.")).toBeVisible();
  // With both fields wrong, the focus goes to the first one. Further down, where the e-mail
  // address is valid, the same tap must focus the password instead.
  await expect(email(page)).toBeFocused();
  await email(page).fill("pembeli@velunda.test");
  await expect(page.getByText("Format email tidak sesuai.")).toBeHidden();
  // Seven characters, one fewer than the minimum of eight.
  await password(page).fill("Velunda");
  await expect(page.getByText("Password harus memiliki minimal 8 karakter")).toBeVisible();
  await signInButton(page).click();
  await expect(password(page)).toBeFocused();
  await password(page).fill("Velunda123");
  await expect(page.getByText("Password harus memiliki minimal 8 karakter")).toBeHidden();
  expect(await market.requests("POST", "/login")).toEqual([]);
});

// Each row becomes a test of its own. The first password differs from the right one only in its
// last digit; the second row has a well-formed login whose account is refused. `as const` keeps
// the rows as tuples, so that each of the four names gets a string type of its own.
for (const [who, address, secret, answer] of [
  ["a wrong password", "pembeli@velunda.test", "Velunda124", "Email atau password salah."],
  ["a suspended member", "dewi.prasetya@velunda.test", "Velunda123", "Akun anda telah di suspend"],
] as const) {
  test(`explains the refusal of ${who}, and keeps the typed values`, async ({ page }) => {
    await page.goto("/auth");
    await signInAs(page, address, secret);
    await expect(page.getByText(answer)).toBeVisible();
    // a sheet may cover the form
    const field = (name: string) => page.getByRole("textbox", { name, includeHidden: true });
    await expect(field("Email")).toHaveValue(address);
    await expect(field("Password")).toHaveValue(secret);
  });
}

test("shows a refusal that comes with status 200", async ({ page, market }) => {
  // Only `success: false` in the body tells of the refusal. Code that looked at the status alone
  // would take this answer for a successful sign-in.
  await market.rule({ method: "POST", path: "/login", body: { success: false, message: "Coba lagi besok." } });
  await page.goto("/auth");
  await signInAs(page);
  await expect(page.getByText("Coba lagi besok.")).toBeVisible();
});

test("asks for the code when the e-mail address is not verified yet", async ({ page, market }) => {
  const message = "Silahkan verifikasi akun anda.";
  // The answer has the same shape as the refusal in the test before. It is the text of `message`
  // that must lead to the page for the code instead of an error.
  await market.rule({ method: "POST", path: "/login", body: { success: false, message } });
  await page.goto("/auth");
  await signInAs(page, "baru@velunda.test");
  // The "@" is expected in its encoded form, %40, and the `$` rules out further parameters after
  // the address.
  await expect(page).toHaveURL(/\/auth\/signup\/otp\?email=baru%40velunda\.test$/);
});

test("stays signed out without a connection, and signs in from the same form later", async ({ page, market }) => {
  // Drops the first login only, so the second attempt from the same form reaches the server.
  await market.rule({ method: "POST", path: "/login", times: 1, drop: true });
  await page.goto("/auth");
  await signInAs(page);
  await expect(page.getByText("Koneksi terputus. Cek internetmu dan coba lagi ya.")).toBeVisible();
  // The focus has to return to the button after the failure, which lets Enter alone repeat the
  // attempt with the values still in the form.
  await expect(signInButton(page)).toBeFocused();
  await signInButton(page).press("Enter");
  await expect(menu(page)).toBeVisible();
});

test("signs in even if the profile fails to load and sending the push token takes long", async ({ page, market }) => {
  await market.rule({ method: "GET", path: "/profile", status: 500 });
  // If the app waited for this request before it showed the main screen, the menu would take 20
  // seconds to appear.
  await market.rule({ method: "POST", path: "/token/firebase", delay: 20_000 });
  await page.goto("/auth");
  await signInAs(page);
  await expect(menu(page)).toBeVisible();
});

test("reports a failed sign-in with Google or Apple, and signs in on the next try", async ({ page, market }) => {
  await page.goto("/auth");
  // Sets how the next social sign-in ends, so it has to run before the tap. The outcome is passed
  // as an argument because the function runs in the page and can't see the variables of the test.
  const answer = (outcome: "cancel" | "fail" | { email: string }) =>
    page.evaluate((next) => window.sandbox?.setSocialSignIn(next), outcome);

  const google = page.getByRole("button", { name: "Google" });
  // Makes sure that the app has started. On an unfinished page, `?.` would skip `setSocialSignIn`
  // without an error.
  await expect(google).toBeVisible();
  await answer("cancel");
  await google.click();
  await expect(page.getByText("Login gagal.", { exact: true })).toBeVisible();
  await answer("fail");
  await page.getByRole("button", { name: "Apple" }).click();
  await expect(page.getByText("Gagal melakukan login.")).toBeVisible();
  await answer({ email: "tamu@velunda.test" });
  await google.click();
  await expect(page.getByText("Akun belum terdaftar, silakan daftar dulu.")).toBeVisible();
  await answer({ email: "baru@velunda.test" });
  await page.getByRole("button", { name: "Apple" }).click();
  await expect(menu(page)).toBeVisible();
  // Four taps lead to two requests: the cancelled and the failed attempt end before the server is
  // asked. The unregistered address does reach the server and is refused there.
  expect((await market.requests("POST", "/social_login")).map(({ fields }) => fields)).toEqual([
    { provider: "google", token: "google:tamu@velunda.test" },
    { provider: "apple", token: "apple:baru@velunda.test" },
  ]);
});

test("leads a guest to the main screen on “Skip”, and to the previous page on “Kembali”", async ({ page }) => {
  await page.goto("/auth");
  await page.getByRole("button", { name: "Skip" }).click();
  await menu(page).getByRole("button", { name: "Transaksi" }).click();
  await expect(page.getByRole("main", { name: "Masuk" })).toBeVisible();
  await page.getByRole("button", { name: "Kembali" }).click();
  await expect(menu(page)).toBeVisible();
});

test("shows a members' page after a guest has signed in there", async ({ page }) => {
  await page.goto("/profile/settings/address/add-address");
  await expect(page.getByText("Masuk ke akun Velunda kamu untuk melihat ini.")).toBeVisible();
  // The sign-in starts from the list, so the saved address "Rumah" shows that the member ends up
  // on the requested page and not on the main screen.
  await page.goto("/profile/settings/address");
  await expect(page.getByText("Masuk ke akun Velunda kamu untuk melihat ini.")).toBeVisible();
  await page.getByRole("button", { name: "Masuk" }).click();
  await signInAs(page);
  await expect(page.getByRole("article", { name: "Rumah" })).toBeVisible();
});

test("cancels a sign-in when its page is left, and signs in to another account", async ({ page, market }) => {
  // Holds back the first login only; the sign-in to the other account below is answered at once.
  await market.rule({ method: "POST", path: "/login", times: 1, delay: 20_000 });
  await page.goto("/auth");
  await signInAs(page);
  // Starts to listen before the tap, because the request may be cancelled immediately and an event
  // that nobody waits for is lost. The promise is awaited only after the tap, as it could not
  // resolve earlier.
  const givenUp = page.waitForEvent("requestfailed", (request) => request.url().endsWith("/login"));
  await page.getByRole("button", { name: "Skip" }).click();
  await givenUp;
  await menu(page).getByRole("button", { name: "Transaksi" }).click();
  await signInAs(page, "penjual@velunda.test");
  await expect(menu(page)).toBeVisible();
  // A single token request shows that the abandoned sign-in did not go on in the background.
  expect(await market.requests("POST", "/token/firebase")).toHaveLength(1);
});

test("logs out even if the app is closed before the server responds", async ({ page, market, signIn }) => {
  await market.rule({ method: "POST", path: "/logout", delay: 20_000 });
  await signIn();
  await page.goto("/profile/settings");
  await page.getByRole("button", { name: /^Log Out/ }).click();
  const sheet = page.getByRole("dialog", { name: "Log Out?" });
  await sheet.getByRole("button", { name: "Log Out" }).click();
  // The request leaves some time after the tap, so the count is polled. Going on earlier could
  // close the page before the logout was sent.
  await expect.poll(() => market.requests("POST", "/logout")).toHaveLength(1);
  // Going back must not close the sheet while the logout is still unanswered.
  await page.goBack();
  await expect(sheet).toBeVisible();
  // Loading the address anew stands for closing and reopening the app. The server hasn't answered
  // yet, so the app itself must remember that the member has left.
  await page.goto("/");
  await expect(signInButton(page)).toBeVisible();
});

test("sends the next member's push token only after a slow logout has ended", async ({ page, market, signIn }) => {
  const answered: string[] = [];
  // Listens before `signIn`, or the first token response could be missed. Responses are recorded
  // rather than requests, because the order in which they end is what counts.
  page.on("response", (answer) => {
    // The first element is the whole match with its slash, such as "/token/firebase". For other
    // addresses `exec` gives null, and `?? []` leaves `path` undefined.
    const [path] = /\/(logout|token\/firebase)$/.exec(answer.url()) ?? [];
    if (path) answered.push(path);
  });
  // Long enough for the next member to sign in meanwhile. A token sent too early would be answered
  // before the logout and change the order in `answered`.
  await market.rule({ method: "POST", path: "/logout", delay: 8_000 });
  await signIn();
  await page.goto("/profile/settings");
  await page.getByRole("button", { name: /^Log Out/ }).click();
  await page.getByRole("dialog", { name: "Log Out?" }).getByRole("button", { name: "Log Out" }).click();
  await signInAs(page, "penjual@velunda.test");
  await expect(menu(page)).toBeVisible();
  // the first request is sent at the start of the app
  await expect.poll(() => answered).toEqual(["/token/firebase", "/logout", "/token/firebase"]);
});

test("sends an e-mail for a forgotten password, and closes the page when the server confirms", async ({ page }) => {
  await page.goto("/auth");
  await page.getByRole("button", { name: "Lupa Password?" }).click();
  const submit = page.getByRole("button", { name: "Submit" });
  await expect(submit).toBeDisabled();
  await email(page).fill("pembeli@");
  await expect(page.getByText("Format email tidak sesuai")).toBeVisible();
  // Well formed but unknown, so this refusal has to come from the server, unlike the one for
  // "pembeli@".
  await email(page).fill("siapa@velunda.test");
  await submit.click();
  await expect(page.getByText("Email tidak terdaftar.")).toBeVisible();
  await email(page).fill("pembeli@velunda.test");
  await submit.click();
  await expect(page.getByText("Cek email kamu untuk mengatur ulang password.")).toBeVisible();
  await expect(page.getByRole("main", { name: "Masuk" })).toBeVisible();
});

test.describe("an expired session while saving a form", () => {
  const label = (page: Page) => page.getByLabel("Label Alamat");
  // Leaves each test at the same point: the address form holds the unsaved text "Rumah Ibu", the
  // save was refused, and the app asks for a new sign-in. The form is opened by taps, so it has
  // earlier pages behind it to go back to.
  test.beforeEach(async ({ page, market, signIn }) => {
    await market.rule({ method: "PUT", path: "/profile/address/1", ...sessionEnded });
    await signIn();
    await page.goto("/profile/settings");
    await page.getByRole("button", { name: /^Alamat/ }).click();
    await page.getByRole("article", { name: "Rumah" }).getByRole("button", { name: "Edit Alamat" }).click();
    await label(page).fill("Rumah Ibu");
    await page.getByRole("button", { name: "Simpan" }).click();
    await expect(page.getByText("Sesi kamu sudah berakhir. Masuk lagi ya.")).toBeVisible();
  });

  test("keeps the typed text", async ({ page }) => {
    // the saved addresses load slowly
    const answer = await holdBack(page, "**/profile/address");
    await signInAs(page);
    await expect(label(page)).toHaveValue("Rumah Ibu");
    answer();
    await page.getByRole("button", { name: "Simpan" }).click();
    await expect(page.getByRole("article", { name: "Rumah Ibu" })).toBeVisible();
  });

  test("keeps the typed text even if the profile fails to load at first", async ({ page, market }) => {
    await market.rule({ method: "GET", path: "/profile", times: 1, status: 500, body: {} });
    await signInAs(page);
    // The longer timeout leaves room for the profile to be loaded again after the first failure.
    await expect(page.getByRole("button", { name: "Simpan" })).toBeVisible({ timeout: 12_000 });
    await expect(label(page)).toHaveValue("Rumah Ibu");
  });

  test("lets the member sign in on the page of a push message, and keeps the form's text", async ({ page, market }) => {
    await market.push({ when: "tap", data: { category: "complaint_detail" } });
    await page.getByRole("button", { name: "Masuk", exact: true }).click();
    await signInAs(page);
    await expect(page.getByRole("heading", { name: "Pusat Komplain" })).toBeVisible();
    // The one sign-in has to serve the form's page too, so no second prompt may remain behind the
    // complaint page.
    await expect(page.getByRole("button", { name: "Masuk", exact: true })).toHaveCount(0);
    await page.goBack();
    await expect(label(page)).toHaveValue("Rumah Ibu");
  });

  test("shows nothing of the form to another member", async ({ page }) => {
    await signInAs(page, "penjual@velunda.test");
    await expect(menu(page)).toBeVisible();
    // Stricter than `toBeHidden`: the field must be gone from the document, not merely covered or
    // invisible.
    await expect(label(page)).toHaveCount(0);
  });

  test("leads to the main screen without a sign-in, and shows nothing of the form during a swipe", async ({ page }) => {
    // Drags from the left edge, from x = 5 to x = 100, and doesn't let go, so the page is caught
    // halfway, when the form beneath could come into view.
    await swipe(page, { x: 5, y: 300 }, { x: 100 }, { releases: false });
    await expect(label(page)).toBeHidden();
    await page.goBack();
    await expect(menu(page)).toBeVisible();
    await expect(label(page)).toHaveCount(0);
  });
});

test("returns to the same tab after an expired session, and hides the typed number from a guest", async ({
  page,
  market,
  signIn,
}) => {
  const endSessionAt = (path: string) => market.rule({ method: "GET", path, ...sessionEnded });
  const tab = (name: string) => menu(page).getByRole("button", { name });
  const topUp = () => page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  // A locator is looked up anew at each use, so it can be created before the field exists and
  // still works after the page has been left and reopened.
  const number = page.getByLabel("Nomor HP");
  await signIn();
  await page.goto("/");
  await topUp();
  await number.fill("081234567001");
  await page.goBack();
  // Only the purchases report the end of the session, so it comes to light on the tab "Transaksi",
  // which is where the member must return.
  await endSessionAt("/purchase");
  await tab("Transaksi").click();
  await signInAs(page);
  await expect(tab("Transaksi")).toHaveAttribute("aria-current", "page");
  await tab("Home").click();
  await topUp();
  // The same member has signed in again, so the number typed before the session ended is still
  // there.
  await expect(number).toHaveValue("081234567001");

  // Now the member skips the sign-in and goes on as a guest, who must find the field empty.
  await endSessionAt("*");
  await page.goBack();
  await page.getByRole("button", { name: "Skip" }).click();
  await topUp();
  await expect(number).toHaveValue("");
});
