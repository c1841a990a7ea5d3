/**
 * `npm run android` and `npm run ios` create or update the native project of one system. Capacitor creates the project
 * with the web build and the plugins. Our own files come from tools/native, where `android/` and `ios/` have the same
 * folders as the projects. Change them there: the projects themselves are never committed.
 */
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { copyFileSync, cpSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { loadEnv } from "vite";

const system = process.argv[2];
if (system !== "android" && system !== "ios") throw new Error("Say which one: android or ios.");
process.chdir(join(import.meta.dirname, ".."));

// This script always runs in this version of Node.js. If another version is installed, npm downloads this one.
const nodeVersion = "22.24.0";
if (process.versions.node !== nodeVersion) {
  run("npm", "exec", "--yes", `--package=node@${nodeVersion}`, "--", "node", "tools/phones.mjs", system);
  process.exit();
}

const { default: config } = await import("../capacitor.config.ts");
const { version } = JSON.parse(readFileSync("package.json", "utf8"));
const settings = loadEnv("production", ".");

// The marketplace locks out builds below a certain number. A build without a number would count as the lowest.
const buildNumber = settings.VITE_BUILD_NUMBER;
if (!/^[1-9]\d*$/.test(buildNumber)) {
  console.error("Set VITE_BUILD_NUMBER, as .env.example explains.");
  process.exit(1);
}

if (!existsSync("dist/index.html")) run("node", "node_modules/vite/bin/vite.js", "build");
run("node", "node_modules/@capacitor/cli/bin/capacitor", existsSync(system) ? "sync" : "add", system);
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
  changeNotificationPlugin();
  const geocoder = "android/src/main/java/ee/forgr/capacitor_nativegeocoder/NativeGeocoderPlugin.java";
  changePlugin(`@capgo/nativegeocoder/${geocoder}`, {
    // All plugins share one thread. On a slow connection, looking up an address would block all requests of the app.
    "implementation.reverseGeocode(latitude, longitude, call)": "new Thread(() -> $&).start()",
  });
  const browser = "android/src/main/java/com/capacitorjs/plugins/browser/Browser.java";
  changePlugin(`@capacitor/browser/${browser}`, {
    // Until the plugin is connected to a browser, Android chooses the app that opens the address. An address on one of
    // our own hosts, such as the page for a new password, would open this app again in an endless loop. Therefore, only
    // browsers may open it.
    "CustomTabsIntent tabsIntent = builder.build();": `$&
        if (tabsIntent.intent.getPackage() == null) {
            Intent anyPage = new Intent(Intent.ACTION_VIEW, Uri.fromParts("http", "", null));
            tabsIntent.intent.setSelector(anyPage.addCategory(Intent.CATEGORY_BROWSABLE));
        }`,
  });
  changeInAppBrowserPlugin("android/src/main/java/ee/forgr/capacitor_inappbrowser/WebViewDialog.java", {
    // A web page may open a link in another app, but not choose a screen inside an app, including ours.
    "intent = Intent.parseUri(url, Intent.URI_INTENT_SCHEME);":
      "$& intent.addCategory(Intent.CATEGORY_BROWSABLE); intent.setComponent(null); intent.setSelector(null);",
    // A link that the system refuses must not crash the app.
    '} catch (ActivityNotFoundException e) {\n                            Log.w("InAppBrowser", "No handler for':
      '} catch (RuntimeException e) {\n                            Log.w("InAppBrowser", "No handler for',
    // A web page gets neither the camera nor the microphone nor the position. For the first two, the plugin refuses a
    // request whose list is empty.
    "final String[] requestedResources = request.getResources();": "final String[] requestedResources = new String[0];",
    "callback.invoke(origin, true, false);": "callback.invoke(origin, false, false);",
    // Only PDFs and images may be downloaded: any other file could be an app to install.
    "private void finalizeDownload(File outputFile, String mimeType, String sourceUrl) {": `$&
        if (mimeType == null || !(mimeType.equals("application/pdf") || mimeType.startsWith("image/"))) {
            outputFile.delete();
            return;
        }`,
  });
}

/**
 * Corrects the plugin for local notifications. It shows pictures only on iOS, and removes a whole group whenever a
 * notification is added to the group.
 */
function changeNotificationPlugin() {
  const code = "android/src/main/kotlin/com/capacitorjs/plugins/localnotifications/LocalNotificationManager.kt";
  changePlugin(`@capacitor/local-notifications/${code}`, {
    "if (localNotification.largeBody != null) {": `val picture = localNotification.attachments?.firstOrNull()?.url
            ?.let { android.graphics.BitmapFactory.decodeFile(android.net.Uri.parse(it).path) }
        if (picture != null) {
            mBuilder.setLargeIcon(picture).setStyle(NotificationCompat.BigPictureStyle().bigPicture(picture))
        } else $&`,
    "mBuilder.setLargeIcon(localNotification.resolveLargeIcon(context))":
      "localNotification.resolveLargeIcon(context)?.let { mBuilder.setLargeIcon(it) }",
    // Android removes all notifications of a group together with the group's summary. The summary can be updated
    // without removing it first.
    "            dismissVisibleNotification(id)":
      "            if (!localNotification.groupSummary) dismissVisibleNotification(id)",
  });
}

/**
 * Changes the code of a plugin once. `$&` stands for the original line. A note at the end of the file tells later runs
 * that the file was changed. The code alone can't tell them, because the changed code may still contain the original
 * lines.
 */
function changePlugin(file, changes) {
  const note = "\n// Changed for this app: ";
  const id = createHash("sha256").update(JSON.stringify(changes)).digest("hex");
  edit(`node_modules/${file}`, (code) => {
    if (code.endsWith(note + id)) return code;
    if (code.includes(note)) throw new Error(`${file} was changed in another way. Run "npm ci" first.`);
    return changeAll(code, Object.entries(changes)) + note + id;
  });
}

/**
 * Replaces each line. Throws an error if a line is missing: a newer version may have changed it, and our change has to
 * be checked.
 */
function changeAll(text, changes) {
  return changes.reduce((changed, [line, change]) => {
    if (changed.split(line).length === 1)
      throw new Error(`"${line}" is gone. If "npm ci" doesn't bring it back, look at its change again.`);
    return changed.replaceAll(line, change);
  }, text);
}

/**
 * Changes the plugin that shows web pages above the app. Unlike browsers, the plugin lets web pages use some of the
 * phone's services and open screens in other apps.
 */
function changeInAppBrowserPlugin(file, changes) {
  changePlugin(`@capgo/capacitor-inappbrowser/${file}`, changes);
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
  changeInAppBrowserPlugin("ios/Sources/InAppBrowserPlugin/WKWebViewController.swift", {
    // A web page gets neither the position nor the camera nor the microphone.
    "decisionHandler(.grant)": "decisionHandler(.deny)",
    // A link to this app does nothing.
    "private func tryOpenCustomScheme(_ url: URL) -> Bool {": `$&
        let types = Bundle.main.infoDictionary?["CFBundleURLTypes"] as? [[String: Any]] ?? []
        let own = types.flatMap { $0["CFBundleURLSchemes"] as? [String] ?? [] } + ["capacitor"]
        if own.contains(where: { $0.caseInsensitiveCompare(url.scheme ?? "") == .orderedSame }) { return true }`,
    // Only PDFs and images may be downloaded. The type and the extension are both checked, because the web page names
    // the type, but the system opens the file by its extension.
    "private func previewDownloadedFile(_ fileURL: URL, mimeType: String?, sourceURL: String?) {": `$&
        let type = normalizedMimeType(mimeType, fileURL: fileURL) ?? ""
        let ending = fileURL.pathExtension.lowercased()
        guard ["pdf", "jpg", "jpeg", "png", "gif", "webp", "heic"].contains(ending),
              type == "application/pdf" || type.hasPrefix("image/") else {
            try? FileManager.default.removeItem(at: fileURL)
            return
        }`,
  });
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

function edit(file, change) {
  const text = readFileSync(file, "utf8");
  const changed = change(text);
  if (changed !== text) writeFileSync(file, changed);
}

function run(command, ...parts) {
  const { status } = spawnSync(command, parts, { stdio: "inherit", shell: process.platform === "win32" });
  if (status !== 0) process.exit(status ?? 1);
}
