import { fileURLToPath } from "node:url";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { sandboxServer } from "./sandbox/vite-plugin.ts";
import { icons } from "./tools/vite-icons.ts";

export default defineConfig(({ mode }) => ({
  plugins: [react(), tailwindcss(), icons(), mode === "sandbox" && sandboxServer()],
  resolve: { alias: { "@": fileURLToPath(new URL("app", import.meta.url)) } },
  build: { outDir: mode === "sandbox" ? "dist-sandbox" : "dist", target: "es2022" },
  server: { port: 5173 },
  preview: { port: 4173 },
  test: {
    include: ["{app,sandbox,tools}/**/*.test.{ts,tsx}"],
    env: { TZ: "Asia/Jakarta" },
  },
}));
