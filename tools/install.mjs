import { spawnSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";

/** Installs the packages, unless the installed ones are as new as the lock file. */
export function install() {
  const [major, minor] = process.versions.node.split(".").map(Number);
  if (major < 20 || (major === 20 && minor < 19))
    fail(`Velunda needs Node.js 20.19 or newer; this is ${process.version}.`);
  const installed = "node_modules/.package-lock.json";
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync("package-lock.json").mtimeMs) return;
  run("npm", ["ci", "--no-audit", "--no-fund"]);
}

/** Runs a program, and exits if it fails. */
export function run(program, args, options) {
  if (!tryTo(program, args, options)) fail(`${program} ${args.join(" ")} failed.`);
}

export function tryTo(program, args, { env, ...options } = {}) {
  const { status } = spawnSync(program, args, {
    stdio: "inherit",
    shell: process.platform === "win32",
    env: { ...process.env, VITE_CONFIG_NATIVE_IGNORE_WARNING: "true", ...env },
    ...options,
  });
  return status === 0;
}

export function fail(message) {
  console.error(message);
  process.exit(1);
}
