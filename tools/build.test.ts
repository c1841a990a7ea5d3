/*
 * Builds the app into a temporary folder and searches its joined JavaScript for strings that mark
 * code for testing only. The folder is deleted afterwards.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "vite";
import { afterAll, expect, test } from "vitest";

const outDir = mkdtempSync(join(tmpdir(), "velunda-build-"));
afterAll(() => rmSync(outDir, { recursive: true }));

test("leaves the testers' controls and the kit's page out of a production build", async () => {
  // The folder lies outside the project, where Vite empties it only if emptyOutDir says so.
  await build({ mode: "production", logLevel: "error", build: { outDir, emptyOutDir: true } });
  const files = readdirSync(join(outDir, "assets")).filter((name) => name.endsWith(".js"));
  const code = files.map((name) => readFileSync(join(outDir, "assets", name), "utf8")).join("\n");
  expect(code).toContain("/profile/settings"); // the build contains the app itself
  for (const trace of ["__sandbox", "velunda-sandbox", "data-piece", "kunci-sandbox"])
    expect(code).not.toContain(trace);
}, 300_000);
