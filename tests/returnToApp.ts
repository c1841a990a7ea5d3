import type { Page } from "./journey";

/** Tells the app that the user has returned to it from another app. */
export const returnToApp = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event("visibilitychange")));
