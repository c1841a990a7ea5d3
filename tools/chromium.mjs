/*
 * Finds a Chromium-based browser for the journeys and the measurements. Candidates are tried in a
 * fixed order: CHROMIUM_PATH, the folders of PATH, then the system's usual places. needChromium()
 * searches again after installing, since the package decides where the program ends up.
 */
import { spawnSync } from "node:child_process";
import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";
import { fail, run, tryTo } from "./install.mjs";

const names = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome", "microsoft-edge"];
const places = {
  darwin: [
    "/Applications/Google Chrome.app/Contents/MacOS/Google Chrome",
    "/Applications/Chromium.app/Contents/MacOS/Chromium",
    "/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge",
  ],
  win32: ["PROGRAMFILES", "PROGRAMFILES(X86)", "LOCALAPPDATA"].flatMap((folder) => [
    join(process.env[folder] ?? "", "Google/Chrome/Application/chrome.exe"),
    join(process.env[folder] ?? "", "Microsoft/Edge/Application/msedge.exe"),
  ]),
};

/**
 * Returns the path of the browser in CHROMIUM_PATH, or otherwise of an installed Chromium, Chrome or Edge. Undefined if
 * there is none.
 */
export function findChromium() {
  const onPath = (process.env.PATH ?? "").split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)));
  // An unset CHROMIUM_PATH is undefined here. accessSync throws for it, which isProgram() turns
  // into false, so the search goes on.
  return [process.env.CHROMIUM_PATH, ...onPath, ...(places[process.platform] ?? [])].find(isProgram);
}

/** Returns the path of Chromium. If none is found, installs it with apt where possible. */
export function needChromium() {
  const found = findChromium();
  if (found) return found;
  const hasApt = spawnSync("apt-get", ["--version"]).status === 0;
  if (!hasApt) fail("The journeys need a Chromium: install one, or name it in CHROMIUM_PATH.");
  // Root needs no sudo. For others the command starts with sudo instead of apt-get, so it's split
  // into program and arguments below.
  const admin = process.getuid?.() === 0 ? [] : ["sudo"];
  const apt = (...args) => [...admin, "apt-get", ...args];
  const [update, ...updateArgs] = apt("update", "-qq");
  // A failed update doesn't stop the script, as the install may still work with older package
  // lists.
  tryTo(update, updateArgs);
  const [program, ...args] = apt("install", "-y", "-qq", "chromium");
  run(program, args, { env: { DEBIAN_FRONTEND: "noninteractive" }, stdio: ["ignore", "ignore", "inherit"] });
  return findChromium() ?? fail("Chromium was installed but can't be found.");
}

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
