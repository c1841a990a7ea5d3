/*
 * Runs `tools/phones.mjs` in a temporary copy of the project and checks the Android and iOS
 * projects that it creates there. The copy is laid out once before all tests, then each of the two
 * groups creates its own native project and reads the resulting files as text. The groups share
 * their state on disk, and the last tests of each group change files in the copy, so the order of
 * the tests matters. The iOS group ends by breaking a patch, after which the script is expected to
 * fail.
 */
import { spawnSync } from "node:child_process";
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  utimesSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { afterAll, beforeAll, describe, expect, test } from "vitest";
import project from "../package.json" with { type: "json" };

// These tests create the native projects for real, in a copy of this project with a tiny page as its web build.
const copy = mkdtempSync(join(tmpdir(), "velunda-"));
const slow = 300_000;

/**
 * A dependency counts as a plugin if its own package.json has a `capacitor` field, so a new plugin
 * joins these checks by itself. The path is relative, so the tests must run from the project's
 * root.
 */
const plugins = Object.keys(project.dependencies).filter((name) => {
  const { capacitor } = JSON.parse(readFileSync(`node_modules/${name}/package.json`, "utf8"));
  return capacitor !== undefined;
});
/**
 * The number of packages expected in Package.swift comes from this list.
 */
const onIos = plugins.filter((name) => name !== "@capacitor-mlkit/barcode-scanning");

beforeAll(() => {
  for (const part of ["package.json", "package-lock.json", "capacitor.config.ts", "asset/icon", "patches", "tools"]) {
    cpSync(part, join(copy, part), { recursive: true });
  }
  // if the lock file were newer than the installed packages, the script would install them again
  utimesSync(join(copy, "package-lock.json"), 0, 0);
  layOutPackages();
  write("dist/index.html", "<title>Velunda</title>");
});
afterAll(() => rmSync(copy, { recursive: true }));

test("uses the same version of Capacitor's core, its command line, and its Android and iOS parts", () => {
  const { dependencies, devDependencies } = project;
  const parts = ["core", "android", "ios"].map(
    (part) => dependencies[`@capacitor/${part}` as keyof typeof dependencies],
  );
  // A set drops duplicates, so this passes only if all four version strings are identical.
  // "^1.2.0" and "1.2.0" would count as different.
  expect(new Set([...parts, devDependencies["@capacitor/cli"]])).toEqual(new Set([parts[0]]));
});

describe("the Android project", () => {
  const main = "android/app/src/main";
  // The address has the path `/toko`, but the links checked below are expected to name only the
  // host.
  beforeAll(() => make("android", { id: "com.velunda.trial", web: "https://www.velunda.test/toko" }), slow);

  test("contains the app's id and version, its web build and every plugin", () => {
    expect(read("android/app/build.gradle")).toContain('applicationId "com.velunda.trial"');
    expect(read("android/app/build.gradle")).toContain(`versionName "${project.version}"`);
    // The 57 comes from `VITE_BUILD_NUMBER` in `make`. With the `m` flag, `$` demands the end of
    // the line, so 570 wouldn't pass.
    expect(read("android/app/build.gradle")).toMatch(/versionCode 57$/m);
    expect(read(`${main}/res/values/strings.xml`)).toContain('"app_name">Velunda<');
    expect(read(`${main}/assets/public/index.html`)).toContain("Velunda");
    for (const name of plugins) expect(read("android/capacitor.settings.gradle")).toContain(`/${name}/android'`);
  });

  test("is fixed to portrait, opens our links, and declares permissions such as those for camera and position", () => {
    const manifest = read(`${main}/AndroidManifest.xml`);
    expect(manifest).toContain('android:screenOrientation="portrait"');
    expect(manifest).toContain('android:autoVerify="true"');
    expect(manifest).toContain('android:scheme="https" android:host="www.velunda.test"');
    expect(manifest).toContain('android:scheme="https" android:host="dev.velunda.test"');
    const permissions = [...manifest.matchAll(/<uses-permission android:name="android\.permission\.(\w+)"/g)];
    expect(permissions.map(([, name]) => name)).toEqual(
      expect.arrayContaining([
        "CAMERA",
        "READ_CONTACTS",
        "WRITE_CONTACTS",
        "ACCESS_FINE_LOCATION",
        "POST_NOTIFICATIONS",
        "USE_BIOMETRIC",
      ]),
    );
  });

  test("contains our own activity, which signing in with Google needs", () => {
    const activity = read(`${main}/java/com/velunda/trial/MainActivity.java`);
    // Without the `m` flag, `^` matches only the start of the file, so the package must come
    // first. The `s` flag lets `.*` run across lines to the method's name.
    expect(activity).toMatch(/^package com\.velunda\.trial;\n.*handleGoogleLoginIntent/s);
  });

  test("keeps web pages from opening a chosen screen of an app, and from using camera, microphone and position", () => {
    const plugin = "node_modules/@capgo/capacitor-inappbrowser/android/src/main/java";
    // This reads the plugin in the copy, which the script has changed, and not the installed one.
    const code = read(`${plugin}/ee/forgr/capacitor_inappbrowser/WebViewDialog.java`);
    // Exactly one call may exist, because the next check is satisfied by a single call and
    // wouldn't notice a second one without the resets.
    expect(code.match(/Intent\.parseUri\(/g)).toHaveLength(1);
    expect(code).toMatch(/Intent\.parseUri\(.*intent\.setComponent\(null\); intent\.setSelector\(null\);/);
    expect(code).not.toMatch(/getResources\(\);\s*for \(String r : requestedResources/);
    expect(code).not.toContain("callback.invoke(origin, true");
  });

  test("contains every picture, colour, text and style that it refers to", () => {
    const files = readdirSync(join(copy, main, "res"), { recursive: true, encoding: "utf8" });
    const texts = files.filter((file) => file.endsWith(".xml")).map((file) => read(`${main}/res/${file}`));
    const all = [read(`${main}/AndroidManifest.xml`), ...texts].join("\n");
    const names = [...all.matchAll(/[">]@(\w+)\/([\w.]+)["<]/g)];
    const missing = names.filter(
      ([, kind, name]) =>
        !files.some((file) => new RegExp(`^${kind}[^/]*/${name}\\.`).test(file)) &&
        !all.includes(`<${kind} name="${name}"`),
    );
    // If the pattern found nothing, the list of missing names would be empty too, and the test
    // would pass without checking anything.
    expect(names).not.toEqual([]);
    expect(missing.map(([name]) => name)).toEqual([]);
  });

  test("can't be updated if a line that has to be changed is missing", { timeout: slow }, () => {
    write("android/app/build.gradle", read("android/app/build.gradle").replace("versionCode", "releaseCode"));
    expect(() => make("android", { id: "com.velunda.trial", web: "https://www.velunda.test" })).toThrow("versionCode");
  });
});

describe("the iOS project", () => {
  const xcode = "ios/App/App.xcodeproj/project.pbxproj";
  beforeAll(() => make("ios", { id: "com.velunda.trial", web: "https://www.velunda.test/toko" }), slow);

  test("contains the app's id and build number, its web build, and its plugins except two that need Firebase", () => {
    expect(read(xcode).match(/PRODUCT_BUNDLE_IDENTIFIER = com\.velunda\.trial;/g)).toHaveLength(2);
    expect(read(xcode).match(/CURRENT_PROJECT_VERSION = 57;/g)).toHaveLength(2);
    expect(read(xcode)).not.toMatch(/IPHONEOS_DEPLOYMENT_TARGET = (?!16\.4;)/);
    expect(read("ios/App/App/public/index.html")).toContain("Velunda");
    const packages = read("ios/App/CapApp-SPM/Package.swift");
    // The two Firebase plugins are left out as long as there is no GoogleService-Info.plist. The
    // test of the second run adds that file and expects the full number.
    expect(packages.match(/\.package\(name/g)).toHaveLength(onIos.length - 2);
    expect(packages).not.toMatch(/CapacitorFirebase(App|RemoteConfig)"/);
  });

  test("is fixed to portrait, opens our links, and explains in Indonesian why it needs the camera, for example", () => {
    const info = read("ios/App/App/Info.plist");
    expect(info).toMatch(/<key>CFBundleDisplayName<\/key>\s*<string>Velunda</);
    // Finds the orientations in the whole file, so a second list, such as one for iPads, would
    // fail here too.
    expect(info.match(/UIInterfaceOrientation\w+(?=<\/string>)/g)).toEqual(["UIInterfaceOrientationPortrait"]);
    for (const use of ["Camera", "PhotoLibrary", "Microphone", "Contacts", "LocationWhenInUse", "FaceID"]) {
      expect(info).toMatch(new RegExp(`<key>NS${use}UsageDescription</key>\\s*<string>Velunda (memakai|membuka) `));
    }
    // This is the client ID from `make` with its parts reversed:
    // "123-abc.apps.googleusercontent.com" becomes "com.googleusercontent.apps.123-abc".
    expect(info).toContain("<string>com.googleusercontent.apps.123-abc</string>");
    const rights = read("ios/App/App/App.entitlements");
    expect(rights).toContain("<string>applinks:www.velunda.test</string>");
    expect(rights).toContain("<string>applinks:dev.velunda.test</string>");
  });

  test("keeps web pages from using camera, microphone and position", () => {
    const plugin = "node_modules/@capgo/capacitor-inappbrowser/ios/Sources/InAppBrowserPlugin";
    const code = read(`${plugin}/WKWebViewController.swift`);
    expect(code.match(/decisionHandler\(\.deny\)/g)).toHaveLength(2);
    expect(code).not.toContain("decisionHandler(.grant)");
  });

  test("contains our icon for the home screen and the launch screen", () => {
    for (const set of ["AppIcon.appiconset", "Splash.imageset"]) {
      const folder = join(copy, "ios/App/App/Assets.xcassets", set);
      const { images } = JSON.parse(readFileSync(join(folder, "Contents.json"), "utf8"));
      expect(readFileSync(join(folder, images[0].filename))).toEqual(readFileSync("asset/icon/icon.png"));
    }
  });

  test("is updated by a second run, which keeps the development team that was set in Xcode", { timeout: slow }, () => {
    // Imitates choosing a team in Xcode by adding a line before each signing style.
    write(xcode, read(xcode).replaceAll("CODE_SIGN_STYLE", "DEVELOPMENT_TEAM = VELUNDA123;\nCODE_SIGN_STYLE"));
    write("tools/native/ios/App/App/GoogleService-Info.plist", "<plist/>");
    // The id and the address differ from those of the first run, so old values that stay behind
    // are noticed.
    make("ios", { id: "com.velunda.app", web: "https://toko.velunda.test" });

    const after = read(xcode);
    expect(after).toContain("DEVELOPMENT_TEAM = VELUNDA123;");
    expect(after.match(/PRODUCT_BUNDLE_IDENTIFIER = com\.velunda\.app;/g)).toHaveLength(2);
    expect(after.match(/CODE_SIGN_ENTITLEMENTS/g)).toHaveLength(2);
    for (const file of ["GoogleService-Info.plist", "PrivacyInfo.xcprivacy"]) {
      // Splitting gives one piece more than there are matches, so three pieces mean two mentions.
      // A second run that added the file again would give more.
      expect(after.split(`${file} in Resources`), file).toHaveLength(3);
    }
    expect(read("ios/App/CapApp-SPM/Package.swift").match(/\.package\(name/g)).toHaveLength(onIos.length);
    expect(read("ios/App/App/App.entitlements")).toContain("applinks:toko.velunda.test");
    expect(read("ios/App/App/App.entitlements")).not.toContain("applinks:www.velunda.test");
  });

  test("can't be updated if a plugin no longer fits its patch", { timeout: slow }, () => {
    const patch = `patches/${readdirSync("patches")[0]}`;
    // Lines that start with a space are the patch's context. Once changed, they no longer match
    // the plugin's code, and the error must name the patch.
    write(patch, read(patch).replaceAll("\n ", "\n changed "));
    expect(() => make("ios", { id: "com.velunda.app", web: "https://toko.velunda.test" })).toThrow(patch);
  });
});

/**
 * Links all packages except the plugins. The plugins are copied, because the script changes their code, and the
 * installed ones must stay unchanged.
 */
function layOutPackages() {
  const packages = readdirSync("node_modules").flatMap((name) =>
    name.startsWith("@") ? readdirSync(`node_modules/${name}`).map((part) => `${name}/${part}`) : name,
  );
  for (const name of packages) {
    const [installed, own] = [resolve("node_modules", name), join(copy, "node_modules", name)];
    mkdirSync(dirname(own), { recursive: true });
    if (plugins.includes(name)) cpSync(installed, own, { recursive: true, dereference: true });
    else symlinkSync(installed, own);
  }
}

/**
 * Runs the script in the copy and waits for it. If it fails, the error contains everything it
 * printed, which lets tests look for a word such as "versionCode" in it.
 */
function make(system: "android" | "ios", { id, web }: { id: string; web: string }) {
  const settings = {
    VITE_STORE_ID: id,
    VITE_BUILD_NUMBER: "57",
    VITE_WEB_URL: web,
    VITE_DEVELOPMENT_URL: "https://dev.velunda.test",
    VITE_GOOGLE_IOS_CLIENT_ID: "123-abc.apps.googleusercontent.com",
  };
  // The settings come last, so they override variables of the same name from the machine.
  const env = { ...process.env, ...settings };
  const { status, output } = spawnSync("node", ["tools/phones.mjs", system], { cwd: copy, env, encoding: "utf8" });
  if (status !== 0) throw new Error(output.join(""));
}

function read(file: string) {
  return readFileSync(join(copy, file), "utf8");
}

/**
 * Creates missing folders first, since `dist`, for example, isn't among the copied parts.
 */
function write(file: string, text: string) {
  mkdirSync(join(copy, file, ".."), { recursive: true });
  writeFileSync(join(copy, file), text);
}
