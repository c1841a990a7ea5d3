import { needChromium } from "./chromium.mjs";
import { install, run } from "./install.mjs";

install();
const chromium = needChromium();
run("npx", ["tsc", "--noEmit"]);
run("npx", ["biome", "ci"]);
run("npx", ["vitest", "run"]);
run("npx", ["vite", "build", "--mode", "sandbox", "--logLevel", "warn"]);
// a journey may fail because the machine is busy, but a journey that fails three times is broken
const journeys = ["playwright", "test", "--forbid-only", "--retries=2", ...process.argv.slice(2)];
run("npx", journeys, { env: { CHROMIUM_PATH: chromium } });
