/*
 * Tests the form that changes a password, from the checks at its fields to the next sign-in.
 * `fill` sets the three fields and `submit` finds the button; rules on `market` then refuse, drop,
 * delay or end the session at the save. After a success the form closes and the page "Keamanan"
 * shows, while after a failure the typed values have to remain.
 */
import { expect, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

const changePage = "/profile/settings/security-landing/security-change-password";
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/**
 * The exact name leaves out buttons that merely begin with these words, which the first test finds
 * with a pattern.
 */
const submit = (page: Page) => button(page, "Ganti Password");

/**
 * The confirmation repeats the new password unless a test passes another one to provoke an error.
 */
async function fill(page: Page, oldPassword: string, newPassword: string, confirmation = newPassword) {
  await page.getByLabel("Password Lama", { exact: true }).fill(oldPassword);
  await page.getByLabel("Password Baru", { exact: true }).fill(newPassword);
  await page.getByLabel("Konfirmasi Password Baru", { exact: true }).fill(confirmation);
}

test("requires the new password at the next sign-in, and clears the cache on logging out", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile");
  await button(page, "Pengaturan").click();
  await page.getByRole("button", { name: /^Keamanan/ }).click();
  await page.getByRole("button", { name: /^Ganti Password/ }).click();
  await fill(page, "Velunda123", "Rahasia99");
  await submit(page).click();
  await expect(page.getByText("Password berhasil diganti.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Keamanan" })).toBeVisible();

  await page.getByRole("button", { name: /^Ganti Password/ }).click();
  await expect(page.getByLabel("Password Lama", { exact: true })).toHaveValue("");
  await button(page, "Kembali").click();
  await button(page, "Kembali").click();
  await button(page, "Log Out").click();
  // The first click opens a question whose button has the same name. `last()` picks that later
  // one.
  await button(page, "Log Out").last().click();
  await expect(page).toHaveURL(/\/auth$/);

  for (const password of ["Velunda123", "Rahasia99"]) {
    await signInAs(page, "pembeli@velunda.test", password);
    // Waits for the refusal of the old password before the loop goes on, so that the two attempts
    // do not overlap.
    if (password === "Velunda123") await expect(page.getByText("Email atau password salah.")).toBeVisible();
  }
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
  await button(page, "Profil").click();
  await button(page, "Pengaturan").click();
  await expect(page.getByText(/^Versi/)).toBeVisible();
  // `\D` demands a character other than a digit before the zero. "10 MB" therefore does not count
  // as empty.
  await expect(page.getByRole("button", { name: /^Hapus Cache Aplikasi/ })).toContainText(/\D0 MB/);
});

test("shows an error at each field while the user types", async ({ page, signIn }) => {
  await signIn();
  await page.goto(changePage);
  await expect(submit(page)).toBeDisabled();
  // Each value breaks a different rule: "V" is too short, "Rahasiaku" has no digit, and
  // "rahasia99" has no capital letter.
  await fill(page, "V", "Rahasiaku", "rahasia99");
  await expect(page.getByText("Password lama harus memiliki minimal 8 karakter.")).toBeVisible();
  await expect(page.getByText("Password baru harus memiliki minimal 1 angka.")).toBeVisible();
  await expect(page.getByText("Konfirmasi password baru harus memiliki minimal 1 huruf besar.")).toBeVisible();

  await fill(page, "Velunda123", "Rahasia99");
  await expect(submit(page)).toBeEnabled();
  // The confirmation still holds "Rahasia99", so changing one field must bring up the error at the
  // other.
  await page.getByLabel("Password Baru", { exact: true }).fill("Rahasia100");
  await expect(page.getByText("Konfirmasi password baru tidak sama.")).toBeVisible();
  await page.getByLabel("Password Lama", { exact: true }).fill("");
  await expect(page.getByText("Password lama tidak boleh kosong.")).toBeVisible();
  await expect(submit(page)).toBeDisabled();
});

test("shows why the server refused the password, and keeps the typed values", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto(changePage);
  await fill(page, "Velunda321", "Rahasia99");
  await submit(page).click();
  await expect(page.getByText("Password lama salah.")).toBeVisible();
  await button(page, "Tutup").last().click();

  const call = { method: "POST", path: "/profile/password/change", times: 1 };
  // The status is 200, so the app must read `success` to notice the refusal.
  await market.rule({ ...call, status: 200, body: { success: false, message: "Coba lagi besok." } });
  await submit(page).click();
  await expect(page.getByText("Coba lagi besok.")).toBeVisible();

  await market.rule({ ...call, drop: true });
  await submit(page).click();
  await expect(page.getByText(/Koneksi terputus/)).toBeVisible();
  // By now three attempts have failed in different ways without the form being filled in again.
  await expect(page.getByLabel("Password Baru", { exact: true })).toHaveValue("Rahasia99");
});

test("ignores “back” while the password is being changed, and then closes only the form", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto(changePage);
  await fill(page, "Velunda123", "Rahasia99");
  // Holds the save open for 800 ms, so that both the second click and "back" arrive before the
  // response.
  await market.rule({ method: "POST", path: "/profile/password/change", delay: 800 });
  await submit(page).dblclick();
  await page.goBack();
  await expect(page.getByText("Password berhasil diganti.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Keamanan" })).toBeVisible();
  // The double click led to one request, and "back" neither cancelled nor repeated it.
  expect(await market.requests("POST", "/profile/password/change")).toHaveLength(1);
});

test("keeps the typed passwords when the session expires while saving", async ({ page, market, signIn }) => {
  const path = "/profile/password/change";
  // May be set before the sign-in, because it matches only the POST that changes the password.
  await market.rule({ method: "POST", path, ...sessionEnded });
  await signIn();
  await page.goto(changePage);
  await fill(page, "Velunda123", "Rahasia99");
  await submit(page).click();
  await signInAs(page);
  // Submits without filling in the fields again, so the success proves that all three values were
  // kept.
  await submit(page).click();
  await expect(page.getByText("Password berhasil diganti.")).toBeVisible();
});
