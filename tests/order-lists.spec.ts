/*
 * Runs the lists of purchases and sales in a browser and checks the next step on each card, the
 * keyboard focus, the loading of pages and the reaction to push messages. Most tests pick known
 * orders with findOrder, sign in, open a list and find a card by the title of its first product.
 * Where an order must change, `market` changes it first, and a push message or a return to the
 * list then makes the page catch up. The requests that `market` has recorded show which pages and
 * filters the app asked for.
 */
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";
import { signInAs } from "./signInAs";

/**
 * Without `exact`, a name also matches as part of a longer name, and a click fails when several
 * buttons match.
 */
const chip = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/**
 * The text may stand anywhere in the card, so a title must belong to one visible card before a
 * test can click in it. "INV" serves as a text for cards of whatever order.
 */
const card = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });
const tab = (page: Page, name: string) => page.getByRole("tab", { name });
const nameOf = ({ part }: ReturnType<typeof findOrder>) => part.items[0]!.product.title;
const location = (page: Page) => () => decodeURIComponent(page.url().replace(/^.*?\/\/[^/]*/, ""));

test.describe("the card of an order", () => {
  // tall enough for the cards that these tests need: the list renders only the cards near the screen
  test.use({ viewport: { width: 360, height: 4_000 } });

  // Finds a sale of the store owner with id 2 that waits for shipping. An empty booking code
  // counts as not booked, just like a missing one.
  const sale = (courier: string, isBooked = false) =>
    findOrder(
      ({ part, state }) =>
        part.store.owner.id === 2 &&
        state === "packing" &&
        part.courier?.code === courier &&
        !!part.bookingCode === isBooked,
    );
  // All three orders are in the state "packing"; the courier and the booking code decide which
  // step the card offers. `isAsked` marks the step that needs a confirmation before its page
  // opens.
  const sales = [
    { order: sale("lintas:reg"), step: "Input Resi", opens: "/transaction/input-receipt" },
    { order: sale("gosend:instant"), step: "Request Pickup", isAsked: true, opens: "/transaction/pickup-request" },
    { order: sale("sahabat:reg", true), step: "Lacak Pesanan", opens: "/transaction/detail-booking-code" },
  ];
  test("offers the seller the next step", async ({ page, market, signIn }) => {
    await signIn("penjual@velunda.test");
    await page.goto("/");
    await page.getByRole("navigation", { name: "Menu utama" }).getByRole("button", { name: "Transaksi" }).click();
    await chip(page, "Menunggu Dikirim").click();
    for (const { order, step, isAsked, opens } of sales) {
      await card(page, nameOf(order)).getByRole("button", { name: step }).click();
      if (isAsked) await page.getByRole("button", { name: "Yakin" }).click();
      // The address changes some time after the click, so it is polled. Comparing a part of it
      // leaves room for further parameters after the id.
      await expect.poll(location(page)).toContain(`${opens}?transaction_id=${order.part.id}`);
      await page.goBack();
    }
    // The last request counts, because opening the list may have asked for other filters before
    // the chip was pressed.
    expect((await market.requests("GET", "/sale")).at(-1)?.query).toMatchObject({ page: "1", status: "process" });
  });

  test("keeps the keyboard focus when a card above it disappears", async ({ page, market, signIn }) => {
    const [order, above] = [sale("gosend:instant"), sale("sahabat:reg", true)];
    await signIn("penjual@velunda.test");
    await page.goto("/transaction/sale-transaction");
    await chip(page, "Menunggu Dikirim").click();
    const step = card(page, nameOf(order)).getByRole("button", { name: "Request Pickup" });
    // The card has to be there first; otherwise the later check for zero cards would pass without
    // anything having disappeared.
    await expect(card(page, nameOf(above))).toBeVisible();
    await step.focus();
    // The state changes before the message goes out, so a reload caused by the message already
    // finds the new state.
    await market.order(above.part.id, "next");
    await market.push({ when: "foreground", data: { category: "status_transaction", invoice_id: above.part.id } });
    await expect(card(page, nameOf(above))).toHaveCount(0);
    await expect(step).toBeFocused();
  });

  // A part without a state of its own takes the status of its whole order.
  const bought = (state: string, isCertified = false) =>
    findOrder(
      ({ order, part, state: own }) =>
        order.buyer.id === 1 && (own ?? order.status) === state && part.store.isCertified === isCertified,
    );
  // Both orders await confirmation and differ in whether the store is certified. They have names
  // because their ids also go into the expected addresses below.
  const [contested, asked] = [bought("confirming"), bought("confirming", true)];
  const purchases = [
    { order: bought("arrived"), step: "Selesaikan", opens: `/transaction?transaction_id=${bought("arrived").part.id}` },
    { order: contested, step: "Lihat Detail", opens: `/product?product_id=${contested.part.items[0]!.product.id}` },
    { order: asked, step: /^INV/, opens: `/transaction?transaction_id=${asked.part.id}` },
    { order: bought("unpaid"), step: "Bayar", opens: "/payment" },
  ];
  test("offers the buyer the next step, and opens an order on a tap", async ({ page, signIn }) => {
    await signIn();
    await page.goto("/transaction/purchase-transaction");
    for (const { order, step, opens } of purchases) {
      await card(page, nameOf(order)).getByRole("button", { name: step }).click();
      await expect.poll(location(page)).toContain(opens);
      await page.goBack();
    }
  });

  test("shows the new state of an order that has changed while its page was open", async ({ page, market, signIn }) => {
    const order = findOrder(({ order, state }) => order.buyer.id === 1 && state === "packing");
    await signIn();
    await page.goto("/transaction/purchase-transaction");
    await card(page, nameOf(order)).getByRole("button", { name: "Lihat Detail" }).click();
    await expect(page).toHaveURL(/transaction_id/);
    // The test sends no push message here, so the list has to show the new state on the way back.
    await market.order(order.part.id, "next");
    await page.goBack();
    await expect(card(page, nameOf(order))).toContainText("Dalam Pengiriman");
  });
});

test("keeps the focus on an order pushed out of view, and moves the focus to its neighbour after shipping", async ({
  page,
  market,
  signIn,
}) => {
  // `own` is the order that gets shipped, and `beside` is the neighbour that should receive the
  // focus afterwards.
  const [own, beside] = [101_300, 101_350].map((id) => findOrder(({ part }) => part.id === id)).map(nameOf);
  const early = [101_600, 101_650];
  const late = [101_400, 101_500, 101_550];
  // All five orders leave the list before it opens. They return in two groups, each at a moment
  // when the list is covered: two during the first visit to the receipt page, three just before
  // the receipt is sent.
  for (const id of [...early, ...late]) await market.order(id, "sending");
  await signIn("penjual@velunda.test");
  await page.goto("/transaction/sale-transaction");
  await chip(page, "Menunggu Dikirim").click();
  await expect(card(page, "INV").first()).toBeVisible();
  // The wheel scrolls what lies under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 20_000);
  const step = card(page, own!).getByRole("button", { name: "Input Resi" });
  // `press` focuses the button before it sends the key, so this is the element that must regain
  // the focus later.
  await step.press("Enter");
  await expect(page).toHaveURL(/input-receipt/);
  for (const id of early) await market.order(id, "packing");
  // The wait starts before the key is pressed, because a quick response could otherwise arrive
  // unnoticed.
  const isRenewed = page.waitForResponse(/\/sale\?/);
  await page.keyboard.press("Escape");
  await isRenewed;
  // The two returned cards have moved this one off the screen, yet its button has to stay in the
  // page to hold the focus.
  await expect(step).not.toBeInViewport();
  await expect(step).toBeFocused();

  // The key goes to whatever has the focus, so this also proves that the button works while out of
  // view.
  await page.keyboard.press("Enter");
  await page.getByRole("textbox", { name: "Nomor Resi" }).fill("JP1234567890");
  for (const id of late) await market.order(id, "packing");
  await page.getByRole("button", { name: "Submit" }).press("Enter");
  await expect(page.getByRole("dialog", { name: "Input Nomor Resi Sukses" })).toBeFocused();
  await expect(card(page, own!)).toHaveCount(0);
  await page.keyboard.press("Escape");
  // The article is searched inside the focused element, so the focus belongs on the element around
  // the card and not on a button within it.
  await expect(page.locator(":focus").getByRole("article")).toContainText(beside!);
});

test("keeps the focus on a task when the task above it is done", async ({ page, market, signIn }) => {
  const [above, own] = [101_300, 101_350].map((id) => findOrder(({ part }) => part.id === id));
  const toDo = (order: ReturnType<typeof findOrder>) => page.getByRole("button", { name: nameOf(order) });
  await signIn("penjual@velunda.test");
  await page.goto("/need-response");
  await toDo(own!).focus();
  await market.order(above!.part.id, "next");
  await market.push({ when: "foreground", data: { category: "status_transaction", invoice_id: above!.part.id } });
  await expect(toDo(above!)).toHaveCount(0);
  await expect(toDo(own!)).toBeFocused();
});

test("loads many purchases page by page, with one request for each page", async ({ page, market, signIn }) => {
  await signIn("kolektor@velunda.test");
  await page.goto("/transaction/purchase-transaction");
  await expect(card(page, "INV").first()).toBeVisible();
  await page.mouse.move(180, 500);
  const asked = async () => (await market.requests("GET", "/purchase")).map(({ query }) => query);
  // The whole block repeats, scrolling again every 100 ms, until the latest request asks for page
  // 21.
  await expect(async () => {
    await page.mouse.wheel(0, 20_000);
    expect((await asked()).at(-1)?.page).toBe("21");
  }).toPass({ intervals: [100] });
  await expect(card(page, "INV").last()).toBeInViewport();
  // Comparing the full sequence from 1 to 21 catches a page that was requested twice, skipped or
  // out of order.
  expect((await asked()).map((query) => Number(query.page))).toEqual(
    Array.from({ length: 21 }, (_, index) => index + 1),
  );
});

test("loads only the first page of purchases until the member scrolls, even if the phone draws slowly", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("kolektor@velunda.test");
  // The script runs before the app's own scripts, so the app meets the slowed functions from its
  // first frame: frames come 300 ms late and measured sizes 120 ms late.
  await page.addInitScript(() => {
    const draw = window.requestAnimationFrame.bind(window);
    window.requestAnimationFrame = (callback) => window.setTimeout(() => draw(callback), 300);
    window.ResizeObserver = class extends ResizeObserver {
      constructor(measure: ResizeObserverCallback) {
        super((...sizes) => void window.setTimeout(() => measure(...sizes), 120));
      }
    };
  });
  await page.goto("/transaction/purchase-transaction");
  await expect(card(page, "INV").first()).toBeVisible();
  // A request that should not happen cannot be awaited, so the test gives it a second, enough for
  // three frames delayed by 300 ms.
  await page.waitForTimeout(1000);
  expect(await market.requests("GET", "/purchase")).toHaveLength(1);
});

test("accepts a tap while the list is still scrolling", async ({ page, signIn }) => {
  await signIn("kolektor@velunda.test");
  await page.goto("/transaction/purchase-transaction");
  const first = card(page, "INV").first();
  await expect(first).toBeVisible();
  // The position is taken while the list rests. A normal click would wait for the card to stop
  // moving, hence the raw mouse click below.
  const place = await first.boundingBox();
  await first.evaluate((shown) => {
    let scroller: Element | null = shown;
    // Climbs from the card to the first ancestor that keeps a scroll position: an element that
    // cannot scroll stays at 0 after being set to 2.
    while (scroller && !scroller.scrollTop) {
      scroller = scroller.parentElement;
      if (scroller) scroller.scrollTop = 2;
    }
    // Moves back and forth between 2 and 1 every 20 ms, so the list keeps scrolling while the card
    // stays under the pointer.
    setInterval(() => scroller?.scrollBy(0, scroller.scrollTop > 1 ? -1 : 1), 20);
  });
  // Holding the button for 50 ms lets the list move between press and release.
  await page.mouse.click(place!.x + 100, place!.y + 60, { delay: 50 });
  await expect(page.getByRole("main", { name: "Detail Pesanan" })).toBeVisible();
});

test("opens the matching orders from the counters in the notifications", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/notification");
  const shortcuts = [
    ["Perlu Ditanggapi", "Menunggu Pembayaran", "/purchase", "waiting"],
    ["Penjualan", "Dalam Pengiriman", "/sale", "send"],
    ["Pembelian", "Pesanan Diproses", "/purchase", "process"],
  ] as const;
  for (const [section, label, list, status] of shortcuts) {
    await page.locator("section").filter({ hasText: section }).getByRole("button", { name: label }).click();
    // The chip chosen by the shortcut must be entirely visible, even if its row has to scroll for
    // that.
    await expect(page.locator("button[aria-pressed=true]")).toBeInViewport({ ratio: 1 });
    expect((await market.requests("GET", list)).at(-1)?.query).toMatchObject({ status, page: "1" });
    await page.goBack();
  }
});

test("opens a list of orders or a single order, depending on the push message", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/transaction/sale-transaction");
  // Starts from another filter, so that the switch to all orders below is a real change.
  await chip(page, "Pesanan Selesai").click();
  const tap = (data: object) => market.push({ when: "tap", data });

  await tap({ category: "new_order_seller" });
  await expect(chip(page, "Semua Pesanan")).toHaveAttribute("aria-pressed", "true");
  await tap({ category: "status_transaction", role: "buyer" });
  await expect(page).toHaveURL("/transaction/purchase-transaction");
  // Going back must lead to the sales, which shows that the message opened the purchases as a
  // further page.
  await page.goBack();
  await expect(page).toHaveURL("/transaction/sale-transaction");
  await expect(card(page, "INV").first()).toBeInViewport();
  await tap({ category: "confirm_order", invoice_id: 50_123 });
  await expect(page).toHaveURL("/transaction?transaction_id=50123&is_purchase=true");
});

test("shows no orders of the previous member after another member has signed in", async ({ page, signIn }) => {
  const main = page.getByRole("navigation", { name: "Menu utama" });
  await signIn();
  await page.goto("/");
  await main.getByRole("button", { name: "Transaksi" }).click();
  await expect(card(page, "INV").first()).toBeInViewport(); // without a store, the member sees their purchases first
  await tab(page, "Penjualan").click();
  await expect(page.getByRole("button", { name: "Daftar Sebagai Seller" })).toBeInViewport();
  await page.getByRole("button", { name: "Profil" }).click();
  await page.getByRole("button", { name: "Pengaturan" }).click();
  await page.getByRole("button", { name: "Log Out" }).click();
  // The first button opens a confirmation with a button of the same name, so the last one is the
  // one that confirms.
  await page.getByRole("button", { name: "Log Out" }).last().click();

  await signInAs(page, "penjual@velunda.test");
  await main.getByRole("button", { name: "Transaksi" }).click();
  await expect(card(page, "INV").first()).toBeInViewport();
  // This member has bought nothing, so a purchase left over from the previous member would replace
  // the empty message.
  await tab(page, "Pembelian").click();
  await expect(page.getByRole("heading", { name: "Belum Ada Transaksi" })).toBeInViewport();
});
