/*
 * Exercises the chats of buyers and sellers with each other, with stores and with the staff:
 * sending, resending, deleting, replying, scrolling, and news that arrives in between. Orders are
 * picked from the sandbox data by their state, and market.talk can fill a chat before the page
 * opens it. During a test, market causes failures through rules and new messages through answerNow
 * or push. A sent text is first shown as pending and then as delivered, refused or ready to
 * resend, so tests wait for that outcome before they count bubbles or requests.
 */
import { expect, type Page, test } from "./journey";
import { findConsignment, findOrder } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";
import { swipe } from "./swipe";

/**
 * Returns after the click, not after delivery, so callers wait for the outcome themselves. The
 * exact name keeps "Kirim" from also matching "Kirim Lagi".
 */
const write = async (page: Page, text: string) => {
  await page.getByLabel("Tulis Pesan").fill(text);
  await page.getByRole("button", { name: "Kirim", exact: true }).click();
};
/**
 * Matches by substring and returns all matching paragraphs, so a count of 1 proves that a text
 * isn't shown twice.
 */
const bubble = (page: Page, text: string) => page.locator("p").filter({ hasText: text });

test("delivers a message about an order once, even when a response is missing", async ({ page, market, signIn }) => {
  // This order is left out below, so that the test gets another one whose chat still asks for the
  // rules. Other tests write about the first order in this state without meeting that dialog.
  const talked = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending").part.id;
  const { part } = findOrder(
    ({ order, state, part }) => order.buyer.id === 1 && state === "sending" && part.id !== talked,
  );
  const path = `/order-chat/${part.id}`;
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);

  // before writing about an order, the member has to accept the rules of the chat
  const rules = page.getByRole("dialog", { name: "Peraturan Chat" });
  await expect(rules.getByRole("button", { name: "Setuju" })).toBeDisabled();
  await rules.getByRole("checkbox").check();
  // The link leaves the chat while the dialog is open. After going back, the tick must still be
  // there, or the member would have to start again.
  await rules.getByText("Syarat dan Ketentuan").click();
  await expect(page).toHaveURL(/webapp/);
  await page.goBack();
  await expect(rules.getByRole("checkbox")).toBeChecked();
  await rules.getByRole("button", { name: "Setuju" }).click();
  await expect(rules).toBeHidden();

  // With acts, the message is stored although its response is lost. The app has to find out that
  // it was delivered: the list of requests below has this text once, so it wasn't posted again.
  await market.rule({ method: "POST", path, drop: true, acts: true, times: 1 });
  await write(page, "Sudah dikirim, kak?");
  await expect(bubble(page, "Sudah dikirim, kak?")).toHaveCount(1);
  await expect(page.getByText("Mengirim …")).toBeHidden();

  // Without acts, the message itself is lost too, so the app offers to resend it. The rule covers
  // one request, which lets the second attempt through and explains why "Halo?" is in the list of
  // requests twice.
  await market.rule({ method: "POST", path, drop: true, times: 1 });
  await write(page, "Halo?");
  await page.getByRole("button", { name: "Kirim Lagi" }).click();
  await expect(page.getByRole("button", { name: "Kirim Lagi" })).toBeHidden();
  await expect(bubble(page, "Halo?")).toHaveCount(1);

  await write(page, "WA saya 081234567890");
  await expect(page.getByText("Hapus dulu kontaknya ya.")).toBeVisible();
  await page.getByRole("button", { name: "Edit" }).click();
  await expect(page.getByLabel("Tulis Pesan")).toHaveValue("WA saya 081234567890");
  // Edit has put the refused text back into the field, so it is emptied before the photo is sent.
  await page.getByLabel("Tulis Pesan").fill("");

  // The wait starts before the clicks and is awaited after them. Started later, it could miss the
  // event.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Lampirkan" }).click();
  await page.getByRole("button", { name: "Upload Image" }).click();
  // A screenshot serves as a real JPEG, so the test needs no image file.
  const photo = { name: "foto.jpg", mimeType: "image/jpeg", buffer: await page.screenshot({ type: "jpeg" }) };
  await (await chooser).setFiles(photo);
  await page.getByRole("button", { name: "Selesai" }).click();
  await expect(page.getByRole("button", { name: "Lihat foto" })).toBeVisible();
  await expect(page.getByRole("status", { name: "Sedang mengirim" })).toBeHidden();

  const sent = await market.requests("POST", path);
  // A text message has a description; the photo has none and is listed by its type. The refused
  // text with the phone number is in the list as well, so the refusal came after a request.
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

test("shows the store's reply to a question about an order as soon as it arrives", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, part }) => order.buyer.id === 1 && part.store.isCertified);
  const { id, name } = part.store;
  await signIn();
  // before the first message, the response may lack the list of messages
  const silence = { success: true, data: { store: { id, name } } };
  await market.rule({ method: "GET", path: `/chat-store/${id}`, times: 1, status: 200, body: silence });
  await page.goto(`/transaction/chat-certified-seller?store_id=${id}&id_invoice_toko=${part.id}`);
  await expect(page.getByRole("heading", { name })).toBeVisible();
  await expect(page.getByRole("button", { name: "Lepas pesanan" })).toBeVisible();
  await write(page, "Kapan dikirim, kak?");
  await expect(page.getByRole("button", { name: "Lepas pesanan" })).toBeHidden();
  await expect(page.getByText("Mengirim …")).toBeHidden();
  await write(page, "Butuh sebelum Jumat");
  await expect(page.getByText("Mengirim …")).toBeHidden();
  const sent = await market.requests("POST", "/chat-store");
  // Form fields are text, hence String. The first message carries the order, which is then
  // detached, so the second has no invoice_id.
  expect(sent.map(({ fields }) => fields.invoice_id)).toEqual([String(part.id), undefined]);

  // the reply is shown before the request that marks it as read has ended
  await market.rule({ method: "POST", path: "/chat-store/read/*", delay: 15_000 });
  await market.answerNow();
  await expect(page.getByText("Penjual", { exact: true })).toBeVisible();

  // the typed text survives a reload, and a message from another store doesn't appear in this chat
  await page.getByLabel("Tulis Pesan").fill("Oh iya,");
  // Any id other than that of the open store will do here.
  const data = { category: "os_chat", store_id: id + 5 };
  await market.push({ when: "foreground", title: "Toko Lain", body: "Halo dari toko lain", data });
  await expect(page.getByText("Halo dari toko lain")).toBeHidden();
  await page.reload();
  await expect(page.getByLabel("Tulis Pesan")).toHaveValue("Oh iya,");

  // a status of 500 or 429 doesn't mean that the text was refused: it can be sent again
  for (const [status, words] of [
    [500, "Warnanya bebas"],
    [429, "Ukurannya juga"],
  ] as const) {
    // The rule is used up by the first attempt, so the resend gets a normal answer. The single
    // bubble afterwards shows that the resend replaced the failed message instead of adding one.
    await market.rule({ method: "POST", path: "/chat-store", times: 1, status, body: { message: "Sibuk" } });
    await write(page, words);
    await page.getByRole("button", { name: "Kirim Lagi" }).click();
    await expect(page.getByRole("button", { name: "Kirim Lagi" })).toBeHidden();
    await expect(bubble(page, words)).toHaveCount(1);
  }

  // Deletes through the menu and the confirmation. It needs the bubble to be on the page.
  const remove = async () => {
    await bubble(page, "Butuh sebelum Jumat").dblclick();
    await page.getByRole("menuitem", { name: "Hapus" }).click();
    await page.getByRole("dialog", { name: "Hapus pesan ini?" }).getByRole("button", { name: "Hapus" }).click();
  };
  const refusal = { status: 422, body: { success: false, message: "Belum bisa dihapus." } };
  await market.rule({ method: "DELETE", path: "/chat-store/delete/*", times: 1, ...refusal });
  await remove();
  await expect(page.getByText("Belum bisa dihapus.")).toBeVisible();
  // The confirmation has to close after a refusal too, or it would cover the chat during the
  // second attempt.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // This call can find the bubble only if the refused deletion has left the message in the chat.
  await remove();
  await expect(bubble(page, "Butuh sebelum Jumat")).toHaveCount(0);
  await expect(bubble(page, "Kapan dikirim, kak?")).toHaveCount(1);
});

test("replies to a swiped message, and doesn't open its menu", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "arrived");
  await market.talk(part.id, { lines: 3, isAboutOrder: true }); // few enough that the chat doesn't scroll
  await signIn();
  // Installed before the page loads, so that the timers of the page run on this clock. Then runFor
  // can pass the time of a long press without a real wait.
  await page.clock.install();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await bubble(page, "(3)").click(); // waits until the page has opened
  // boundingBox gives null for an element that isn't visible; the click above has already made
  // sure that the bubble is.
  const { x, y } = (await bubble(page, "(3)").boundingBox())!;
  await swipe(page, { x: x + 10, y: y + 10 }, { x: 80 });
  await page.clock.runFor(600); // longer than a long press
  await expect(page.getByText(/^Replying to/)).toBeVisible();
  await expect(page.getByRole("menu")).toHaveCount(0);
});

test("opens a long chat at the newest message, and renders only a few messages", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  await market.talk(part.id, { lines: 5000, isAboutOrder: true });
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await expect(page.getByText("(5000)")).toBeInViewport({ timeout: 20_000 });
  // Counts the time elements as a measure of the rendered messages. With 5000 messages in the
  // chat, fewer than 40 means that the rest are not in the document.
  expect(await page.locator("time").count()).toBeLessThan(40);
  const list = page.locator("div.overflow-y-auto");
  await list.evaluate((element) => element.scrollTo(0, element.scrollHeight / 2));
  await expect(page.getByText("(5000)")).toBeHidden();
  // Half the scroll height should land near message 2500. Any number from 2000 to 2999 is
  // accepted, since the exact place depends on the heights of the messages.
  await expect(page.getByText(/\(2\d{3}\)/).first()).toBeVisible();
  await page.getByRole("button", { name: "Ke pesan terbaru" }).click();
  await expect(page.getByText("(5000)")).toBeInViewport();
  await expect(page.getByRole("button", { name: "Ke pesan terbaru" })).toBeHidden();
});

test("keeps the place of a member who scrolls up while a long chat opens", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  await market.talk(part.id, { lines: 5000, isAboutOrder: true });
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  // Waits for the element to exist, not to be in view, so that scrolling starts while the chat is
  // still settling at its end.
  await page.getByText("(5000)").waitFor({ state: "attached" });
  // scrolls a little in each frame, as a finger does
  await page.locator("div.overflow-y-auto").evaluate(async (element) => {
    // 40 steps of 30 pixels move the list up by 1200 pixels in total. If the chat jumped back to
    // its end meanwhile, the newest message would be in the viewport again.
    for (let frame = 0; frame < 40; frame++) {
      element.scrollBy(0, -30);
      await new Promise(requestAnimationFrame);
    }
  });
  await expect(page.getByText("(4975)")).toBeInViewport();
  await expect(page.getByRole("button", { name: "Ke pesan terbaru" })).toBeVisible();
  await expect(page.getByText("(5000)")).not.toBeInViewport();
});

test("keeps the scroll position when new messages appear above an unsent message", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  const data = { category: "order_chats", invoice_id: part.id, role: "buyer" };
  await market.talk(part.id, { lines: 100, isAboutOrder: true });
  // The dropped message stays at the end of the chat as unsent, so messages that arrive later are
  // placed above it.
  await market.rule({ method: "POST", path: `/order-chat/${part.id}`, times: 1, drop: true });
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await write(page, "Halo?");
  await expect(page.getByRole("button", { name: "Kirim Lagi" })).toBeInViewport();
  await page.locator("div.overflow-y-auto").evaluate((element) => element.scrollBy(0, -1500));
  const row = page.getByText("(60)");
  await expect(row).toBeInViewport();
  // Measured before the new messages arrive, for the comparison at the end.
  const place = (await row.boundingBox())!.y;
  await market.talk(part.id, { lines: 6, isAboutOrder: true });
  // The messages are already in the chat on the server; the push makes the open page learn about
  // them.
  await market.push({ when: "foreground", title: "Bagas", body: "Siap", data });
  // The changed button name shows that the new messages have reached the page. Measured earlier,
  // the row would prove nothing.
  await expect(page.getByRole("button", { name: "Ke pesan terbaru, ada yang baru" })).toBeVisible();
  // With 0 digits, toBeCloseTo accepts a shift of less than half a pixel.
  expect((await row.boundingBox())?.y).toBeCloseTo(place, 0);
});

test("says that a text without a response may have arrived if the member has sent it twice", async ({
  page,
  market,
  signIn,
}) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  await market.rule({ method: "POST", path: `/order-chat/${part.id}`, times: 1, drop: true });
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await write(page, "Halo?");
  await expect(page.getByText("Pesan belum terkirim.")).toBeVisible();
  // The rule has been used up by the first "Halo?", so this one gets through. A single "Halo?" in
  // the chat could then belong to either attempt, which is why the wording for the unsent one
  // changes.
  await write(page, "Halo?");
  await expect(page.getByText(/^Mungkin sudah terkirim\./)).toBeVisible();
});

test("lets the member follow and answer a chat by screen reader and keyboard", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  const news = { category: "order_chats", invoice_id: part.id, role: "buyer" };
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await write(page, "Sudah sampai mana?");
  await expect(page.getByText("Mengirim …")).toBeHidden();

  // while the member reads older messages, a new message is read out and announced on the button to the newest message
  await page.locator("div.overflow-y-auto").evaluate((element) => element.scrollTo(0, 0));
  // The exact name excludes the variant that announces something new, so nothing has been
  // announced yet.
  await expect(page.getByRole("button", { name: "Ke pesan terbaru", exact: true })).toBeVisible();
  // the first request for the new message fails, and the app repeats it
  await market.rule({ method: "GET", path: `/order-chat/${part.id}`, times: 1, drop: true });
  await market.answerNow();
  // The longer timeout leaves room for the repeated request. \S requires some text after the name.
  await expect(page.getByRole("status").filter({ hasText: /^Bagas: \S/ })).toHaveCount(1, { timeout: 10_000 });
  await page.getByRole("button", { name: "Ke pesan terbaru, ada yang baru" }).click();
  await expect(page.getByRole("button", { name: "Ke pesan terbaru" })).toBeHidden();

  const menu = page.getByRole("button", { name: "Menu pesan" }).last();
  await menu.press("Enter");
  await page.keyboard.press("Tab");
  await expect(page.getByRole("menuitem", { name: "Reply" })).toBeFocused();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("menu")).toBeHidden();
  // Closing the menu with Escape must return the focus to the button that opened it, so that a
  // keyboard user keeps their place.
  await expect(page.locator(":focus")).toHaveAccessibleName("Menu pesan");
  await menu.press("Enter");
  await page.getByRole("menuitem", { name: "Reply" }).press("Enter");
  // The typing below goes to whatever has the focus, so it relies on Reply having moved the focus
  // to the text field.
  await expect(page.getByLabel("Tulis Pesan")).toBeFocused();

  // the quoted message is saved together with the typed text
  await page.keyboard.type("Terima kasih");
  await expect(page.getByText("Replying to Seller")).toBeVisible();
  // The page gives no visible sign that the draft is saved, so a fixed wait comes before the
  // reload.
  await page.waitForTimeout(600);
  await page.reload();
  await expect(page.getByLabel("Tulis Pesan")).toHaveValue("Terima kasih");
  await expect(page.getByText("Replying to Seller")).toBeVisible();

  // when several messages arrive together, each message from the seller is read out
  await market.talk(part.id, { lines: 6, isAboutOrder: true });
  await market.push({ when: "foreground", title: "Bagas", body: "Siap", data: news });
  // Of the six lines, the third and the sixth are expected, in this order. The array also fixes
  // the number of announcements, so a line of the member's own that was read out under this name
  // would fail the test.
  await expect(page.getByRole("status").getByText(/^Bagas: /)).toHaveText([/\(3\)$/, /\(6\)$/]);
});

test("lets the seller answer a price offer in the chat, and write to the staff", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/");
  await page.getByRole("navigation", { name: "Menu utama" }).getByText("Consign").click();
  await page.getByRole("button", { name: /^Admin Velunda Butuh tanggapan/ }).click();
  const respond = page.getByRole("button", { name: "Respond" });
  await expect(respond.last()).toBeInViewport();
  // The group around an offer needs a name with at least three word characters in a row, so that
  // it isn't announced without a description.
  await expect(page.getByRole("group").filter({ has: respond }).last()).toHaveAccessibleName(/\w{3}/);
  const answered = page.getByText("Kamu telah memberi tanggapan");
  // There is no answer yet, so the one found later must come from the steps below.
  await expect(answered).toHaveCount(0);

  // the purpose of the chat is explained above its oldest message
  await page
    .locator("div.overflow-y-auto")
    .last()
    .evaluate((element) => element.scrollTo(0, 0));
  await expect(page.getByText("Memulai Percakapan")).toBeInViewport();
  await expect(page.getByText(/^Room chat ini/).first()).toBeVisible();
  await page.getByRole("button", { name: "Ke pesan terbaru" }).click();

  await respond.last().click();
  // The exact name separates "Tolak" from "Tolak Penawaran", and last picks the match that comes
  // latest in the document.
  const press = (name: string) => page.getByRole("button", { name, exact: true }).last().click();
  await press("Lainnya");
  await press("Tolak Penawaran");
  // The click on this field opens a dialog with reasons to choose from, so nothing is typed.
  await page.getByRole("textbox", { name: "Alasan" }).click();
  await page.getByRole("dialog", { name: "Pilih Alasan" }).getByRole("listitem").first().click();
  await press("Tolak");
  await expect(answered).toBeInViewport();

  await write(page, "Harganya terlalu rendah, kak");
  await expect(page.getByText("Sent")).toBeVisible();
  await market.answerNow();
  // The answer from the staff must move the chat on, which takes the mark below the member's
  // message out of view.
  await expect(page.getByText("Sent")).not.toBeInViewport();

  // opened from a product, the chat scrolls to the latest card about this product
  const { product } = findConsignment(({ status }) => status === "decline");
  await page.goto(`/admin-chat?product_id=${product.id}`);
  await expect(page.getByText(product.title)).toBeInViewport();
  // when the member sends a message, the chat scrolls from there to the new message
  await write(page, "Kenapa ditolak, kak?");
  await expect(page.getByText("Mengirim …")).toBeHidden();
  await expect(page.getByText("Kenapa ditolak, kak?")).toBeInViewport();
  await expect(page.getByRole("button", { name: "Ke pesan terbaru" })).toBeHidden();
});

test("lets the member resend a message after the session expired", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  const path = `/order-chat/${part.id}`;
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${part.id}&is_buyer=true`);
  await market.rule({ method: "POST", path, ...sessionEnded });
  await write(page, "Masih di sana?");
  // Signing in again must lead back to the chat with the failed message still there, since the
  // next step resends it from its bubble.
  await signInAs(page);
  await page.getByRole("button", { name: "Kirim Lagi" }).click();
  await expect(page.getByRole("button", { name: "Kirim Lagi" })).toBeHidden();
  await expect(page.getByText("Mengirim …")).toBeHidden();
  await expect(bubble(page, "Masih di sana?")).toHaveCount(1);
  // One request failed and one came from the button, so the app didn't send the text by itself
  // after the sign-in.
  expect(await market.requests("POST", path)).toHaveLength(2);
});

test("announces a message for another chat, and opens that chat on a tap", async ({ page, market, signIn }) => {
  // Finds the first and the second distinct order part of the buyer. For number 2 and matching ids
  // 7, 7, 9, the set has size 1, 1 and 2, so 9 is chosen. An order that isn't the buyer's never
  // reaches the set, because && stops before add.
  const talks = [1, 2].map((number) => {
    const seen = new Set<number>();
    return findOrder(({ order, state, part }) => {
      const isMine = order.buyer.id === 1 && state === "sending";
      return isMine && seen.add(part.id).size === number;
    }).part.id;
  });
  const [open, other] = talks;
  // Has to be registered before the page opens, so that the replacement is in place when the app's
  // own scripts start. It records titles instead of showing notifications.
  await page.addInitScript(() => {
    const shown: string[] = [];
    class Shown extends EventTarget {
      /**
       * Permission counts as granted from the start, so no browser prompt can hold up the test.
       */
      static permission = "granted";
      static requestPermission = async () => "granted";
      constructor(title: string) {
        super();
        if (title) shown.push(title);
      }
      close() {}
    }
    Object.assign(window, { Notification: Shown, shown });
  });
  // The array lives in the page, so evaluate copies it into the test. A full page load starts with
  // an empty one.
  const shown = () => page.evaluate(() => Reflect.get(window, "shown"));
  await signIn();
  await page.goto(`/transaction/chat-seller?id_invoice_toko=${open}&is_buyer=true`);
  // Waits until the open chat shows its messages, so that the page knows which chat is open before
  // the pushes arrive.
  await expect(page.getByText("Makasih kak.").first()).toBeVisible();
  await expect(page.getByText("Percakapan dimulai")).toHaveCount(0);
  const say = (invoice_id: number | undefined, title: string, when: "foreground" | "tap" = "foreground") =>
    market.push({ when, title, body: "Halo", data: { category: "order_chats", invoice_id, role: "buyer" } });
  await say(open, "Ini");
  await say(other, "Itu");
  // The push for the open chat was sent first. A list with nothing but "Itu" therefore shows that
  // the message for the open chat raised no notification.
  await expect.poll(shown).toEqual(["Itu"]);
  await say(other, "Itu", "tap");
  await expect(page).toHaveURL(new RegExp(`id_invoice_toko=${other}`));
});
