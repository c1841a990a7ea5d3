import { needChromium } from "./chromium.mjs";
import { install, run } from "./install.mjs";

install();
const chromium = needChromium();
run("npx", ["tsc", "--noEmit"]);
run("npx", ["biome", "ci"]);
run("npx", ["vitest", "run"]);
run("npx", ["vite", "build", "--mode", "sandbox", "--logLevel", "warn"]);
run("npx", ["playwright", "test", ...process.argv.slice(2)], { env: { CHROMIUM_PATH: chromium } });
