import type { Deal } from "../sandbox/world/orders";
import { expect, type Page, test } from "./journey";
import { findOrder } from "./orders";

const isOwn = ({ order, part }: Deal) => order.buyer.id === 1 && !!part.courier;
const arrived = findOrder((deal) => isOwn(deal) && deal.state === "arrived" && !deal.part.store.isCertified).part;
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const sentTo = (id: number) => `/complaint/request/${id}`;

async function addPhoto(page: Page, place: number) {
  await button(page, `Tambah foto komplain ${place}`).click();
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("asset/icon/icon.png");
  await button(page, "Selesai").click();
  await expect(button(page, `Hapus foto komplain ${place}`)).toBeVisible();
}

test("a buyer complains of what came broken: the form keeps all until the marketplace has taken it", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto(`/transaction?transaction_id=${arrived.id}&is_purchase=true`);
  await button(page, "Lainnya").click();
  await button(page, "Komplain").click();
  await button(page, "Barang Sampai Tapi Bermasalah").click();

  await expect(button(page, "Ajukan Komplain")).toBeDisabled();
  await page.getByRole("checkbox").check();
  await button(page, "Ajukan Komplain").click();
  await expect(page.getByText("Semua form wajib diisi.")).toBeVisible();
  await button(page, "Tutup").last().click();

  await page.getByRole("textbox", { name: "Alasan Komplain" }).fill("Kakinya patah.");
  await button(page, "Full Refund").click();
  await addPhoto(page, 3);
  await addPhoto(page, 1);
  await button(page, "Hapus foto komplain 1").click();

  const request = { method: "POST", path: sentTo(arrived.id) };
  await market.rule({ ...request, times: 1, status: 422, body: { success: false, message: "Coba lagi nanti." } });
  await button(page, "Ajukan Komplain").click();
  await expect(page.getByText("Coba lagi nanti.")).toBeVisible();
  await expect(page.getByRole("textbox", { name: "Alasan Komplain" })).toHaveValue("Kakinya patah.");

  await market.rule({ ...request, times: 1, drop: true, acts: true });
  await button(page, "Ajukan Komplain").dblclick();
  await expect(page.getByText("Komplain berhasil diajukan.")).toBeVisible();
  await expect(page.getByText("Pesanan Dikomplain")).toBeVisible();
  const sent = await market.requests("POST", request.path);
  expect(sent).toHaveLength(2);
  expect(sent[1]?.fields).toMatchObject({ solution: "1", reason: "Kakinya patah.", "complaints[0][qty]": "1" });
  expect(sent[1]?.files.map(({ name }) => name)).toEqual(["images[2]"]);
});
