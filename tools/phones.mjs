/**
 * `npm run android` and `npm run ios` make the native project of one system, or bring it up to date.
 * Capacitor lays out the project with the web build and the plugins; what is ours comes from tools/native, where each
 * file lies as it does in the project. Change it there: the projects themselves are never committed.
 */
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { copyFileSync, cpSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { loadEnv } from "vite";

const system = process.argv[2];
if (system !== "android" && system !== "ios") throw new Error("Say which one: android or ios.");
process.chdir(join(import.meta.dirname, ".."));

// What goes to the stores is packed by one version of Node.js, whatever the machine has. npm lends it.
const nodeVersion = "22.24.0";
if (process.versions.node !== nodeVersion) {
  run("npm", "exec", "--yes", `--package=node@${nodeVersion}`, "--", "node", "tools/phones.mjs", system);
  process.exit();
}

const { default: config } = await import("../capacitor.config.ts");
const { version } = JSON.parse(readFileSync("package.json", "utf8"));
const settings = loadEnv("production", ".");

// The marketplace shuts out builds below a number of its choice. One without a number would be the lowest of all.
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
  mendMessages();
  const geocoder = "android/src/main/java/ee/forgr/capacitor_nativegeocoder/NativeGeocoderPlugin.java";
  changePlugin(`@capgo/nativegeocoder/${geocoder}`, {
    // All plugins share one thread. Looking up an address on a weak line would keep every request on the phone meanwhile.
    "implementation.reverseGeocode(latitude, longitude, call)": "new Thread(() -> $&).start()",
  });
  const browser = "android/src/main/java/com/capacitorjs/plugins/browser/Browser.java";
  changePlugin(`@capacitor/browser/${browser}`, {
    // Until a browser is bound, Android picks who opens the address. One of our own hosts, as for a new password, would come
    // back to this app, again and again: only browsers may answer.
    "CustomTabsIntent tabsIntent = builder.build();": `$&
        if (tabsIntent.intent.getPackage() == null) {
            Intent anyPage = new Intent(Intent.ACTION_VIEW, Uri.fromParts("http", "", null));
            tabsIntent.intent.setSelector(anyPage.addCategory(Intent.CATEGORY_BROWSABLE));
        }`,
  });
  guardPhone("android/src/main/java/ee/forgr/capacitor_inappbrowser/WebViewDialog.java", {
    // A page may hand a link to another app, but not choose a screen inside an app, ours included.
    "intent = Intent.parseUri(url, Intent.URI_INTENT_SCHEME);":
      "$& intent.addCategory(Intent.CATEGORY_BROWSABLE); intent.setComponent(null); intent.setSelector(null);",
    // Nor does a link that the system refuses end the app.
    '} catch (ActivityNotFoundException e) {\n                            Log.w("InAppBrowser", "No handler for':
      '} catch (RuntimeException e) {\n                            Log.w("InAppBrowser", "No handler for',
    // It gets neither camera nor microphone: what it asks for is refused at the end of this list.
    "final String[] requestedResources = request.getResources();": "final String[] requestedResources = new String[0];",
    "callback.invoke(origin, true, false);": "callback.invoke(origin, false, false);",
    // Any other file could be an app to install.
    "private void finalizeDownload(File outputFile, String mimeType, String sourceUrl) {": `$&
        if (mimeType == null || !(mimeType.equals("application/pdf") || mimeType.startsWith("image/"))) {
            outputFile.delete();
            return;
        }`,
  });
}

/** The plugin for the app's own messages shows pictures on iOS alone, and empties a group with each message for it. */
function mendMessages() {
  const code = "android/src/main/kotlin/com/capacitorjs/plugins/localnotifications/LocalNotificationManager.kt";
  changePlugin(`@capacitor/local-notifications/${code}`, {
    "if (localNotification.largeBody != null) {": `val picture = localNotification.attachments?.firstOrNull()?.url
            ?.let { android.graphics.BitmapFactory.decodeFile(android.net.Uri.parse(it).path) }
        if (picture != null) {
            mBuilder.setLargeIcon(picture).setStyle(NotificationCompat.BigPictureStyle().bigPicture(picture))
        } else $&`,
    "mBuilder.setLargeIcon(localNotification.resolveLargeIcon(context))":
      "localNotification.resolveLargeIcon(context)?.let { mBuilder.setLargeIcon(it) }",
    // Android takes all messages of a group away with its summary, which can be shown anew as it stands.
    "            dismissVisibleNotification(id)":
      "            if (!localNotification.groupSummary) dismissVisibleNotification(id)",
  });
}

/**
 * Changes the code of a plugin, once; `$&` stands for the line that was there. A note at its end tells later runs, for
 * whatever looks changed may as well be a newer version's own.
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

/** Each line has to be there. What a newer version has changed has to be looked at again. */
function changeAll(text, changes) {
  return changes.reduce((changed, [line, change]) => {
    if (changed.split(line).length === 1)
      throw new Error(`"${line}" is gone. If "npm ci" doesn't bring it back, look at its change again.`);
    return changed.replaceAll(line, change);
  }, text);
}

/**
 * Browsers keep web pages from the phone's services and from other apps. The plugin that shows them above the app leaves
 * some doors open, which are closed in its code.
 */
function guardPhone(file, changes) {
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
  guardPhone("ios/Sources/InAppBrowserPlugin/WKWebViewController.swift", {
    // A page gets neither position nor camera nor microphone.
    "decisionHandler(.grant)": "decisionHandler(.deny)",
    // A link to the app itself goes nowhere.
    "private func tryOpenCustomScheme(_ url: URL) -> Bool {": `$&
        let types = Bundle.main.infoDictionary?["CFBundleURLTypes"] as? [[String: Any]] ?? []
        let own = types.flatMap { $0["CFBundleURLSchemes"] as? [String] ?? [] } + ["capacitor"]
        if own.contains(where: { $0.caseInsensitiveCompare(url.scheme ?? "") == .orderedSame }) { return true }`,
    // Any other file is of no use to a buyer. The page names its kind, but the system opens it by its extension.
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
      // The web views of older systems lack what the app's code and styles are built on.
      [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, "IPHONEOS_DEPLOYMENT_TARGET = 16.4;"],
      [
        /(?:CODE_SIGN_ENTITLEMENTS = .*;\s*)?INFOPLIST_FILE/g,
        "CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\tINFOPLIST_FILE",
      ],
    ]),
  );
}

/** Google's sign-in page comes back to the app by the client's name, read backwards. */
function googleScheme() {
  const { VITE_GOOGLE_IOS_CLIENT_ID = "" } = settings;
  return VITE_GOOGLE_IOS_CLIENT_ID.split(".").reverse().join(".");
}

/** Xcode ships a file only when the project lists it in four places. Ours join config.xml in each of them. */
function withOwnFiles(project) {
  const own = Object.entries({ "GoogleService-Info.plist": "2FAD977", "PrivacyInfo.xcprivacy": "2FAD978" });
  const without = project.replaceAll(/^.*(GoogleService-Info|PrivacyInfo).*\n/gm, "");
  const listed = own.filter(([file]) => existsSync(`ios/App/App/${file}`));
  const linesFor = (line) => listed.map(([file, id]) => line.replaceAll("config.xml", file).replaceAll("2FAD976", id));
  return changeAll(without, [[/^.*config\.xml.*\n/gm, (line) => line + linesFor(line).join("")]]);
}

/** Puts one line for each host whose links open the app in the place of `{{links}}`. */
function insertLinks(text, lineOf) {
  const hosts = [settings.VITE_WEB_URL, settings.VITE_DEVELOPMENT_URL]
    .filter((url) => URL.canParse(url))
    .map((url) => new URL(url).hostname);
  return text.replace(/([ \t]*)\{\{links\}\}\n/, (_, indent) =>
    hosts.map((host) => `${indent}${lineOf(host)}\n`).join(""),
  );
}

/** One picture serves as launcher icon and on the launch screen: its ground is the brand's colour, as is theirs. */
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
