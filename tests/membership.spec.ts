/*
 * Checks the membership page and the leaderboard of the demo buyer, whose points begin at 3.200 in
 * the sandbox. The points change when an order is finished in the sandbox and a push message then
 * tells the app about it.
 */
import { expect, test } from "./journey";
import { findOrder } from "./sandboxData";

test("shows a member's tier and the history of the points", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/membership");
  const tier = (name: string) => page.getByRole("article").filter({ hasText: `${name} Membership` });
  await expect(tier("Gold")).toContainText("3.200 pts");
  await expect(tier("Silver")).not.toContainText("Locked!");
  await expect(tier("Diamond")).toContainText("Locked!");
  await expect(page.getByRole("heading", { name: "Benefit Gold Membership" })).toBeVisible();
  await expect(page.getByText("Segera hadir")).toBeVisible();

  // Only the first request for the history fails, so "Coba Lagi" gets the real list.
  await market.rule({ method: "GET", path: "/profile/membership/history", times: 1, status: 500, body: {} });
  await page.getByRole("button", { name: "My Points" }).click();
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(page.getByText("-5 pts")).toBeVisible();
});

test("adds the points of a finished order to the history and the total at once", async ({ page, market, signIn }) => {
  const bought = findOrder(({ order, state }) => order.buyer.id === 1 && state === "arrived");
  await signIn();
  await page.goto("/profile/membership");
  const sum = page.getByRole("button", { name: "My Points" });
  await expect(sum).toContainText("3.200 pts");
  // Changing the order and telling the app are separate steps. The order has to be finished first,
  // or the app could load the old points again.
  const tell = () => market.push({ when: "foreground", data: { category: "status_transaction" } });
  await market.order(bought.part.id, "finished");
  await tell();
  await expect(sum).not.toContainText("3.200 pts");

  // The first order is finished by now, so this one has to be in another state to be a different
  // order. It is finished while the history is open, which checks the list and not just the total.
  const next = findOrder(({ order, state }) => order.buyer.id === 1 && state === "sending");
  await sum.click();
  await expect(page.getByText(titleOf(bought))).toBeVisible();
  await market.order(next.part.id, "finished");
  await tell();
  await expect(page.getByText(titleOf(next))).toBeVisible();
});
/**
 * Defined below its use, which works because the journeys run only after the whole module has been
 * loaded.
 */
const titleOf = ({ part }: ReturnType<typeof findOrder>) => part.items[0]?.product.title ?? "";

test("scrolls the leaderboard to the member's own row", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/");
  await page.getByRole("button", { name: "Leaderboard" }).click();
  await expect(page.getByText("1ST")).toBeVisible();
  const own = page.getByRole("listitem").filter({ hasText: "Sekar Pembeli" });
  // The test itself doesn't scroll, so the app must have brought the row into view.
  await expect(own).toBeInViewport();
  await expect(page.getByRole("region", { name: "Peringkat Kamu" })).toContainText("Sekar Pembeli");
});
