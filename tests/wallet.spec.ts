/*
 * Checks that a withdrawal is not sent twice, and that the bank account form keeps its contents
 * through saving and refusals. Rules given to the market delay, drop or replace its answer to a
 * path, and its record of requests shows how often the app really asked. The withdrawal tests
 * share toPin, which leaves the PIN prompt open. The sixth digit then sends the request without a
 * button, so a rule for the withdrawal must be set before that digit.
 */
import { expect, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";
import { swipe } from "./swipe";

/**
 * Needs the wallet page to be open. It returns once the PIN prompt is visible, so that callers can
 * type on the keyboard straight away.
 */
const toPin = async (page: Page) => {
  await page.getByRole("button", { name: "Withdraw Balance" }).click();
  await page.getByRole("radio", { name: /BCA/ }).click();
  // Without the exact match, this name would also fit “Withdraw Balance”.
  await page.getByRole("button", { name: "Withdraw", exact: true }).click();
  await expect(page.getByText("Masukkan PIN untuk Melanjutkan")).toBeVisible();
};
const balance = (page: Page) => page.getByRole("region", { name: "Saldo" });
const withdrawals = "/profile/withdraw/process";

test("withdraws the whole balance once, and shows the progress", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/withdraw");
  await expect(balance(page)).toContainText("Rp2.500.000");
  await toPin(page);
  // The wrong PIN is sent to the market too and counts as the first of the two requests expected
  // below.
  await page.keyboard.type("111111");
  await expect(page.getByText(/PIN salah/)).toBeVisible();
  // The half second keeps the withdrawal pending while the test types another digit and goes back.
  await market.rule({ method: "POST", path: withdrawals, delay: 500 });
  await page.getByRole("textbox").pressSequentially("123456");
  await expect.poll(() => market.requests("POST", withdrawals)).toHaveLength(2);
  // "back" and further digits are ignored while money moves
  await page.keyboard.type("6");
  await page.goBack();
  await expect(balance(page)).toContainText("Rp0");
  // Still two: one for the wrong PIN and one for the withdrawal. A third would mean that the extra
  // digit or “back” had sent another.
  expect(await market.requests("POST", withdrawals)).toHaveLength(2);

  const newest = page.getByRole("button", { name: /Penarikan Saldo/ }).first();
  await expect(newest).toContainText("Proses");
  await newest.click();
  await expect(page.getByText("Permintaan Diterima")).toBeVisible();
  await expect(page.getByText("Jumlah yang Ditransfer")).toBeVisible();
  // After a reload the details have to come from the page's address alone, not from the list that
  // opened it.
  await page.reload();
  await expect(page.getByText("- Rp2.500.000")).toBeVisible();
});

for (const [trouble, answer] of Object.entries({
  "that got no response": { drop: true },
  "that ended in a server error": { status: 500, body: { message: "Error" } },
  "whose response doesn't confirm it": { body: { message: "Diproses" } },
} as const)) {
  test(`doesn't repeat a withdrawal ${trouble}, and shows the new balance`, async ({ page, market, signIn }) => {
    await signIn();
    await page.goto("/profile/withdraw");
    await toPin(page);
    // With “acts” the withdrawal takes effect although its answer is missing or useless, as the
    // balance of Rp0 below confirms. The app therefore can't tell failure from success and must
    // not send the request again.
    await market.rule({ method: "POST", path: withdrawals, ...answer, acts: true });
    await page.keyboard.type("123456");
    await expect(page.getByText("Cek Dulu Penarikanmu")).toBeVisible();
    await page.getByRole("button", { name: "Tutup" }).last().click();
    await expect(balance(page)).toContainText("Rp0");
    expect(await market.requests("POST", withdrawals)).toHaveLength(1);
  });
}

test("completes a withdrawal after signing in again at the PIN", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/withdraw");
  await toPin(page);
  await market.rule({ method: "POST", path: withdrawals, ...sessionEnded });
  await page.keyboard.type("123456");
  await signInAs(page);
  const pin = page.getByRole("textbox", { name: "Masukkan PIN untuk Melanjutkan" });
  // The digits typed before signing in must be gone, or six new ones would not form a fresh PIN.
  // The field isn't marked invalid either, because the session was refused and not the PIN.
  await expect(pin).toHaveValue("");
  await expect(pin).toHaveAttribute("aria-invalid", "false");
  await pin.pressSequentially("123456");
  await expect(page.getByText("Penarikan saldo berhasil diajukan.")).toBeVisible();
  await expect(balance(page)).toContainText("Rp0");
});

test("withdraws nothing when the member goes back right after typing the PIN", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/withdraw");
  await toPin(page);
  // Five digits leave the PIN incomplete, so nothing is sent before the animation frames are
  // slowed down.
  await page.keyboard.type("12345");
  await page.evaluate(() => {
    const draw = window.requestAnimationFrame.bind(window);
    // Holds back every new frame by 300 ms, which leaves time to go back between the sixth digit
    // and any work that waits for a frame.
    window.requestAnimationFrame = (callback) => window.setTimeout(() => draw(callback), 300);
  });
  await page.keyboard.press("6");
  await page.goBack();
  await expect(page.getByRole("button", { name: "Withdraw Balance" })).toBeEnabled();
  // Twice the added delay, so that a request that was merely late would be counted below.
  await page.waitForTimeout(600);
  expect(await market.requests("POST", withdrawals)).toHaveLength(0);
});

test("disables withdrawals while the balance is unknown", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/withdraw");
  await toPin(page);
  await market.rule({ method: "POST", path: withdrawals, drop: true, acts: true });
  // The withdrawal has happened, but reading the profile fails as well, so the app has no balance
  // to show: neither the old amount nor Rp0 may appear.
  await market.rule({ method: "GET", path: "/profile", status: 500, times: 3 });
  await page.keyboard.type("123456");
  await expect(page.getByText("Cek Dulu Penarikanmu")).toBeVisible();
  await page.getByRole("button", { name: "Tutup" }).last().click();
  await expect(balance(page)).not.toContainText("Rp");
  await expect(page.getByRole("button", { name: "Withdraw Balance" })).toBeDisabled();
  // A swipe can still meet one of the failing answers, so it is repeated. The limit of 1.5 seconds
  // ends a vain attempt early enough for the next one.
  await expect(async () => {
    await swipe(page, { x: 180, y: 420 }, { y: 250 });
    await expect(balance(page)).toContainText("Rp0", { timeout: 1500 });
  }).toPass();
});

test("locks the form of a bank account while it is being saved", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/account/add-account");
  await page.getByRole("textbox", { name: "Nama Bank" }).click();
  await page.getByRole("button", { name: "Mandiri" }).click();
  const number = page.getByRole("textbox", { name: "Nomor Rekening" });
  await number.fill("1300012345678");
  await page.getByRole("textbox", { name: "Atas Nama" }).fill("Sekar Pembeli");
  // Keeps the form in its saving state for a second, long enough to try to change it.
  await market.rule({ method: "POST", path: "/profile/bank", delay: 1000 });
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.locator("[inert] input").first()).toBeAttached();
  // A forced click skips the checks for a usable target. Whether it fails or does nothing is of no
  // interest here, so its error is dropped.
  await number.click({ force: true, timeout: 500 }).catch(() => {});
  // If the field still took input, its number would end in 6789 instead of the 5678 expected
  // below.
  await page.keyboard.type("9");
  await expect(page.getByText("*5678")).toBeVisible();
});

test("keeps a refused bank account in the form, and allows three accounts at most", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/account");
  await page.getByRole("button", { name: "Tambah Rekening Baru" }).click();
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Bank tidak boleh kosong.")).toBeVisible();
  await page.getByRole("textbox", { name: "Nama Bank" }).click();
  await page.getByRole("searchbox").fill("mand");
  await page.getByRole("button", { name: "Mandiri" }).click();
  await page.getByRole("textbox", { name: "Nomor Rekening" }).fill("123");
  await page.getByRole("textbox", { name: "Atas Nama" }).fill("Sekar Pembeli");
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("Nomor rekening harus 8 sampai 20 angka.")).toBeVisible();
  // Only the number is filled in again, so saving succeeds only if the bank and the name have
  // survived the refusal. Its 13 digits lie within the range of 8 to 20, unlike the 3 before.
  await page.getByRole("textbox", { name: "Nomor Rekening" }).fill("1300012345678");
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(page.getByText("*5678")).toBeVisible();

  // The account just saved has filled the limit of three, so a further one is refused.
  await page.getByRole("button", { name: "Tambah Rekening Baru" }).click();
  await expect(page.getByText(/Pengisian Rekening maksimal 3/)).toBeVisible();
  await page.goBack();
  await page.getByRole("button", { name: "Lainnya: Mandiri" }).last().click();
  await page.getByRole("button", { name: "Hapus Rekening" }).click();
  await page.getByRole("button", { name: "Hapus", exact: true }).click();
  await expect(page.getByText("*5678")).toBeHidden();
});

test("requests the bank accounts again after a response that there are none", async ({ page, market, signIn }) => {
  await signIn("baru@velunda.test");
  const list = { method: "GET", path: "/profile/bank" };
  // Applies to one request, so the second visit gets the market's regular answer.
  await market.rule({ ...list, times: 1, status: 410, body: { success: false, message: "Belum ada" } });
  for (const asked of [1, 2]) {
    await page.goto("/profile/settings/account");
    await expect(page.getByText("Kamu Belum Punya Daftar Rekening")).toBeVisible();
    // The count must grow from 1 to 2: an answer that there are no accounts may not be kept and
    // reused on the next visit.
    expect(await market.requests(list.method, list.path)).toHaveLength(asked);
  }
});
