import { findProduct } from "./goods";
import { expect, type Page, test } from "./journey";

const entries = (page: Page, text: string | RegExp) => page.getByRole("article").filter({ hasText: text });
const amountIn = async (text: Promise<string>) => /Rp[\d.]+/.exec(await text)?.[0] ?? "none";

test("a winner pays what he has bid, however often he taps", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/queue");
  const won = entries(page, "Selamat kamu menempati").first();
  const bid = await amountIn(won.innerText());
  await won.getByRole("button", { name: "Checkout" }).dblclick();
  await expect(page.getByRole("heading", { name: "Beli Sekarang" })).toHaveCount(1);
  await expect(page.getByText(bid).last()).toBeVisible();
});

test("who bought first and bids most owes the difference alone", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/queue");
  const won = entries(page, "Selamat kamu menempati").last();
  const bid = await amountIn(won.innerText());
  await won.getByRole("button", { name: "Checkout" }).click();
  await expect(page.getByText("Harga Tikung")).toBeVisible();
  await expect(page.getByText(bid).last()).toBeHidden();
});

test("the queue moves on when a winner lets his turn pass, and the open page hears of it", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await page.goto("/queue");
  const waiting = entries(page, "Menunggu 1 Antrian").first();
  const name = await waiting.getByRole("heading").innerText();
  await waiting.getByRole("button", { name: "Lihat Detail" }).click();
  await expect(page).toHaveURL(/product_id=\d+/);
  const productId = Number(new URL(page.url()).searchParams.get("product_id"));
  await page.goBack();
  await market.bids(productId, "next");
  await expect(entries(page, name).getByText(/kini giliran kamu/)).toBeVisible();
});

test("who bought first gets all his money back once a winner has paid", async ({ page, market, signIn }) => {
  const { id, price } = findProduct(({ bidding }) => bidding?.buyer.id === 1 && bidding.endsAt > Date.now());
  await signIn();
  await page.goto("/profile/withdraw");
  const balance = page.getByRole("region", { name: "Saldo" });
  await expect(balance).toContainText("Rp2.500.000");
  await market.bids(id, "ended");
  await market.bids(id, "paid");
  await page.reload();
  await expect(balance).toContainText(`Rp${(2_500_000 + price).toLocaleString("id-ID")}`);
  await expect(page.getByText("Refund Tikung")).toBeVisible();
});
