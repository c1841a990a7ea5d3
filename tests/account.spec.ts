/*
 * Walks through the account pages in a browser: profile, email, phone number, notifications and
 * bank accounts. The tests bend the course of events with `market` rules that delay, refuse or
 * lose a response or end the session, and with `onAnotherPhone`, which changes the same account
 * from outside the page. A rule has to be in place before the step that sends its request.
 * Afterwards, the tests look at what the member sees and, where it matters, at the requests that
 * the server received, to show that nothing was sent twice or overwritten with old values.
 */
import { createWorld } from "../sandbox/world/world";
import { onAnotherPhone } from "./anotherPhone";
import { expect, holdBack, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { sessionEnded, signInAs } from "./signInAs";

/** A member who may still change all personal details. */
const member = [...createWorld().users.values()].find(
  ({ identity, phone, isSocial, awaitsVerification, isSuspended }) =>
    identity === 0 && phone && !isSocial && !awaitsVerification && !isSuspended,
)!;
/**
 * If several buttons share the name, this takes the one latest in the document, so that a sheet
 * placed after the page wins over the page. `exact` has no effect on a regular expression:
 * `/^Rekening/` matches any name that starts this way.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true }).last();
const sheet = (page: Page, name: string) => page.getByRole("dialog", { name });

/**
 * Expects the account form to be open. "Save" only takes the name from the sheet into the form;
 * "Simpan" then sends the form. It doesn't wait for the response, so callers can check for
 * success, refusal or an ended session.
 */
async function rename(page: Page, name: string) {
  await page.getByLabel("Nama Lengkap").click();
  await sheet(page, "Edit Nama").getByLabel("Nama").fill(name);
  await button(page, "Save").click();
  await button(page, "Simpan").click();
}

test("shows a balance that has changed since the app was opened", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/");
  // The first profile must have been requested before the rule below changes the answer.
  // Otherwise, the new balance could come from the first load and wouldn't show that the app asks
  // again.
  await expect.poll(() => market.requests("GET", "/profile")).not.toHaveLength(0);
  const richer = { success: true, data: { name: "Sekar Pembeli", balance: 777_000 } };
  await market.rule({ method: "GET", path: "/profile", status: 200, body: richer });
  await button(page, "Profil").click();
  await expect(button(page, "Saldo Rp777.000")).toBeVisible();
});

test("uploads a profile picture", async ({ page, signIn }) => {
  await signIn(member.email);
  await page.goto("/profile");
  await button(page, "Pengaturan").click();
  await button(page, /^Pengaturan Akun/).click();
  await button(page, "Edit").click();
  // Starts to wait before the click, since the event could be missed afterwards. Awaiting it here
  // would block the test, as nothing has opened the chooser yet.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("docs/velunda.png");
  await button(page, "Selesai").click();
  await expect(page.getByRole("img", { name: "Foto profil" })).toHaveAttribute("src", /unggah/);
});

test("saves a new name even without a response, and keeps a refused name in the form", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting");
  // Without a change, there is nothing to save.
  await expect(button(page, "Simpan")).toBeDisabled();
  await rename(page, "Toko Velunda");
  await expect(page.getByText("Nama tidak boleh memakai kata Velunda.")).toBeVisible();
  await expect(page.getByLabel("Nama Lengkap")).toHaveValue("Toko Velunda");

  // the server saves the name, but the app gets no response
  await market.rule({ method: "POST", path: "/profile/update", drop: true, acts: true, times: 1 });
  await rename(page, "  Budi Baru ");
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
  await expect(button(page, "Budi Baru")).toBeVisible();
  // One request for each name: the app has to find out that the second name was saved without
  // sending it again. The spaces typed around "Budi Baru" are gone from the request.
  expect((await market.requests("POST", "/profile/update")).map(({ fields }) => fields.name)).toEqual([
    "Toko Velunda",
    "Budi Baru",
  ]);
});

test("offers to save a birthplace on leaving the page, and keeps a name that was changed on another phone", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile");
  await button(page, "Pengaturan").click();
  // `member` was chosen for having a phone number, so the empty string only satisfies the type.
  const details = { name: "Nama Lain", phone: member.phone ?? "" };
  await onAnotherPhone(market, ["POST", "/profile/update"], details, member.email);

  await button(page, /^Pengaturan Akun/).click();
  // The settings were opened before the name changed, so the form must not rely on a profile
  // loaded earlier.
  await expect(page.getByLabel("Nama Lengkap")).toHaveValue("Nama Lain");
  await page.getByLabel("Tempat Lahir").click();
  await sheet(page, "Edit Tempat Lahir").getByLabel("Tempat Lahir").fill("Bandung");
  await button(page, "Save").click();
  // Leaving with an unsaved birthplace brings up a question, and the next click answers it with
  // "Simpan".
  await page.goBack();
  await button(page, "Simpan").click();
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
  const sent = await market.requests("POST", "/profile/update");
  // The request from the other phone is recorded as well, so the last one is the form's. It must
  // carry the new name next to the birthplace.
  expect(sent.at(-1)?.fields).toMatchObject({ name: "Nama Lain", pob: "Bandung" });
});

test("keeps a name that was changed on another phone, even if the form still shows the old name", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/settings");
  // Lets the app load the old name before the other phone changes it.
  await expect.poll(() => market.requests("GET", "/profile")).not.toHaveLength(0);
  const details = { name: "Nama Lain", phone: member.phone ?? "" };
  await onAnotherPhone(market, ["POST", "/profile/update"], details, member.email);
  // The form opens while the new profile is still on its way, and therefore shows the old name.
  await market.rule({ method: "GET", path: "/profile", delay: 5000, times: 1 });
  await button(page, /^Pengaturan Akun/).click();
  await page.getByLabel("Tempat Lahir").click();
  await sheet(page, "Edit Tempat Lahir").getByLabel("Tempat Lahir").fill("Bandung");
  await button(page, "Save").click();
  // Confirms that the old name is still on show when the form is saved; if the new one had already
  // arrived, the test would prove nothing.
  await expect(page.getByLabel("Nama Lengkap")).toHaveValue(member.name);
  await button(page, "Simpan").click();
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
  // Skips the first request, which came from the other phone. The name in the form was never
  // edited, so the app must send the current one instead of the old one it shows.
  const [, sent] = await market.requests("POST", "/profile/update");
  expect(sent?.fields).toMatchObject({ name: "Nama Lain", pob: "Bandung" });
});

test("leads a new member to the missing gender when they try to save on leaving the page", async ({ page, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto("/profile/account-Setting");
  await page.getByLabel("Nama Lengkap").click();
  await sheet(page, "Edit Nama").getByLabel("Nama").fill("Tiara Sari");
  await button(page, "Save").click();
  await page.goBack();
  await expect(page.getByText("Simpan perubahan di akunmu?")).toBeVisible();
  await button(page, "Simpan").click();
  // A ratio of 1 means that the whole message has to be scrolled into view, not just its edge.
  await expect(page.getByText("Jenis kelamin tidak boleh kosong.")).toBeInViewport({ ratio: 1 });
  await expect(page.getByLabel("Jenis Kelamin")).toBeFocused();
  await page.getByLabel("Jenis Kelamin").click();
  await page.getByRole("radio", { name: "Perempuan" }).click();
  await button(page, "Save").click();
  await button(page, "Simpan").click();
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
});

test("keeps the edited name when the session expires while saving", async ({ page, market, signIn }) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting");
  // Set before the form is sent, so that the save itself meets the ended session.
  await market.rule({ method: "POST", path: "/profile/update", ...sessionEnded });
  await rename(page, "Budi Baru");
  // the profile of the signed-in member loads slowly
  await market.rule({ method: "GET", path: "/profile", delay: 2500 });
  await signInAs(page, member.email);
  // The form is back before the slow profile arrives, and the profile must not replace the edited
  // name when it does.
  await expect(page.getByLabel("Nama Lengkap")).toHaveValue("Budi Baru");
  await button(page, "Simpan").click();
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
});

test("still offers to save the changes after signing in again", async ({ page, market, signIn }) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting");
  await page.getByLabel("Nama Lengkap").click();
  await sheet(page, "Edit Nama").getByLabel("Nama").fill("Budi Baru");
  await button(page, "Save").click();
  await page.goBack();
  await expect(page.getByText("Simpan perubahan di akunmu?")).toBeVisible();
  await market.rule({ method: "GET", path: "/profile", ...sessionEnded });
  // The question is open at this point. Coming back to the app makes it ask for the profile, which
  // the rule above answers with an ended session.
  await returnToApp(page);
  await signInAs(page, member.email);
  // Looks inside the dialog on purpose: the helper `button` would also accept the "Simpan" of the
  // form, and the test couldn't tell whether the question is still open.
  await page.getByRole("dialog").getByRole("button", { name: "Simpan", exact: true }).click();
  await expect(page.getByText("Data profile berhasil diperbarui.")).toBeVisible();
});

test("keeps the typed code when the session expires while the code is being checked", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting/change-email");
  await button(page, "Kirim Kode OTP").click();
  await market.rule({ method: "POST", path: "/profile/email/verification", ...sessionEnded });
  // Filling in all six digits sends the code without a button, so the rule has to be set before
  // this line.
  await page.getByLabel("Kode verifikasi").fill("111111");
  await signInAs(page, member.email);
  await expect(page.getByLabel("Kode verifikasi")).toHaveValue("111111");
  await expect(page.getByRole("alert").filter({ hasText: "ETA-401" })).toBeHidden();

  // for a suspended account, the app explains how to appeal, and shows no error at the code
  await market.rule({ method: "POST", path: "/profile/email/verification", times: 1, status: 902 });
  await button(page, "Verifikasi").click();
  await expect(page.getByText("Anda dapat mengajukan banding")).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("alert")).toBeHidden();
  // The suspension applied to one request only, so the same code, still in the field, now gets
  // through and leads to the next step.
  await button(page, "Verifikasi").click();
  await expect(page.getByRole("textbox", { name: "Email Baru" })).toBeEnabled();
});

test("changes the phone number with two codes, even if the last response is missing", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting");
  await page.getByRole("textbox", { name: "Nomor Handphone", exact: true }).click();
  // The account form has a field with the same name. Being disabled marks the one on the page for
  // changing the number, so this also waits for that page.
  await expect(page.getByRole("textbox", { name: "Nomor Handphone", exact: true })).toBeDisabled();
  await button(page, "Kirim Kode OTP").click();
  await page.getByLabel("Kode verifikasi").fill("999999");
  await expect(page.getByText("Kode verifikasi salah.")).toBeVisible();
  await page.getByLabel("Kode verifikasi").fill("111111");

  await page.getByRole("textbox", { name: "Nomor Handphone Baru", exact: true }).fill("081234567001");
  await button(page, "Kirim Kode OTP").click();
  await expect(page.getByText("Nomor handphone sudah terdaftar.")).toBeVisible();
  // The same number as 081299990001 in another notation: `+62` becomes `0`, and the space and
  // dashes are dropped. The account form shows the short notation at the end.
  await page.getByRole("textbox", { name: "Nomor Handphone Baru", exact: true }).fill("+62 812-9999-0001");
  await button(page, "Kirim Kode OTP").click();
  await market.rule({ method: "POST", path: "/profile/phone/verification", drop: true, acts: true, times: 1 });
  await page.getByLabel("Kode verifikasi").fill("111111");

  await expect(page.getByRole("heading", { name: "Akun Saya" })).toBeVisible();
  await expect(page.getByRole("textbox", { name: "Nomor Handphone", exact: true })).toHaveValue("081299990001");
  // The three are the wrong code, the right code for the old number and the code for the new
  // number. The last one got no response and must not be sent again.
  expect(await market.requests("POST", "/profile/phone/verification")).toHaveLength(3);

  // after a reload, the page for the code no longer knows what to verify, and leads back to the first step
  await page.goto("/profile/account-Setting/change-email/otp-change-email");
  await expect(page.getByRole("heading", { name: "Ganti Email" })).toBeVisible();
});

test("sends the code to the current phone number, even if the number loads late", async ({ page, market, signIn }) => {
  await signIn(member.email);
  await page.goto("/profile/settings");
  await expect.poll(() => market.requests("GET", "/profile")).not.toHaveLength(0);
  const number = "081299990003";
  // Changes the number on the other phone in the order that the app uses as well: first a code for
  // the old number, then one for the new number. Each round asks for a code and then confirms it
  // under the same field name, `phone` or `new_phone`.
  for (const [name, address] of [
    ["phone", member.phone ?? ""],
    ["new_phone", number],
  ] as const) {
    await onAnotherPhone(market, ["POST", "/profile/phone/change"], { [name]: address }, member.email);
    const proof = { [name]: address, verification_code: "111111" };
    await onAnotherPhone(market, ["POST", "/profile/phone/verification"], proof, member.email);
  }
  // Holds the next profile back for three seconds, so that the member reaches the page for
  // changing the number before the new number is known.
  await market.rule({ method: "GET", path: "/profile", delay: 3000, times: 1 });
  await button(page, /^Pengaturan Akun/).click();
  const field = page.getByRole("textbox", { name: "Nomor Handphone", exact: true });
  await field.click();
  await expect(field).toBeDisabled();
  // Waits until the late profile has replaced the old number; the code is requested only after
  // that.
  await expect(field).toHaveValue(number);
  await button(page, "Kirim Kode OTP").click();
  await expect(page.getByLabel("Kode verifikasi")).toBeVisible();
});

test("shows the new phone number when the member leaves while the number is being verified", async ({
  page,
  market,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting/change-phone-number");
  await button(page, "Kirim Kode OTP").click();
  await page.getByLabel("Kode verifikasi").fill("111111");
  await page.getByRole("textbox", { name: "Nomor Handphone Baru" }).fill("081299990002");
  await button(page, "Kirim Kode OTP").click();
  await market.rule({ method: "POST", path: "/profile/phone/verification", delay: 2000, times: 1 });
  await page.getByLabel("Kode verifikasi").fill("111111");
  // The first request confirmed the old number, and the second is the delayed one. Going back
  // before it was sent would test something else.
  await expect.poll(() => market.requests("POST", "/profile/phone/verification")).toHaveLength(2);
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Akun Saya" })).toBeVisible();
  // The response comes after the member has left the page for the code, and must still update the
  // form.
  await expect(page.getByRole("textbox", { name: "Nomor Handphone", exact: true })).toHaveValue("081299990002");
});

test("sends no other code while the member has gone back and the last code is still being checked", async ({
  page,
  signIn,
}) => {
  await signIn(member.email);
  await page.goto("/profile/account-Setting/change-phone-number");
  await button(page, "Kirim Kode OTP").click();
  const letCheck = await holdBack(page, "**/profile/phone/verification");
  // Both the hold and this wait are set up before the code is filled in, because that sends the
  // request at once.
  const check = page.waitForRequest("**/profile/phone/verification");
  await page.getByLabel("Kode verifikasi").fill("111111");
  await check;
  await page.goBack();
  // otherwise, the next code would be checked as a code for the new number, and the old number would stay
  await expect(button(page, "Kirim Kode OTP")).toBeDisabled();
  // Releases the check. Its success must still count, and take the member on to the field for the
  // new number.
  letCheck();
  await expect(page.getByRole("textbox", { name: "Nomor Handphone Baru" })).toBeFocused();
  await expect(button(page, "Kirim Kode OTP")).toBeEnabled();
});

test("turns off a notification only if the server has saved the change", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/profile/settings/notification-setting");
  const chosen = (name: string) => page.getByRole("switch", { name });
  const path = "/profile/notification/update";

  // The status is 200, but `success: false` makes it a refusal: the switch must stay on, and the
  // server's message is shown.
  await market.rule({ method: "POST", path, times: 1, status: 200, body: { success: false, message: "Coba besok." } });
  await chosen("Diskusi").click();
  await expect(page.getByText("Coba besok.")).toBeVisible();
  await expect(chosen("Diskusi")).toBeChecked();

  // Here the server saves the change and only the response is lost, so the switch must end up off.
  await market.rule({ method: "POST", path, times: 1, drop: true, acts: true });
  await chosen("Tikung").click();
  await expect(chosen("Tikung")).not.toBeChecked();
  // Keeps the loading ring on the page long enough to measure it.
  await market.rule({ method: "POST", path, times: 1, delay: 1000 });
  await chosen("Pesanan Baru").click();
  const ring = page.getByRole("status", { name: "Memuat" });
  // `offsetWidth` and `offsetHeight` ignore rotation, so the turning ring has the same size at any
  // moment. Equal sides show that the layout doesn't squeeze it.
  expect(await ring.evaluate((turning: HTMLElement) => [turning.offsetWidth, turning.offsetHeight])).toEqual([18, 18]);
  await expect(chosen("Pesanan Baru")).not.toBeChecked();
  // After a reload, the switches show what the server has stored, including the change whose
  // response was lost.
  await page.reload();
  await expect(chosen("Pesanan Baru")).not.toBeChecked();
  await expect(chosen("Tikung")).not.toBeChecked();
  await expect(chosen("Barang Normal")).toBeChecked();
});

test("shows a bank account that was added on another phone meanwhile", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/settings");
  const openAccounts = () => button(page, /^Rekening/).click();
  // The first visit loads the list without the new account, so the second visit must not be
  // content with what was loaded then.
  await openAccounts();
  await expect(page.getByText("Tambah Rekening Baru")).toBeVisible();
  await page.goBack();
  const account = { account_bank_code: "BANK_002", account_bank_name: "Mandiri", account_number: "1300012345678" };
  await onAnotherPhone(market, ["POST", "/profile/bank"], { ...account, account_name: "Sekar Pembeli" });
  await openAccounts();
  // Only the last four digits are shown: 1300012345678 appears as *5678.
  await expect(page.getByText("*5678")).toBeVisible();
});

test("opens the related page from an activity in the notifications", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/notification");
  await button(page, "Activities").click();
  await button(page, /^Velunda Klik activity ini/).click();
  await expect(page.getByRole("heading", { name: "What's New" })).toBeAttached();
  await page.goBack();
  // "Activities" isn't chosen again after going back, so the list has to return with that tab
  // still open.
  await button(page, /Menulis di diskusi/).click();
  await expect(page).toHaveURL(/discussion\?product_id=/);
});
