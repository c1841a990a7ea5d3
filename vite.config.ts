import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { sandboxServer } from "./sandbox/vite-plugin.ts";
import { icons } from "./tools/vite-icons.ts";

/**
 * The main screen is built into one file, together with the components that it shares with other screens. Otherwise, it
 * would consist of many small files. The code that the app starts with stays separate.
 */
const groups = [
  { name: "start", tags: ["$initial" as const], priority: 1 },
  { name: "home", test: /navigation\.view\.tsx$/ },
];

/**
 * Only the pages that users open first preload the scripts that their code imports. For all other pages, the lists of
 * these scripts would enlarge the code of the first screen, and `fetchPagesAhead` loads the pages ahead of time.
 */
const beginnings = /\/(home|auth\.view|product\.view)-/;
const modulePreload = {
  polyfill: false,
  resolveDependencies: (file: string, needed: string[]) =>
    beginnings.test(file) ? needed : needed.filter((one) => one.endsWith(".css")),
};

export default defineConfig(({ mode }) => ({
  plugins: [react(), tailwindcss(), icons(), mode === "sandbox" && sandboxServer()],
  resolve: { alias: { "@": fileURLToPath(new URL("app", import.meta.url)) } },
  build: {
    outDir: mode === "sandbox" ? "dist-sandbox" : "dist",
    target: "es2022",
    modulePreload,
    rolldownOptions: { output: { codeSplitting: { groups } } },
  },
  server: { port: 5173 },
  preview: { port: 4173 },
  test: {
    include: ["{app,sandbox,tools}/**/*.test.{ts,tsx}"],
    env: {
      // far from Jakarta, so that tests fail where the code uses the phone's time zone in place of Jakarta's
      TZ: "America/New_York",
      // a marketplace that doesn't exist: tests replace its responses
      VITE_API_URL: "https://api.test/v1",
      VITE_API_KEY: "kunci",
    },
    // newer versions of Node.js warn in each test file that they have no `localStorage`
    execArgv: ["--disable-warning=ExperimentalWarning"],
    // many tests cause failures on purpose, and the app logs them: only a failed test shows its log
    silent: "passed-only",
    // most tests take milliseconds, but not on a busy machine
    testTimeout: 30_000,
  },
}));
