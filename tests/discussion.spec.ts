/*
 * Drives the product discussion in a browser, from the first question to replies, pictures and
 * reports, and checks what happens to typed text when a request is refused, lost or late. A test
 * signs in, opens a page and passes the rules with `acceptRules` before it uses the text field.
 * Server behaviour is set with `market.rule` before the click that sends the request, because a
 * rule set later could miss it. `market.answerNow` brings in activity from the other side, and
 * `market.requests` shows what was really sent.
 */
import { expect, holdBack, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/** A product of the demo seller that nobody has asked about yet. */
const goods = findProduct(({ id, store, stock, game }) => store?.owner.id === 2 && stock > 3 && !game && id % 3 === 0);
const path = `/feed/discuss/${goods.id}`;

/**
 * By default, Playwright accepts a name that merely contains the text. With `exact`, a short label
 * such as "Reply" can't match a longer one.
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const field = (page: Page) => page.getByRole("textbox", { name: "Tulis diskusi disini" });

/**
 * Needs a page with a single checkbox, since Playwright refuses to act on a locator that matches
 * several. The consent doesn't outlast a reload, so a test that reloads has to call this again.
 */
async function acceptRules(page: Page) {
  await page.getByRole("checkbox").check();
  await button(page, "Setuju").click();
}

test("posts a question about a product once, even without a response", async ({ page, market, signIn }) => {
  await signIn();
  // the page doesn't wait for the request that marks messages as read
  await market.rule({ method: "POST", path: "/inbox/read/*", delay: 15_000 });
  await page.goto(`/product?product_id=${goods.id}`);
  await button(page, "Lihat Semua").first().click();
  // The button is disabled until the checkbox is checked. Cancelling must lead back to the
  // product, and the rules must appear again on the next visit.
  await expect(button(page, "Setuju")).toBeDisabled();
  await button(page, "Batal").click();
  await expect(page).toHaveURL(/\/product\?/);
  await button(page, "Lihat Semua").first().click();
  await acceptRules(page);
  await expect(page.getByRole("main", { name: "Diskusi" }).getByText("Belum ada diskusi.")).toBeVisible();

  // a question that breaks the rules stays in the field, where it can be corrected
  await field(page).fill("Bisa nego, kak?");
  await button(page, "Kirim").click();
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeVisible();
  await button(page, "Lihat disini.").click();
  await button(page, "Tutup").last().click();
  await expect(field(page)).toHaveValue("Bisa nego, kak?");

  // `acts` makes the difference here: the server stores the question, and just the response is
  // lost. The page has to find out that the question exists instead of posting it again.
  await market.rule({ method: "POST", path, times: 1, drop: true, acts: true });
  await field(page).fill("Masih ada, kak?");
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeHidden();
  // The double click tries to send the question twice. A second copy would make the locator below
  // match two articles, and `toBeVisible` fails on more than one match.
  await button(page, "Kirim").dblclick();
  const question = page.getByRole("article").filter({ hasText: "Masih ada, kak?" });
  await expect(question).toBeVisible();
  // A status message for screen readers may be invisible, so the test asks only that it is in the
  // document.
  await expect(page.getByRole("status").filter({ hasText: "Anda: Masih ada, kak?" })).toBeAttached();
  await expect(field(page)).toHaveValue("");

  // a reply that never reached the server stays in the field, and can be sent again
  await market.rule({ method: "POST", path: `${path}/*`, times: 1, drop: true });
  await button(page, "Reply").click();
  await expect(page.getByText("Membalas diskusi Anda")).toBeVisible();
  await expect(field(page)).toBeFocused();
  await field(page).fill("Warnanya apa saja?");
  await button(page, "Kirim").click();
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  await expect(field(page)).toHaveValue("Warnanya apa saja?");
  // The rule was used up by the first attempt, so this one gets through. The two articles are the
  // question and a single reply.
  await button(page, "Kirim").click();
  await expect(page.getByRole("article")).toHaveCount(2);
  await expect(page.getByText("Membalas diskusi")).toBeHidden();

  // text that is typed while a reply is being sent becomes a reply, too
  await market.rule({ method: "POST", path: `${path}/*`, times: 1, delay: 3000 });
  await button(page, "Reply").first().click();
  await field(page).fill("Merah?");
  await button(page, "Kirim").click();
  // `fill` would replace the content of the field, while this types key by key into whatever it
  // holds. The delay of three seconds leaves time to type before the response arrives. Afterwards
  // just the new text may remain, without its leading space.
  await field(page).pressSequentially(" Biru?");
  await expect(page.getByRole("article")).toHaveCount(3);
  await expect(field(page)).toHaveValue("Biru?");
  await expect(page.getByText("Membalas diskusi")).toBeVisible();

  // the seller's reply appears on the open page
  await market.answerNow();
  await expect(page.getByText("Seller", { exact: true }).first()).toBeVisible();
  // The two requests are the refused question and the one whose response was lost. A repeated post
  // would make it three. Replies go to a longer path and don't count.
  expect(await market.requests("POST", path)).toHaveLength(2);
});

test("posts a question again if the member removes it from the field, and asks the same later", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto(`/discussion?product_id=${goods.id}`);
  await acceptRules(page);
  await market.rule({ method: "POST", path, times: 1, drop: true, acts: true });
  // With this request lost as well, the page can't look up whether the question was stored, so it
  // has to report the broken connection. The rule is set after the page was opened, so that
  // opening it doesn't use up the single drop.
  await market.rule({ method: "GET", path, times: 1, drop: true });
  await field(page).fill("Masih ada, kak?");
  await button(page, "Kirim").click();
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();

  // Emptying the field is the point of this test: the same words typed afterwards count as a new
  // question. The first one was stored despite the lost response, so two articles are expected.
  await field(page).fill("");
  await field(page).fill("Masih ada, kak?");
  await button(page, "Kirim").click();
  await expect(page.getByRole("article").filter({ hasText: "Masih ada, kak?" })).toHaveCount(2);
});

test("lets the seller open a question from the list, and reply with text and a picture", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  await page.goto("/notification");
  await page.getByRole("button", { name: /^Diskusi/ }).click();
  await expect(page.getByText("Oops, Belum Ada Diskusi")).toBeVisible();
  await page.getByRole("tab", { name: "Penjual" }).click();
  const threads = page.getByRole("tabpanel", { name: "Penjual" });
  await expect(threads.getByText(/^Diskusi dari/).first()).toBeVisible();

  // a new question appears in the open list
  await market.answerNow();
  // The age in seconds at the end of the name singles out the thread that has just arrived; older
  // threads show a larger unit.
  const question = threads.getByRole("button", {
    name: /^Diskusi dari .* detik lalu$/,
  });
  await question.click();
  await acceptRules(page);
  await button(page, "Reply").first().click();
  await button(page, "Lampirkan foto").click();
  // The wait starts before the click and is awaited after it. If it started later, the file
  // chooser could open unnoticed and the test would hang.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("asset/icon/icon.png");
  await button(page, "Selesai").click();

  // a refused message keeps its picture
  const caption = page.getByRole("textbox", { name: "Add a caption..." });
  await caption.fill("WA saja ya");
  // The page below can have a button of the same name, so the last one in the document is taken.
  await button(page, "Kirim").last().click();
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeVisible();
  await caption.fill("Ini foto belakangnya, kak.");
  await button(page, "Kirim").last().click();
  await expect(caption).toBeHidden();
  const answer = page.getByRole("article").filter({ hasText: "Ini foto belakangnya, kak." });
  await expect(answer.getByText("Seller", { exact: true })).toBeVisible();
  await answer.getByRole("button", { name: "Lihat foto" }).click();
  await button(page, "Tutup").click();

  await button(page, "Kembali").click();
  await expect(threads.getByText(/^Diskusi dari Bagas: Ini foto belakangnya, kak/)).toBeVisible();
});

test("sends a report only with a reason, and later hides the reported question", async ({ page, market, signIn }) => {
  // Takes a product from another group than `goods`: the remainder must be 1, as with id 7 (7 = 2
  // × 3 + 1), and not 0. This one already has questions.
  const asked = findProduct(({ id, store, stock }) => store && store.owner.id > 3 && stock && id % 3 === 1);
  await signIn();
  await page.goto(`/discussion?product_id=${asked.id}`);
  await acceptRules(page);
  // `count` below reads the page at once, without waiting, so the questions must be there first.
  await expect(page.getByRole("article").first()).toBeVisible();
  const hidden = page.getByText(/^Pesan ini melanggar/);
  const before = await hidden.count();
  // Picks a question that isn't hidden yet. Otherwise the report couldn't raise the number of
  // hidden ones by one.
  await page.getByRole("article").filter({ hasNot: hidden }).getByRole("button", { name: "Lainnya" }).first().click();
  await button(page, "Laporkan Diskusi").click();
  const send = button(page, "Kirim").last();
  await expect(send).toBeDisabled();
  await page.getByText("Alasan lainnya").click();
  await page.getByRole("textbox", { name: "Alasan Lainnya" }).fill("Menyebalkan 😡");
  await send.click();
  await expect(page.getByText("Alasan tidak boleh mengandung emoji")).toBeVisible();
  await page.getByText("Spam atau penipuan").click();
  await send.click();
  await expect(page.getByText(/^Laporan berhasil dikirim/)).toBeVisible();
  // The text typed for the other reason must not be sent along once a listed reason is chosen.
  expect((await market.requests("POST", "/reportable"))[0]?.fields).not.toHaveProperty("description");
  await market.answerNow();
  await page.reload();
  await acceptRules(page);
  await expect(hidden).toHaveCount(before + 1);
});

test("offers an unverified member the verification, and keeps the typed question", async ({ page, signIn }) => {
  await signIn("baru@velunda.test");
  await page.goto(`/discussion?product_id=${goods.id}`);
  await acceptRules(page);
  await field(page).fill("Masih ada, kak?");
  await button(page, "Kirim").click();
  await button(page, "Verifikasi Identitas.").click();
  await expect(page).toHaveURL(/\/verify-account$/);
  await page.goBack();
  await expect(field(page)).toHaveValue("Masih ada, kak?");
});

test("keeps the typed question when the session expires while sending it", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto(`/discussion?product_id=${goods.id}`);
  await acceptRules(page);
  await market.rule({ method: "POST", path, ...sessionEnded });
  await field(page).fill("Masih ada, kak?");
  await button(page, "Kirim").click();
  // the discussion loads slowly
  await market.rule({ method: "GET", path, delay: 2000 });
  await signInAs(page);
  await expect(field(page)).toHaveValue("Masih ada, kak?");
  await button(page, "Kirim").click();
  await expect(page.getByRole("article").filter({ hasText: "Masih ada, kak?" })).toHaveCount(1);
});

test("shows that a question was refused even after the member has left the page", async ({ page, signIn }) => {
  await signIn();
  await page.goto(`/discussion?product_id=${goods.id}`);
  await acceptRules(page);
  // Holds the response until `answer` is called. The test calls it once the discussion is gone
  // from the document, so the refusal arrives on a different page.
  const answer = await holdBack(page, `**${path}`);
  await field(page).fill("Bisa nego, kak?");
  await button(page, "Kirim").click();
  await button(page, "Kembali").click();
  await expect(page.getByRole("main", { name: "Diskusi" })).toHaveCount(0);
  answer();
  await expect(page.getByText("Pesan kamu melanggar peraturan diskusi.")).toBeVisible();
});
