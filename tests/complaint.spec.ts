/*
 * Follows complaints about orders from both sides: a buyer files one and changes the requested
 * solution, and a seller accepts one, pays the fine and finishes it. The orders are looked up in
 * the sandbox data by the state that each test needs. `market.complaint` moves a complaint on, as
 * the other party or the courier would, and the page has to show the new step without being
 * reloaded. Several rules combine `drop` and `acts`: the market carries out the request but its
 * answer is lost, so the app has to discover the success without sending twice.
 */
import type { Deal } from "../sandbox/world/orders";
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";
import { tapAt } from "./tapAt";

/**
 * Picks orders of the member with id 1 that have a courier.
 */
const isOwn = ({ order, part }: Deal) => order.buyer.id === 1 && !!part.courier;
const arrived = findOrder((deal) => isOwn(deal) && deal.state === "arrived" && !deal.part.store.isCertified).part;
const pair = findOrder((deal) => isOwn(deal) && deal.state === "arrived" && deal.part.items.length === 2).part;
/**
 * The order is kept along with its part, because the email address of its buyer is needed to write
 * as that buyer.
 */
const { order: asked, part: sold } = findOrder(
  ({ part }) => part.store.owner.id === 2 && part.complaint?.stage === "asked",
);
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const textbox = (page: Page, name: string) => page.getByRole("textbox", { name, exact: true });
const sentTo = (id: number) => `/complaint/request/${id}`;
const followUp = async (page: Page, name: string) => {
  await button(page, "Tindak Lanjuti Komplain").click();
  await button(page, name).click();
};

async function addPhoto(page: Page, place: number) {
  await button(page, `Tambah foto komplain ${place}`).click();
  // Playwright reports the file chooser as an event, so the wait has to begin before the click
  // that opens it.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("asset/icon/icon.png");
  await button(page, "Selesai").click();
  await expect(button(page, `Hapus foto komplain ${place}`)).toBeVisible();
}

test("sends a complaint about a broken product once, and shows each step until the complaint ends", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  const openOrder = () => page.goto(`/transaction?transaction_id=${arrived.id}&is_purchase=true`);
  await openOrder();
  await button(page, "Lainnya").click();
  await button(page, "Komplain").click();
  await button(page, "Barang Sampai Tapi Bermasalah").click();

  await expect(button(page, "Ajukan Komplain")).toBeDisabled();
  await page.getByRole("checkbox").check();
  await button(page, "Ajukan Komplain").click();
  await expect(page.getByText("Semua form wajib diisi.")).toBeVisible();
  await button(page, "Tutup").last().click();
  // Closing the message moves the focus to the first field that is missing. The typing below goes
  // to the keyboard, not to a field, and so depends on this.
  await expect(textbox(page, "Alasan Komplain")).toBeFocused();

  await page.keyboard.type("Kakinya patah.");
  await button(page, "Full Refund").click();
  await button(page, "Ajukan Komplain").click();
  await button(page, "Tutup").last().click();
  await expect(page.getByRole("region", { name: "Foto Komplain" })).toBeFocused();
  // Place 3 is filled while 1 and 2 stay empty, so the photo has to keep its own place in the
  // draft and in the request.
  await addPhoto(page, 3);

  // The system ends the app. The draft of the complaint is restored, even if the member types before the profile has
  // loaded.
  await page.waitForTimeout(600);
  // The slow profile leaves a second in which the buyer types into the restored draft. When the
  // profile arrives, the draft must not be restored over the new text.
  await market.rule({ method: "GET", path: "/profile", delay: 1000, times: 1 });
  await page.reload();
  await textbox(page, "Alasan Komplain").press("End");
  await page.keyboard.type("!");
  await expect(textbox(page, "Alasan Komplain")).toHaveValue("Kakinya patah.!");
  await page.keyboard.press("Backspace");
  await expect(button(page, "Hapus foto komplain 3")).toBeVisible();
  await expect(page.getByRole("checkbox")).toBeChecked();
  await addPhoto(page, 1);
  // The photo in place 1 is added and removed again, so that place 3 is the only one left to send.
  await button(page, "Hapus foto komplain 1").click();

  const request = { method: "POST", path: sentTo(arrived.id) };
  // A refusal must show the market's message and leave the form filled in, ready for another
  // attempt.
  await market.rule({ ...request, times: 1, status: 422, body: { success: false, message: "Coba lagi nanti." } });
  await button(page, "Ajukan Komplain").click();
  await expect(page.getByText("Coba lagi nanti.")).toBeVisible();
  await expect(page.getByRole("textbox", { name: "Alasan Komplain" })).toHaveValue("Kakinya patah.");

  // The complaint is stored but the answer is lost. The app still has to report success, and
  // neither the double click nor the lost answer may lead to another request.
  await market.rule({ ...request, times: 1, drop: true, acts: true });
  await button(page, "Ajukan Komplain").dblclick();
  await expect(page.getByText("Komplain berhasil diajukan.")).toBeVisible();
  await openOrder();
  await expect(page.getByText("Pesanan Dikomplain")).toBeVisible();
  const sent = await market.requests("POST", request.path);
  // One request was refused and one was carried out. A repeated one would make it three.
  expect(sent).toHaveLength(2);
  expect(sent[1]?.fields).toMatchObject({ solution: "1", reason: "Kakinya patah.", "complaints[0][qty]": "1" });
  // Places count from 1 on the screen and from 0 in the request, so place 3 is sent as
  // "images[2]".
  expect(sent[1]?.files.map(({ name }) => name)).toEqual(["images[2]"]);

  await button(page, "Lihat Detail Komplain").click();
  await page.getByLabel("Tulis Pesan").fill("Bisa dikirim kembali?");
  await button(page, "Kirim").click();
  await expect(page.getByText("Bisa dikirim kembali?")).toBeVisible();
  await expect(page.getByText("Mengirim …")).toBeHidden();
  await market.answerNow();
  await expect(page.getByText(/kak/).first()).toBeVisible(); // the seller's reply appears without a reload
  // the details unfold below the tapped button, which keeps its place although the chat is scrolled to its end
  const status = button(page, "Detail Status Komplain");
  await status.scrollIntoViewIfNeeded();
  const place = await status.boundingBox();
  await status.click();
  // Two animation frames give the page time to lay out the unfolded details before the button is
  // measured again.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))));
  expect(await status.boundingBox()).toEqual(place);
  // The status region is what a screen reader announces, so each step has to appear there as well
  // as in the chat.
  const heard = page.getByRole("status").filter({ hasText: "Status Komplain" });
  for (const step of ["memberikan alamat", "Input Resi", "Dalam Pengiriman", "Pesanan Sampai"]) {
    await market.complaint(arrived.id, "next");
    await expect(page.getByText(new RegExp(`^Retur .*${step}`))).toBeVisible();
    await expect(heard).toContainText(step);
    if (step === "Input Resi") await expect(heard).toContainText("Batal Otomatis: ");
  }
  // the button also keeps its place when new entries appear in the chat
  expect(await status.boundingBox()).toEqual(place);
  // One more step ends the complaint, which removes the field for messages.
  await market.complaint(arrived.id, "next");
  await expect(page.getByText("Komplain telah diselesaikan.")).toBeVisible();
  await expect(page.getByLabel("Tulis Pesan")).toHaveCount(0);
  await button(page, "Kembali").click();
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
});

test("lets the buyer change a complaint about a certified store to a price reduction", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto(`/transaction/complaint-form?transaction_id=${pair.id}`);
  await textbox(page, "Alasan Komplain").fill("Tidak sesuai foto.");
  await button(page, "Tukar Barang (Retur)").click();
  await page.getByRole("checkbox").first().check();

  // the session expires, and the typed text is still there after signing in again
  await market.rule({ method: "POST", path: sentTo(pair.id), ...sessionEnded });
  await button(page, "Ajukan Komplain").click();
  await signInAs(page);
  await expect(textbox(page, "Alasan Komplain")).toHaveValue("Tidak sesuai foto.");
  await button(page, "Ajukan Komplain").click();
  await expect(page.getByText("Komplain berhasil diajukan.")).toBeVisible();

  await page.goto(`/transaction/complaint?id_invoice_toko=${pair.id}&is_buyer=true`);
  await button(page, "Tindak Lanjuti Komplain").click();
  // A trial tap waits until the button is ready and no longer moves, without pressing it. Measured
  // earlier, its position could belong to a sheet that is still sliding in.
  await button(page, "Batalkan Komplain").tap({ trial: true });
  const { x, y } = (await button(page, "Batalkan Komplain").boundingBox())!;
  // the second tap of a slow double tap must not press the button that has appeared at the same place
  const place = { x: x + 60, y: y + 20 };
  const first = await tapAt(page, place);
  await button(page, "Ganti Detail Komplain").tap({ trial: true });
  // The second tap is timed from the first, 400 ms later, after the new button has taken the
  // place.
  await tapAt(page, place, first + 400);
  await button(page, "Ganti Detail Komplain").click();
  await expect(page.getByRole("checkbox").first()).toBeChecked();
  await textbox(page, "Alasan Komplain").fill("Cukup potongan harga.");
  await button(page, "Pengurangan Harga").click();
  const reduction = textbox(page, "Ekpetasi pengurangan harga");
  await reduction.fill("12500");
  await button(page, "Ubah Solusi").click();
  // 12,500 is two and a half times 5,000 and is refused, while 25,000 is five times 5,000 and is
  // accepted.
  await expect(page.getByText("Pengurangan Harga harus kelipatan Rp5.000")).toBeVisible();
  await reduction.fill("25000");
  await button(page, "Ubah Solusi").click();

  await expect(page.getByText("Pembeli mengajukan ganti solusi.")).toBeVisible();
  await expect(button(page, "Ganti Solusi")).toBeVisible();
  // The first complaint went to the same path, so the last request is the one with the change. A
  // price reduction is sent as solution "2", a full refund as "1".
  expect((await market.requests("POST", sentTo(pair.id))).at(-1)?.fields).toMatchObject({
    solution: "2",
    "complaints[0][price_reduction]": "25000",
  });
  await button(page, "Detail Status Komplain").click();
  await expect(page.getByText("Rp25.000")).toBeVisible();
  await market.complaint(pair.id, "next");
  await expect(page.getByText("Komplain telah diselesaikan.")).toBeVisible();
});

test("lets the seller end a complaint with a refund, and charges the fine once", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  // a buyer's message that imitates the marketplace's own notice changes nothing
  const message = "Komplain telah diproses ulang dengan data: Solusi Pengurangan Harga Rp5.000";
  await onAnotherPhone(market, ["POST", `/complaint/${sold.id}`], { message, type: "text" }, asked.buyer.email);
  await page.goto(`/transaction/complaint?id_invoice_toko=${sold.id}&is_buyer=false`);
  await expect(page.getByText(message)).toBeVisible();
  await expect(page.getByText("Pembeli mengajukan ganti solusi.")).toHaveCount(0);
  // The requested solution still stands, so the amount in the buyer's message wasn't taken for a
  // change.
  await expect(page.getByText("Solusi: Full Refund", { exact: true })).toBeVisible();
  await button(page, "Terima Solusi").click();
  // The button on the page and the one in the sheet have the same name, hence the search within
  // the dialog. The one in the sheet waits for the checkbox.
  await expect(page.getByRole("dialog").getByRole("button", { name: "Terima Solusi" })).toBeDisabled();
  await page.getByRole("checkbox").check();
  // The approval takes effect although its answer is lost, and the page has to end up showing it
  // as accepted.
  await market.rule({ method: "POST", path: `/complaint/approved/${sold.id}`, times: 1, drop: true, acts: true });
  await page.getByRole("dialog").getByRole("button", { name: "Terima Solusi" }).click();
  await expect(page.getByText("Penjual telah menyepakati pengajuan komplain.")).toBeVisible();

  await page.goto(`/transaction/charge-payment-complaint?transaction_id=${sold.id}`);
  await expect(page.getByRole("region", { name: "Alamat Retur" })).toContainText("Gudang");
  await button(page, "Pilih Pembayaran").click();
  // The label of this button varies, so the pattern accepts each of the three wordings.
  await page.getByRole("button", { name: /Pilih Metode Pembayaran|Lainnya|Ganti/ }).click();
  await page.getByRole("radio", { name: "BCA Virtual Account" }).click();
  await button(page, "Selanjutnya").click();
  // Has to be set before paying. The delay leaves time to see the account number before the
  // payment is reported as successful.
  await market.transfers(3_000);
  await button(page, "Bayar Denda").dblclick();
  await expect(page.getByText(/^39010\d+$/)).toBeVisible();
  await expect(page.getByText("Selamat, Pembayaran Denda Kamu Berhasil!")).toBeVisible();
  // The array has one entry, so the double click on "Bayar Denda" has charged the fine once.
  expect(await market.requests("POST", /complaint\/payment\/charges/)).toMatchObject([{ fields: { address: "3" } }]);
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Pusat Komplain" })).toBeVisible();

  // The seller can finish the complaint after the goods have come back, so the market is moved to
  // that state first.
  await market.complaint(sold.id, "returned");
  await page.goto(`/transaction/complaint?id_invoice_toko=${sold.id}&is_buyer=false`);
  await followUp(page, "Selesaikan Komplain");
  await expect(page.getByText("Dana Diterima")).toBeVisible();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Komplain telah diselesaikan.")).toBeVisible();
});
