/**
 * `npm run android` and `npm run ios` create or update the native project of one system. Capacitor creates the project
 * with the web build and the plugins. Our own files come from tools/native, where `android/` and `ios/` have the same
 * folders as the projects. Change them there: the projects themselves are never committed.
 */
import { copyFileSync, cpSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fail, install, run, tryTo } from "./install.mjs";

const system = process.argv[2];
if (system !== "android" && system !== "ios") throw new Error("Say which one: android or ios.");
process.chdir(join(import.meta.dirname, ".."));

// This script always runs in this version of Node.js. If another version is installed, npm downloads this one.
const nodeVersion = "22.24.0";
if (process.versions.node !== nodeVersion) {
  const args = ["exec", "--yes", `--package=node@${nodeVersion}`, "--", "node", "tools/phones.mjs", system];
  // the second run has already explained a failure
  process.exit(tryTo("npm", args) ? 0 : 1);
}

install();
const { loadEnv } = await import("vite");
const { default: config } = await import("../capacitor.config.ts");
const { version } = JSON.parse(readFileSync("package.json", "utf8"));
const settings = loadEnv("production", ".");

// The marketplace locks out builds below a certain number. A build without a number would count as the lowest.
const buildNumber = settings.VITE_BUILD_NUMBER;
if (!/^[1-9]\d*$/.test(buildNumber)) fail("Set VITE_BUILD_NUMBER, as .env.example explains.");

for (const patch of readdirSync("patches")) applyPatch(`patches/${patch}`);
if (!existsSync("dist/index.html")) run("node", ["node_modules/vite/bin/vite.js", "build"]);
run("node", ["node_modules/@capacitor/cli/bin/capacitor", existsSync(system) ? "sync" : "add", system]);
if (system === "android") finishAndroid();
else finishIos();

function finishAndroid() {
  const resources = "android/app/src/main/res";
  for (const folder of readdirSync(resources)) {
    if (/^(drawable|mipmap|values)/.test(folder)) rmSync(join(resources, folder), { recursive: true });
  }
  cpSync("tools/native/android", "android", { recursive: true });
  copyIcon(`${resources}/drawable-nodpi`);
  edit("android/app/src/main/AndroidManifest.xml", (manifest) =>
    insertLinks(manifest, (host) => `<data android:scheme="https" android:host="${host}" />`),
  );
  const code = "android/app/src/main/java";
  const activity = readdirSync(code, { recursive: true }).find((file) => file.endsWith("MainActivity.java"));
  edit(join(code, activity), (java) => /^package .*\n/m.exec(java)[0] + readFileSync("tools/native/MainActivity.java"));
  edit("android/app/build.gradle", (build) =>
    changeAll(build, [
      [/applicationId ".*"/g, `applicationId "${config.appId}"`],
      [/versionCode .*/g, `versionCode ${buildNumber}`],
      [/versionName ".*"/g, `versionName "${version}"`],
    ]),
  );
}

function finishIos() {
  const pictures = "ios/App/App/Assets.xcassets";
  rmSync(pictures, { recursive: true, force: true });
  cpSync("tools/native/ios", "ios", { recursive: true });
  copyIcon(`${pictures}/AppIcon.appiconset`);
  copyIcon(`${pictures}/Splash.imageset`);
  edit("ios/App/App/SceneDelegate.swift", (scene) =>
    changeAll(scene, [[/= \w+ViewController\(\)/g, "= PageViewController()"]]),
  );
  edit("ios/App/App/App.entitlements", (rights) => insertLinks(rights, (host) => `<string>applinks:${host}</string>`));
  edit("ios/App/App/Info.plist", (info) =>
    googleScheme()
      ? info.replace("{{google}}", googleScheme())
      : info.replace(/\t<key>CFBundleURLTypes<\/key>\n\t<array>[\s\S]*?\n\t<\/array>\n/, ""),
  );
  edit("ios/App/App.xcodeproj/project.pbxproj", (project) =>
    changeAll(withOwnFiles(project), [
      [/PRODUCT_BUNDLE_IDENTIFIER = .*;/g, `PRODUCT_BUNDLE_IDENTIFIER = ${config.appId};`],
      [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber};`],
      [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
      // The web views of older iOS versions lack features that the app's code and styles need.
      [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, "IPHONEOS_DEPLOYMENT_TARGET = 16.4;"],
      [
        /(?:CODE_SIGN_ENTITLEMENTS = .*;\s*)?INFOPLIST_FILE/g,
        "CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\tINFOPLIST_FILE",
      ],
    ]),
  );
}

/**
 * Returns the URL scheme with which Google's sign-in page returns to the app: the parts of the client id in reverse
 * order.
 */
function googleScheme() {
  const { VITE_GOOGLE_IOS_CLIENT_ID = "" } = settings;
  return VITE_GOOGLE_IOS_CLIENT_ID.split(".").reverse().join(".");
}

/**
 * Adds our own files to the Xcode project. Xcode includes a file only if the project lists it in four places. Our files
 * are added after config.xml in each of them.
 */
function withOwnFiles(project) {
  const own = Object.entries({ "GoogleService-Info.plist": "2FAD977", "PrivacyInfo.xcprivacy": "2FAD978" });
  const without = project.replaceAll(/^.*(GoogleService-Info|PrivacyInfo).*\n/gm, "");
  const listed = own.filter(([file]) => existsSync(`ios/App/App/${file}`));
  const linesFor = (line) => listed.map(([file, id]) => line.replaceAll("config.xml", file).replaceAll("2FAD976", id));
  return changeAll(without, [[/^.*config\.xml.*\n/gm, (line) => line + linesFor(line).join("")]]);
}

/** Replaces `{{links}}` with one line for each host whose links open the app. */
function insertLinks(text, lineOf) {
  const hosts = [settings.VITE_WEB_URL, settings.VITE_DEVELOPMENT_URL]
    .filter((url) => URL.canParse(url))
    .map((url) => new URL(url).hostname);
  return text.replace(/([ \t]*)\{\{links\}\}\n/, (_, indent) =>
    hosts.map((host) => `${indent}${lineOf(host)}\n`).join(""),
  );
}

/**
 * Copies the icon, which serves as launcher icon and on the launch screen. The icon and the launch screen have the same
 * background colour.
 */
function copyIcon(folder) {
  mkdirSync(folder, { recursive: true });
  copyFileSync("asset/icon/icon.png", join(folder, "icon.png"));
}

/** Changes the native code of a plugin, unless an earlier run has already done so. */
function applyPatch(patch) {
  // if this folder lay inside another repository, Git would skip the patch without an error
  const env = { GIT_CEILING_DIRECTORIES: dirname(process.cwd()) };
  const isApplied = tryTo("git", ["apply", "--reverse", "--check", patch], { env, stdio: "ignore" });
  if (isApplied || tryTo("git", ["apply", patch], { env })) return;
  const advice = 'Run "npm ci", and try again. If that doesn\'t help, ARCHITECTURE.md says how to renew the patch.';
  fail(`${patch} doesn't fit the installed plugin. ${advice}`);
}

/**
 * Replaces each line. Throws an error if a line is missing: a newer version of Capacitor may have changed it, and our
 * change has to be checked.
 */
function changeAll(text, changes) {
  return changes.reduce((changed, [line, change]) => {
    if (changed.split(line).length === 1)
      throw new Error(`"${line}" is gone. If a new ${system}/ doesn't have it either, look at its change again.`);
    return changed.replaceAll(line, change);
  }, text);
}

function edit(file, change) {
  const text = readFileSync(file, "utf8");
  const changed = change(text);
  if (changed !== text) writeFileSync(file, changed);
}
