import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { sandboxServer } from "./sandbox/vite-plugin.ts";
import { icons } from "./tools/vite-icons.ts";

/**
 * The main screen comes in one file with the pieces of the kit that other screens share with it, in place of seventy
 * small ones. What the app starts with stays apart.
 */
const groups = [
  { name: "start", tags: ["$initial" as const], priority: 1 },
  { name: "home", test: /navigation\.view\.tsx$/ },
];

/**
 * What a page's code needs is fetched along with it only for those that people begin with. The lists for all others would
 * stand in the code of the first screen, and `fetchPagesAhead` brings them in time.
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
    env: { TZ: "Asia/Jakarta" },
    // milliseconds are enough, except on a machine that has much else to do
    testTimeout: 30_000,
  },
}));
