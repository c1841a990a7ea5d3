/*
 * Follows the bidding for sold products through its stages: placing a bid, the end of the bidding,
 * the winner's checkout, a missed turn and the refund to the first buyer. The tests take a product
 * from the sandbox data or an entry from the queue page, and bring the bidding into the wanted
 * state through `market` or with requests from another phone. Several of them change that state
 * while a page is open, to see that the page follows without a reload. Where a text will change or
 * disappear, it is read from the page beforehand.
 */
import type { Locator } from "@playwright/test";
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";

const entries = (page: Page, text: string | RegExp) => page.getByRole("article").filter({ hasText: text });
/** A product that was just sold, and that nobody has bid for yet. */
const sold = findProduct(({ bidding }) => bidding && bidding.endsAt > Date.now() && !bidding.bids.length);
/**
 * Takes the first amount out of a longer text, for example "Rp1.250.000" out of "Bid Rp1.250.000
 * kamu", and gives "none" if there is no amount in it.
 */
const amountIn = async (text: Promise<string>) => /Rp[\d.]+/.exec(await text)?.[0] ?? "none";

test("asks a guest to sign in, and sends a corrected bid exactly as shown", async ({ page, market, signIn }) => {
  const address = `/product/product-bid?product_id=${sold.id}`;
  await page.goto(address);
  await expect(page).toHaveURL(/\/auth$/);

  await signIn();
  await page.goto(address);
  const amount = page.getByRole("textbox", { name: "Harga tikung kamu" });
  await amount.fill("1250000");
  await expect(amount).toHaveValue("1.250.000");
  // Position 3 in "1.250.000" is just behind the 2. Backspace leaves the digits 150000, and the 0
  // must go in behind the 1, which gives 1.050.000. If the new dots pushed the caret to the end,
  // the result would be 1.500.000.
  await amount.evaluate((field: HTMLInputElement) => field.setSelectionRange(3, 3));
  await page.keyboard.press("Backspace");
  await page.keyboard.press("0");
  await expect(amount).toHaveValue("1.050.000");
  await page.getByRole("button", { name: "Tikung Barang", exact: true }).click();
  await expect(page.getByText("Bid Terkirim")).toBeVisible();
  // Comparing with an array of one element also proves that a single bid was sent. The amount
  // arrives as the number, without the dots of the text field.
  expect(await market.requests("POST", `/order/snatch/bid/${sold.id}`)).toMatchObject([
    { fields: { amount: 1_050_000 } },
  ]);
});

test("shows the member's own bid when the connection returns", async ({ page, market, signIn }) => {
  await signIn();
  // Without an answer for the profile the app can't tell that the bid of buyer 1 is the member's
  // own, so the page at first offers the plain "Tikung" button.
  await market.rule({ method: "GET", path: "/profile", drop: true });
  await market.live(`sandbox/bid-lists/${sold.id}/1`, { buyer_id: 1, amount: "100000", name: "Pembeli" });
  await page.goto(`/product?product_id=${sold.id}`);
  await expect(page.getByRole("button", { name: /^Harga Terjual.*Tikung$/ })).toBeVisible();

  await page.evaluate(() => window.sandbox?.setOnline(false));
  await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
  // From here on the profile can be loaded. Coming back online must be enough to make the app ask
  // again and recognise the bid, since the test doesn't reload the page.
  await market.rule({ method: "GET", path: "/profile", delay: 1 });
  await page.evaluate(() => window.sandbox?.setOnline(true));
  await expect(page.getByRole("button", { name: /Rank 1 Rp100.000 Ubah Bid/ })).toBeVisible();
});

test("closes the question whether to cancel a bid when the bidding ends", async ({ page, market, signIn }) => {
  await signIn();
  await market.live(`sandbox/bid-lists/${sold.id}/1`, { buyer_id: 1, amount: "100000", name: "Pembeli" });
  await page.goto(`/product?product_id=${sold.id}`);
  await page.getByRole("button", { name: "Lainnya" }).click();
  await page.getByRole("button", { name: "Batalkan Bid" }).click();
  const question = page.getByRole("heading", { name: "Batalkan Bid?" });
  await expect(question).toBeVisible();
  // The bidding ends on the server before the message is pushed, so that whatever the app loads
  // because of the message already shows the end.
  await market.bids(sold.id, "ended");
  await market.push({ when: "foreground", data: { category: "snatch", product_id: sold.id } });
  await expect(question).toBeHidden();
  await expect(page.getByRole("button", { name: /Tikung Berakhir$/ })).toBeVisible();
});

test("opens one checkout with the amount of the bid when the winner taps twice", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/queue");
  // The first entry is used here and the last one in the next test, because in the last one the
  // member is also the first buyer and pays less than the bid.
  const won = entries(page, "Selamat kamu menempati").first();
  const bid = await amountIn(won.innerText());
  await won.getByRole("button", { name: "Checkout" }).dblclick();
  // A second checkout opened by the double click would add a second heading.
  await expect(page.getByRole("heading", { name: "Beli Sekarang" })).toHaveCount(1);
  await expect(page.getByText(bid).last()).toBeVisible();
});

test("doesn't charge the first buyer the whole bid when they win with the highest bid", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/queue");
  const won = entries(page, "Selamat kamu menempati").last();
  const bid = await amountIn(won.innerText());
  await won.getByRole("button", { name: "Checkout" }).click();
  // Wait for the price first: `toBeHidden` also passes on a page that hasn't loaded yet.
  await expect(page.getByText("Harga Tikung")).toBeVisible();
  await expect(page.getByText(bid).last()).toBeHidden();
});

test("opens the existing order of a won product instead of ordering again", async ({ page, market, signIn }) => {
  // Looks for a product whose first buyer is the member, whose leading bid is also theirs, and
  // whose bidding is over.
  const { id, price, bidding } = findProduct(
    ({ bidding }) => bidding?.buyer.id === 1 && bidding.bids[0]?.bidder.id === 1 && bidding.endsAt < Date.now(),
  );
  // The member has already paid the price as the first buyer, so only the difference is due: a bid
  // of 1,200,000 on a price of 1,000,000 leaves 200,000.
  const due = String((bidding?.bids[0]?.amount ?? 0) - price);
  const payment = { payment_method: "BCA_VA", is_using_balance: "0", amount: due };
  // The order exists before the app is opened, so the app can learn of it only from the server.
  const order = await onAnotherPhone(market, ["POST", `/order/snatch/checkout_topup/${id}`], payment);
  await signIn();
  await page.goto("/queue");
  await entries(page, "Selamat kamu menempati").last().getByRole("button", { name: "Checkout" }).click();
  await expect(page).toHaveURL(/\/transaction\?/);
  await expect(page.getByText("Menunggu Pembayaran").first()).toBeVisible();
  await page.goto(`/product?product_id=${id}`);
  await page.getByRole("button", { name: "Checkout Now" }).click();
  await expect(page).toHaveURL(/\/transaction\?/);
  await page.goBack();
  await expect(page).toHaveURL(/\/product\?/);

  // Once the order has expired, the same button must lead to the queue and no longer to the order.
  await market.order(order.id, "expired");
  await page.getByRole("button", { name: "Checkout Now" }).click();
  await expect(entries(page, "Selamat kamu menempati").last()).toBeVisible();
});

test("tells the winner that the product was already ordered on another phone", async ({ page, context, signIn }) => {
  await signIn();
  // Goes through the whole checkout but stops before paying, and returns the "Bayar" button. This
  // lets two phones stand ready to pay for the same product.
  const toPayment = async (phone: Page, method: string) => {
    const press = (name: string | RegExp, within: Page | Locator = phone) =>
      within.getByRole("button", { name }).first().click();
    await phone.goto("/queue");
    await press("Checkout", entries(phone, "Selamat kamu menempati").first());
    await press("Pilih Pengiriman");
    await press(/^Reguler/i, phone.getByRole("dialog"));
    await press(/Rp/, phone.getByRole("dialog"));
    await press("Pilih Pembayaran");
    await press("Pilih Metode Pembayaran");
    await phone.getByRole("radio", { name: method }).click();
    await press("Selanjutnya");
    return phone.getByRole("button", { name: "Bayar", exact: true });
  };
  const pay = await toPayment(page, "QRIS");
  // A page of the same context shares the cookies and storage, so it needs no sign-in of its own.
  const other = await context.newPage();
  // The other phone must finish first. Its payment deadline is awaited before the first phone
  // pays, otherwise it would be open which of the two gets the order.
  await (await toPayment(other, "BCA")).click();
  await expect(other.getByText("Batas Akhir Pembayaran")).toBeVisible();
  await pay.click();
  await expect(page.getByText(/sudah kamu pesan/)).toBeVisible();
});

test("shows the time left to pay, and renews the queue when the checkout is refused", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/queue");
  const won = entries(page, "Selamat kamu menempati").last();
  // The seconds are left open because the timer keeps running.
  await expect(won.getByRole("timer")).toHaveText(/^02h59m\d\ds$/);
  const refusal = { status: 422, body: { success: false, message: "Belum giliran kamu untuk membayar." } };
  await market.rule({ method: "GET", path: "/order/snatch/checkout_topup/*", ...refusal });
  // Listening starts before the click, since the refusal may renew the queue at once. The `await`
  // at the end fails the test if no such response comes.
  const queue = page.waitForResponse(/\/auction\/queue/);
  await won.getByRole("button", { name: "Checkout" }).click();
  await expect(page.getByText("Belum giliran kamu untuk membayar.")).toBeVisible();
  await queue;
});

test("opens the tab “Antrian” of the queue for the push message “you have won”", async ({ page, market, signIn }) => {
  await signIn();
  // Starts on the other tab, so that the switch caused by the message can be seen.
  await page.goto("/queue?tab=1");
  const waiting = page.getByRole("tab", { name: "Antrian" });
  await expect(waiting).toHaveAttribute("aria-selected", "false");
  const win = { when: "tap", data: { category: "snatch_winner", product_id: 7 } } as const;
  await market.push(win);
  await expect(waiting).toHaveAttribute("aria-selected", "true");
  await entries(page, "Menunggu 1 Antrian").first().getByRole("button", { name: "Lihat Detail" }).click();
  await expect(page).toHaveURL(/\/product\?/);
  // The same message now arrives on the product page. The queue must open as a new step in the
  // history, so that going back returns to the product.
  await market.push(win);
  await expect(page).toHaveURL(/\/queue/);
  await page.goBack();
  await expect(page).toHaveURL(/\/product\?/);
});

test("shows the member's turn when the previous winner has missed the payment", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/queue");
  const waiting = entries(page, "Menunggu 1 Antrian").first();
  // The name is noted now, because the entry loses the text "Menunggu 1 Antrian" when the turn
  // changes, and `waiting` would no longer find it.
  const name = await waiting.getByRole("heading").innerText();
  await waiting.getByRole("button", { name: "Lihat Detail" }).click();
  await expect(page).toHaveURL(/product_id=\d+/);
  // The test takes the product's id from the address of its page, as the server needs it to move
  // the bidding on.
  const productId = Number(new URL(page.url()).searchParams.get("product_id"));
  await page.goBack();
  await market.bids(productId, "next");
  await expect(entries(page, name).getByText(/kini giliran kamu/)).toBeVisible();
});

test("shows the first buyer the full refund when a winner has paid", async ({ page, market, signIn }) => {
  const { id, price } = findProduct(({ bidding }) => bidding?.buyer.id === 1 && bidding.endsAt > Date.now());
  await signIn();
  await page.goto("/profile/withdraw");
  const balance = page.getByRole("region", { name: "Saldo" });
  await expect(balance).toContainText("Rp2.500.000");
  // The bidding has to end before a winner can pay.
  await market.bids(id, "ended");
  await market.bids(id, "paid");
  await page.reload();
  // The refund is the price the first buyer paid, not the winner's bid: a price of 1,000,000 turns
  // Rp2.500.000 into Rp3.500.000.
  await expect(balance).toContainText(`Rp${(2_500_000 + price).toLocaleString("id-ID")}`);
  await expect(page.getByText("Refund Tikung")).toBeVisible();
});
