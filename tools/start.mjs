/*
 * Calls `install`, then runs Vite in sandbox mode with extra arguments.
 */
import { install, run } from "./install.mjs";

install();
run("npx", ["vite", "--mode", "sandbox", ...(process.env.CI ? [] : ["--open"]), ...process.argv.slice(2)]);
