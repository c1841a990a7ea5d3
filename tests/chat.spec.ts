import { expect, type Page, test } from "./journey";
import { findOrder } from "./orders";

const write = async (page: Page, text: string) => {
  await page.getByLabel("Tulis Pesan").fill(text);
  await page.getByRole("button", { name: "Kirim", exact: true }).click();
};
const bubble = (page: Page, text: string) => page.locator("p").filter({ hasText: text });

test("buyer and seller talk about an order, and no message is lost or sent twice", async ({ page, market, signIn }) => {
  const talked = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending").part.id;
  const { part } = findOrder(
    ({ order, state, part }) => order.buyer.id === 1 && state === "sending" && part.id !== talked,
  );
  const path = `/order-chat/${part.id}`;
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);

  // who does not accept the rules leaves
  const rules = page.getByRole("dialog", { name: "Peraturan Chat" });
  await expect(rules.getByRole("button", { name: "Setuju" })).toBeDisabled();
  await rules.getByRole("checkbox").check();
  await rules.getByRole("button", { name: "Setuju" }).click();
  await expect(rules).toBeHidden();

  await market.rule({ method: "POST", path, drop: true, acts: true, times: 1 });
  await write(page, "Sudah dikirim, kak?");
  await expect(bubble(page, "Sudah dikirim, kak?")).toHaveCount(1);
  await expect(page.getByText("Mengirim …")).toBeHidden();

  await market.rule({ method: "POST", path, drop: true, times: 1 });
  await write(page, "Halo?");
  await page.getByRole("button", { name: "Kirim Lagi" }).click();
  await expect(page.getByRole("button", { name: "Kirim Lagi" })).toBeHidden();
  await expect(bubble(page, "Halo?")).toHaveCount(1);

  await write(page, "WA saya 081234567890");
  await expect(page.getByText("Hapus dulu kontaknya ya.")).toBeVisible();
  await page.getByRole("button", { name: "Edit" }).click();
  await expect(page.getByLabel("Tulis Pesan")).toHaveValue("WA saya 081234567890");
  await page.getByLabel("Tulis Pesan").fill("");

  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Lampirkan" }).click();
  await page.getByRole("button", { name: "Upload Image" }).click();
  const photo = { name: "foto.jpg", mimeType: "image/jpeg", buffer: await page.screenshot({ type: "jpeg" }) };
  await (await chooser).setFiles(photo);
  await page.getByRole("button", { name: "Selesai" }).click();
  await expect(page.getByRole("button", { name: "Lihat foto" })).toBeVisible();
  await expect(page.getByRole("status", { name: "Sedang mengirim" })).toBeHidden();

  const sent = await market.requests("POST", path);
  expect(sent.map(({ fields }) => fields.description ?? fields.type)).toEqual([
    "Sudah dikirim, kak?",
    "Halo?",
    "Halo?",
    "WA saya 081234567890",
    "image",
  ]);
  await market.answerNow();
  await page.reload();
  await expect(page.getByText("Penjual", { exact: true }).first()).toBeVisible();
});
