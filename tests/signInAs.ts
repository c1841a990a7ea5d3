import type { Page } from "./journey";

/** Completes a rule for the sandbox: the next matching request gets the response for an expired session. */
export const sessionEnded = { times: 1, status: 401, body: { success: false, message: "(ETA-401)" } };

/** Fills in the open sign-in page, and taps "Sign In". */
export async function signInAs(page: Page, email = "pembeli@velunda.test", password = "Velunda123") {
  await page.getByRole("textbox", { name: "Email", exact: true }).fill(email);
  await page.getByRole("textbox", { name: "Password", exact: true }).fill(password);
  await page.getByRole("button", { name: "Sign In", exact: true }).click();
}
