import type { Page } from "./journey";

/** What the marketplace says, once, to a member whose session has ended. */
export const sessionEnded = { times: 1, status: 401, body: { success: false, message: "(ETA-401)" } };

/** A guest, or who has to sign in again, does so on the page that asks him to. */
export async function signInAs(page: Page, email = "pembeli@velunda.test", password = "Velunda123") {
  await page.getByRole("textbox", { name: "Email", exact: true }).fill(email);
  await page.getByRole("textbox", { name: "Password", exact: true }).fill(password);
  await page.getByRole("button", { name: "Sign In", exact: true }).click();
}
