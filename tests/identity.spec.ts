/*
 * Sends an identity photo through the verification pages, and checks that the photo survives a
 * refusal, a lost response and an expired session. Each journey walks through the introduction,
 * picks a photo, and sets a rule for the upload just before sending. The last journey starts from
 * the PIN page, where the server's answer leads to the verification.
 */
import { createWorld } from "../sandbox/world/world";
import { expect, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * The name has to match exactly, because Playwright otherwise accepts parts of names: "OK" would
 * also find a longer name that contains "ok".
 */
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();

async function takePhoto(page: Page) {
  // A screenshot of the current page serves as a real JPEG, so no image file is needed.
  const photo = { name: "ktp.jpg", mimeType: "image/jpeg", buffer: await page.screenshot({ type: "jpeg" }) };
  // Starts listening before the button is pressed, and awaits the result only afterwards.
  // Otherwise the file chooser could open unnoticed.
  const gallery = page.waitForEvent("filechooser");
  await press(page, "Pilih Dari Galeri");
  await (await gallery).setFiles(photo);
  await press(page, "Selesai");
}

test("keeps a refused identity photo, and finds out that a photo has arrived although there is no response", async ({
  page,
  market,
  signIn,
}) => {
  const path = "/profile/verified/upload_identity/";
  await signIn("baru@velunda.test");
  await page.goto("/profile/verify-account");
  await press(page, "Selanjutnya");
  await press(page, "Selanjutnya");
  await expect(page.getByRole("button", { name: "Selanjutnya" })).toBeDisabled();
  await page.getByRole("checkbox").click();
  await press(page, "Selanjutnya");
  await takePhoto(page);

  // Applies to one upload only, so the next attempt meets the rule that is set below.
  await market.rule({ method: "POST", path, times: 1, status: 422, body: { success: false, message: "Foto buram." } });
  await press(page, "Kirim");
  await expect(page.getByText("Foto buram.")).toBeVisible();
  await expect(page.getByRole("img", { name: "Foto KTP kamu" })).toBeVisible();
  // The sandbox stores the photo but drops the response. The app sees a failed request, and has to
  // find out that the photo has arrived.
  await market.rule({ method: "POST", path, times: 1, drop: true, acts: true });
  await press(page, "Kirim");
  await expect(page.getByText("Pengajuan Verifikasi Terkirim")).toBeVisible();
  await press(page, "OK");
  await expect(page.getByText("Pengajuan Verifikasi Terkirim")).toBeHidden();
  // One refused and one unanswered upload. A third would mean that the app had sent the photo
  // again.
  expect(await market.requests("POST", path)).toHaveLength(2);
  await page.goto("/profile/verify-account");
  await expect(page.getByText("Dalam Proses Review")).toBeVisible();
});

test("keeps the identity photo when the session expires while sending it", async ({ page, market, signIn }) => {
  const member = [...createWorld().users.values()].find(({ identity, pin }) => identity === 0 && pin)!;
  await signIn(member.email);
  await page.goto("/profile/verify-account");
  await press(page, "Selanjutnya");
  await press(page, "Selanjutnya");
  await page.getByRole("checkbox").click();
  await press(page, "Selanjutnya");
  await takePhoto(page);
  await market.rule({ method: "POST", path: "/profile/verified/upload_identity/", ...sessionEnded });
  await press(page, "Kirim");
  // The photo has to outlast the sign-in, since the test doesn't pick it again before sending it a
  // second time.
  await signInAs(page, member.email);
  await expect(page.getByRole("img", { name: "Foto KTP kamu" })).toBeVisible();
  await press(page, "Kirim");
  await expect(page.getByText("Pengajuan Verifikasi Terkirim")).toBeVisible();
});

test("offers the identity verification when the server demands it, and opens it on a tap", async ({
  page,
  market,
  signIn,
}) => {
  const body = { success: false, message: "Verifikasi akunmu dulu ya." };
  // The rule answers whatever PIN is entered, so the digits below needn't be the member's own.
  await market.rule({ method: "POST", path: "/profile/pin/enc/check", status: 900, body });
  await signIn();
  await page.goto("/profile/settings/security-landing/old-pin");
  await page.getByRole("textbox").pressSequentially("123456");
  await press(page, "Verifikasi");
  await expect(page).toHaveURL(/verify-account/);
});
