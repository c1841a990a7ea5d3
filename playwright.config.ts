/*
 * Runs the browser tests in `tests` on an emulated touch phone set to Indonesian and Jakarta time,
 * with the Chromium whose path `findChromium` returns when the configuration loads.
 */
import { defineConfig } from "@playwright/test";
import { findChromium } from "./tools/chromium.mjs";

export default defineConfig({
  testDir: "tests",
  fullyParallel: true,
  timeout: 60_000,
  expect: { timeout: 7_000 },
  reporter: "list",
  use: {
    viewport: { width: 360, height: 720 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: "id-ID",
    timezoneId: "Asia/Jakarta",
    // with animations, as on phones
    contextOptions: { reducedMotion: "no-preference" },
    screenshot: "only-on-failure",
    launchOptions: { executablePath: findChromium() },
  },
});
