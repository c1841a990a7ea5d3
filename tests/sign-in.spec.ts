import { expect, holdBack, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";
import { swipe } from "./swipe";

const menu = (page: Page) => page.getByRole("navigation", { name: "Menu utama" });
const email = (page: Page) => page.getByRole("textbox", { name: "Email" });
const password = (page: Page) => page.getByRole("textbox", { name: "Password" });
const signInButton = (page: Page) => page.getByRole("button", { name: "Sign In" });

test("a member signs in once, however often he taps, stays signed in, and is asked to rate a month later", async ({
  page,
  market,
}) => {
  await page.goto("/auth");
  await email(page).fill("pembeli@velunda.test");
  await password(page).fill("Velunda123");
  await signInButton(page).dblclick();
  await expect(menu(page)).toBeVisible();
  expect(await market.requests("POST", "/login")).toHaveLength(1);
  const [push] = await market.requests("POST", "/token/firebase");
  expect(push?.fields).toEqual({
    token: "push-token-sandbox",
    device: "android",
    install_id: "installation-sandbox",
  });

  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 31 * 86_400_000).toISOString()));
  await page.reload();
  await expect(page.getByText("Rating anda berharga bagi kami!")).toBeVisible();
});

test("each field says what is wrong until it is right, and nothing is sent before", async ({ page, market }) => {
  await page.goto("/auth");
  await signInButton(page).click();
  await expect(page.getByText("Format email tidak sesuai.")).toBeVisible();
  await expect(page.getByText("Password tidak boleh kosong.")).toBeVisible();
  await expect(email(page)).toBeFocused();
  await email(page).fill("pembeli@velunda.test");
  await expect(page.getByText("Format email tidak sesuai.")).toBeHidden();
  await password(page).fill("Velunda");
  await expect(page.getByText("Password harus memiliki minimal 8 karakter")).toBeVisible();
  await signInButton(page).click();
  await expect(password(page)).toBeFocused();
  await password(page).fill("Velunda123");
  await expect(page.getByText("Password harus memiliki minimal 8 karakter")).toBeHidden();
  expect(await market.requests("POST", "/login")).toEqual([]);
});

for (const [who, address, secret, answer] of [
  ["a wrong password", "pembeli@velunda.test", "Velunda124", "Email atau password salah."],
  ["a suspended member", "dewi.prasetya@velunda.test", "Velunda123", "Akun anda telah di suspend"],
] as const) {
  test(`${who} is told so, and what was typed stays`, async ({ page }) => {
    await page.goto("/auth");
    await signInAs(page, address, secret);
    await expect(page.getByText(answer)).toBeVisible();
    // a sheet may lie over the form
    const field = (name: string) => page.getByRole("textbox", { name, includeHidden: true });
    await expect(field("Email")).toHaveValue(address);
    await expect(field("Password")).toHaveValue(secret);
  });
}

test("a refusal in an answer that calls itself successful is told, too", async ({ page, market }) => {
  await market.rule({ method: "POST", path: "/login", body: { success: false, message: "Coba lagi besok." } });
  await page.goto("/auth");
  await signInAs(page);
  await expect(page.getByText("Coba lagi besok.")).toBeVisible();
});

test("whoever has not verified his address is led to the code", async ({ page, market }) => {
  const message = "Silahkan verifikasi akun anda.";
  await market.rule({ method: "POST", path: "/login", body: { success: false, message } });
  await page.goto("/auth");
  await signInAs(page, "baru@velunda.test");
  await expect(page).toHaveURL(/\/auth\/signup\/otp\?email=baru%40velunda\.test$/);
});

test("without internet nobody is half signed in; afterwards the same form works", async ({ page, market }) => {
  await market.rule({ method: "POST", path: "/login", times: 1, drop: true });
  await page.goto("/auth");
  await signInAs(page);
  await expect(page.getByText("Koneksi terputus. Cek internetmu dan coba lagi ya.")).toBeVisible();
  await expect(signInButton(page)).toBeFocused();
  await signInButton(page).press("Enter");
  await expect(menu(page)).toBeVisible();
});

test("feeds that fail or hang keep nobody out", async ({ page, market }) => {
  await market.rule({ method: "GET", path: "/profile", status: 500 });
  await market.rule({ method: "POST", path: "/token/firebase", delay: 20_000 });
  await page.goto("/auth");
  await signInAs(page);
  await expect(menu(page)).toBeVisible();
});

test("a member comes in with Google or Apple, unless he turns back or the provider fails", async ({ page, market }) => {
  await page.goto("/auth");
  const answer = (outcome: "cancel" | "fail" | { email: string }) =>
    page.evaluate((next) => window.sandbox?.setSocialSignIn(next), outcome);

  const google = page.getByRole("button", { name: "Google" });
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
  expect((await market.requests("POST", "/social_login")).map(({ fields }) => fields)).toEqual([
    { provider: "google", token: "google:tamu@velunda.test" },
    { provider: "apple", token: "apple:baru@velunda.test" },
  ]);
});

test("back and Skip lead guests to the main screen, or to the page that sent them", async ({ page }) => {
  await page.goto("/auth");
  await page.getByRole("button", { name: "Skip" }).click();
  await menu(page).getByRole("button", { name: "Transaksi" }).click();
  await expect(page.getByRole("main", { name: "Masuk" })).toBeVisible();
  await page.getByRole("button", { name: "Kembali" }).click();
  await expect(menu(page)).toBeVisible();
});

test("a guest whom a link leads to a member's page signs in and sees it", async ({ page }) => {
  // a form has nothing to load that would turn a guest away
  await page.goto("/profile/settings/address/add-address");
  await expect(page.getByText("Masuk ke akun Velunda kamu untuk melihat ini.")).toBeVisible();
  await page.goto("/profile/settings/address");
  await expect(page.getByText("Masuk ke akun Velunda kamu untuk melihat ini.")).toBeVisible();
  await page.getByRole("button", { name: "Masuk" }).click();
  await signInAs(page);
  await expect(page.getByRole("article", { name: "Rumah" })).toBeVisible();
});

test("a sign-in ends with its page: who turns to another account gets into that one", async ({ page, market }) => {
  await market.rule({ method: "POST", path: "/login", times: 1, delay: 20_000 });
  await page.goto("/auth");
  await signInAs(page);
  const givenUp = page.waitForEvent("requestfailed", (request) => request.url().endsWith("/login"));
  await page.getByRole("button", { name: "Skip" }).click();
  await givenUp;
  await menu(page).getByRole("button", { name: "Transaksi" }).click();
  await signInAs(page, "penjual@velunda.test");
  await expect(menu(page)).toBeVisible();
  expect(await market.requests("POST", "/token/firebase")).toHaveLength(1);
});

test("whoever closes the app while Log Out waits for the server has left it all the same", async ({
  page,
  market,
  signIn,
}) => {
  await market.rule({ method: "POST", path: "/logout", delay: 20_000 });
  await signIn();
  await page.goto("/profile/settings");
  await page.getByRole("button", { name: /^Log Out/ }).click();
  const sheet = page.getByRole("dialog", { name: "Log Out?" });
  await sheet.getByRole("button", { name: "Log Out" }).click();
  await expect.poll(() => market.requests("POST", "/logout")).toHaveLength(1);
  await page.goBack();
  await expect(sheet).toBeVisible();
  await page.goto("/");
  await expect(signInButton(page)).toBeVisible();
});

test("a late farewell takes no messages from who has signed in meanwhile", async ({ page, market, signIn }) => {
  const answered: string[] = [];
  page.on("response", (answer) => {
    const [path] = /\/(logout|token\/firebase)$/.exec(answer.url()) ?? [];
    if (path) answered.push(path);
  });
  await market.rule({ method: "POST", path: "/logout", delay: 8_000 });
  await signIn();
  await page.goto("/profile/settings");
  await page.getByRole("button", { name: /^Log Out/ }).click();
  await page.getByRole("dialog", { name: "Log Out?" }).getByRole("button", { name: "Log Out" }).click();
  await signInAs(page, "penjual@velunda.test");
  await expect(menu(page)).toBeVisible();
  await expect.poll(() => answered).toEqual(["/logout", "/token/firebase"]);
});

test("a forgotten password: the mail is sent, and the page closes with the server's word", async ({ page }) => {
  await page.goto("/auth");
  await page.getByRole("button", { name: "Lupa Password?" }).click();
  const submit = page.getByRole("button", { name: "Submit" });
  await expect(submit).toBeDisabled();
  await email(page).fill("pembeli@");
  await expect(page.getByText("Format email tidak sesuai")).toBeVisible();
  await email(page).fill("siapa@velunda.test");
  await submit.click();
  await expect(page.getByText("Email tidak terdaftar.")).toBeVisible();
  await email(page).fill("pembeli@velunda.test");
  await submit.click();
  await expect(page.getByText("Cek email kamu untuk mengatur ulang password.")).toBeVisible();
  await expect(page.getByRole("main", { name: "Masuk" })).toBeVisible();
});

test.describe("a session that ends in the middle", () => {
  const label = (page: Page) => page.getByLabel("Label Alamat");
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

  test("costs the member nothing of what he typed", async ({ page }) => {
    // what the server still knows comes late
    const answer = await holdBack(page, "**/profile/address");
    await signInAs(page);
    await expect(label(page)).toHaveValue("Rumah Ibu");
    answer();
    await page.getByRole("button", { name: "Simpan" }).click();
    await expect(page.getByRole("article", { name: "Rumah Ibu" })).toBeVisible();
  });

  test("costs him nothing either when his profile can't be read at once", async ({ page, market }) => {
    await market.rule({ method: "GET", path: "/profile", times: 1, status: 500, body: {} });
    await signInAs(page);
    await expect(page.getByRole("button", { name: "Simpan" })).toBeVisible({ timeout: 12_000 });
    await expect(label(page)).toHaveValue("Rumah Ibu");
  });

  test("lets him sign in also where a tapped message has led him, and leaves what he typed below", async ({
    page,
    market,
  }) => {
    await market.push({ when: "tap", data: { category: "complaint_detail" } });
    await page.getByRole("button", { name: "Masuk", exact: true }).click();
    await signInAs(page);
    await expect(page.getByRole("heading", { name: "Pusat Komplain" })).toBeVisible();
    await expect(page.getByRole("button", { name: "Masuk", exact: true })).toHaveCount(0);
    await page.goBack();
    await expect(label(page)).toHaveValue("Rumah Ibu");
  });

  test("shows nothing of it to anybody else", async ({ page }) => {
    await signInAs(page, "penjual@velunda.test");
    await expect(menu(page)).toBeVisible();
    await expect(label(page)).toHaveCount(0);
  });

  test("leads whoever does not sign in to the main screen, and no swipe shows what lies beneath", async ({ page }) => {
    await swipe(page, { x: 5, y: 300 }, { x: 100 }, { releases: false });
    await expect(label(page)).toBeHidden();
    await page.goBack();
    await expect(menu(page)).toBeVisible();
    await expect(label(page)).toHaveCount(0);
  });
});

test("after an ended session its member is back at his tab, and a guest sees nothing of what he did", async ({
  page,
  market,
  signIn,
}) => {
  const endSessionAt = (path: string) => market.rule({ method: "GET", path, ...sessionEnded });
  const tab = (name: string) => menu(page).getByRole("button", { name });
  const topUp = () => page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  const number = page.getByLabel("Nomor HP");
  await signIn();
  await page.goto("/");
  await topUp();
  await number.fill("081234567001");
  await page.goBack();
  await endSessionAt("/purchase");
  await tab("Transaksi").click();
  await signInAs(page);
  await expect(tab("Transaksi")).toHaveAttribute("aria-current", "page");
  await tab("Home").click();
  await topUp();
  await expect(number).toHaveValue("081234567001");

  await endSessionAt("*");
  await page.goBack();
  await page.getByRole("button", { name: "Skip" }).click();
  await topUp();
  await expect(number).toHaveValue("");
});
