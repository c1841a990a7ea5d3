import { expect, test } from "./journey";

test("a member sees where he stands, and how he has come to his points", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/profile/membership");
  const tier = (name: string) => page.getByRole("article").filter({ hasText: `${name} Membership` });
  await expect(tier("Gold")).toContainText("3.200 pts");
  await expect(tier("Silver")).not.toContainText("Locked!");
  await expect(tier("Diamond")).toContainText("Locked!");
  await expect(page.getByRole("heading", { name: "Benefit Gold Membership" })).toBeVisible();
  await expect(page.getByText("Segera hadir")).toBeVisible();

  await market.rule({ method: "GET", path: "/profile/membership/history", times: 1, status: 500, body: {} });
  await page.getByRole("button", { name: "My Points" }).click();
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(page.getByText("-5 pts")).toBeVisible();
});

test("the leaderboard ranks everybody and leads a member to his own row", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/");
  await page.getByRole("button", { name: "Leaderboard" }).click();
  await expect(page.getByText("1ST")).toBeVisible();
  const own = page.getByRole("listitem").filter({ hasText: "Sekar Pembeli" });
  await expect(own).toBeInViewport();
  await expect(page.getByRole("region", { name: "Peringkat Kamu" })).toContainText("Sekar Pembeli");
});
