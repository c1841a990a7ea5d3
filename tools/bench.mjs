/**
 * Measures the built app, partly against a bare React page in the same run, and reports everything that exceeds its
 * limit.
 */
import { chunksFor, featuresIn, sizeOf } from "./bench/code.mjs";
import { timeTaps } from "./bench/taps.mjs";
import { needChromium } from "./chromium.mjs";
import { install } from "./install.mjs";

// The packages have to be there before Vite and Playwright are loaded. Both are therefore imported
// dynamically below, as static imports would be resolved before this call.
install();
const { build, runnerImport } = await import("vite");
const { chromium } = await import("@playwright/test");
const runs = 15;
/**
 * tell() adds the lines that exceed their limit, and the end of the script prints them and sets
 * the exit code from them.
 */
const beyond = [];

const built = await build({ mode: "sandbox", logLevel: "warn" });
const builtBare = await build({
  configFile: false,
  logLevel: "warn",
  build: { outDir: "dist-bench", target: "es2022", rollupOptions: { input: "tools/bench/bare.html" } },
});
const { module } = await runnerImport("./sandbox/serve.ts");
/**
 * Port 0 asks the system for a free port, so both servers can run at once; their url says where
 * each one listens.
 */
const app = await module.serveSandbox({ port: 0, dist: "dist-sandbox" });
const bare = await module.serveSandbox({ port: 0, dist: "dist-bench" });
const barePage = `${bare.url}/tools/bench/bare.html`;
const browser = await chromium.launch({ executablePath: needChromium() });

const start = chunksFor(built, "/app/main.tsx");
const home = chunksFor(built, "/navigation.view.tsx").filter((chunk) => !start.includes(chunk));
report("scripts before the first screen, bytes", sizeOf(start), sizeOf(chunksFor(builtBare, "/bare.tsx")), 1.75);
// before the first screen, only the features' lines in the lists of pages should be loaded
limit("what all features together put into them, bytes", featuresIn(start), 12_000);
limit("scripts that the home page adds, bytes", sizeOf(home), 45_000);

const times = { app: [], bare: [], home: [], homeAnswer: [] };
// App and bare page take turns in each run, so a slow spell of the machine affects both medians.
for (let run = 0; run < runs; run++) {
  times.app.push(await firstScreen(app.url));
  times.bare.push(await firstScreen(barePage));
  const opened = await openHome();
  times.home.push(opened.time);
  times.homeAnswer.push(opened.answer);
}
report("time to the first screen, ms", median(times.app), median(times.bare), 2);
/**
 * The home page can't show banners before their response, so its duration is added to the bare
 * page's time. With 100 ms and 40 ms, the limit is 1.5 × 140 = 210 ms.
 */
const bareWithAnswer = median(times.bare) + median(times.homeAnswer);
report("time to the home page's first section, ms", median(times.home), bareWithAnswer, 1.5);
console.log(`longest wait for a letter typed above search results: ${Math.round(await typeAboveResults())} ms`);
for (const [kind, time] of Object.entries(await tapAround())) {
  limit(`wait for ${kind} with a processor four times slower, ms`, time, 100);
}

for (const [name, path] of Object.entries({ "the grid": "/kit?group=grid", "the feed": "/feeds" })) {
  const list = await scrollProducts(path);
  report(`DOM nodes in ${name} at product 2,000 against product 40`, list.nodesAtEnd, list.nodesAtStart, 1.2);
  console.log(`frames over 50 ms while scrolling there: ${list.longFrames} of ${list.frames}`);
}

const long = { "a cart of 200 lines": "/cart", "500 purchases": "/transaction/purchase-transaction" };
for (const [name, path] of Object.entries(long)) {
  const { longFrames, frames } = await scrollProducts(path, "kolektor@velunda.test");
  console.log(`frames over 50 ms while scrolling ${name}: ${longFrames} of ${frames}`);
}

const kept = await openAndCloseProducts();
// some growth is normal: the browser still compiles code, and hasn't yet freed the last pages
report("memory after opening and closing 50 products, kB", kept.after.heap, kept.before.heap, 1.2);
report("DOM nodes after opening and closing 50 products", kept.after.nodes, kept.before.nodes, 1.2);

await browser.close();
await Promise.all([app.close(), bare.close()]);
console.log(beyond.length ? `\nBeyond their limits:\n${beyond.join("\n")}` : "\nEverything is within its limits.");
// An empty list gives 0 && 1 = 0, and three lines give 3 && 1 = 1, so whatever calls this script
// sees a failure.
process.exitCode = beyond.length && 1;

/** Prepares a page in a new browser context, which has no cache from earlier measurements. */
async function open(url) {
  const context = await browser.newContext({
    viewport: { width: 360, height: 720 },
    isMobile: true,
    hasTouch: true,
    reducedMotion: "reduce",
  });
  const page = await context.newPage();
  // Init scripts run before the page's own, so the watch is in place when React starts.
  await page.addInitScript(watchFirstScreen);
  // Loading is left to the caller, because scrollProducts() has to sign in on the same page first.
  return { page, go: () => page.goto(url), close: () => context.close() };
}

async function firstScreen(url) {
  const { page, go, close } = await open(url);
  await go();
  const time = await page.evaluate(() => window.firstScreen);
  await close();
  return time;
}

/**
 * Runs in the page, and measures when React has drawn something. The logo in the app's HTML appears earlier and doesn't
 * count.
 */
function watchFirstScreen() {
  window.firstScreen = new Promise((done) => {
    // performance.now() counts from the start of the navigation, so this is the full loading time,
    // to within about a frame.
    const look = () => (document.querySelector("main, h1") ? done(performance.now()) : requestAnimationFrame(look));
    look();
  });
}

/**
 * Opens the home page. Returns the time from the tap until the banners appear, and how long the response with the
 * banners took.
 */
async function openHome() {
  const { page, go, close } = await open(`${app.url}/auth`);
  await go();
  // The clock runs inside the page, so the time Playwright needs to pass on commands isn't
  // included.
  const time = await page.getByRole("button", { name: "Skip" }).evaluate(async (skip) => {
    const start = performance.now();
    skip.click();
    while (!document.querySelector("[aria-label=Promo] img")) await new Promise(requestAnimationFrame);
    return performance.now() - start;
  });
  const answer = await page.evaluate(() => {
    const requests = performance.getEntriesByType("resource");
    return requests.find(({ name }) => name.includes("/home/banner")).duration;
  });
  await close();
  return { time, answer };
}

async function tapAround() {
  const { page, go, close } = await open(`${app.url}/auth`);
  await go();
  await page.getByRole("button", { name: "Skip" }).click();
  await page.locator("[aria-label=Promo] img").first().waitFor();
  const times = await timeTaps(page);
  await close();
  return times;
}

async function typeAboveResults() {
  const { page, go, close } = await open(`${app.url}/search`);
  await go();
  const field = page.getByRole("searchbox");
  await field.fill("kartu");
  await field.press("Enter");
  await page.getByRole("article").first().waitFor();
  const waits = await field.evaluate(async (input) => {
    input.focus();
    const waits = [];
    for (const letter of " naga langit") {
      const start = performance.now();
      // insertText fires an input event as typing does, so the app reacts to each letter. Setting
      // the value directly wouldn't do that.
      document.execCommand("insertText", false, letter);
      await new Promise(requestAnimationFrame);
      waits.push(performance.now() - start);
    }
    return waits;
  });
  await close();
  // A median would hide a single letter that hangs, so the worst one counts.
  return Math.max(...waits);
}

/** Scrolls through a long list, such as one of 2,000 products, half a screen at a time. */
async function scrollProducts(path, member) {
  const { page, go, close } = await open(app.url + path);
  if (member) await signIn(page, member);
  await go();
  const card = page.getByRole("article").first();
  await card.waitFor();
  const result = await card.evaluate(async (element) => {
    let scroller = element;
    while (getComputedStyle(scroller).overflowY !== "auto") scroller = scroller.parentElement;
    const count = () => document.querySelectorAll("*").length;

    const frames = [];
    const scrollTo = async (end) => {
      // at the end of the list, the next page of results may still be loading
      for (let waited = 0; scroller.scrollTop < end && waited < 100; waited++) {
        const last = scroller.scrollTop;
        scroller.scrollTop += scroller.clientHeight / 2;
        // The counter holds the frames without progress. Any movement resets it, so a page of
        // results gets about 100 frames to arrive and extend the list. With an endless target,
        // running out of them is what ends the loop.
        if (scroller.scrollTop > last) waited = 0;
        const before = performance.now();
        await new Promise(requestAnimationFrame);
        frames.push(performance.now() - before);
      }
    };
    // At 300 px for a row of two products, 20 rows reach product 40, where the first count is
    // taken.
    await scrollTo(20 * 300);
    const nodesAtStart = count();
    await scrollTo(Number.POSITIVE_INFINITY);
    return {
      nodesAtStart,
      nodesAtEnd: count(),
      frames: frames.length,
      longFrames: frames.filter((ms) => ms > 50).length,
    };
  });
  await close();
  return result;
}

async function signIn(page, email) {
  await page.goto(`${app.url}/auth`);
  await page.getByRole("textbox", { name: "Email" }).fill(email);
  await page.getByRole("textbox", { name: "Password" }).fill("Velunda123");
  await page.getByRole("button", { name: "Sign In" }).click();
  // The menu shows that the sign-in is complete. Opening the next page earlier could interrupt it.
  await page.getByRole("navigation", { name: "Menu utama" }).waitFor();
}

/**
 * Opens and closes products that are listed on another product's page. The first 30 visits aren't measured, because
 * they compile code and fill caches.
 */
async function openAndCloseProducts() {
  const { page, go, close } = await open(`${app.url}/product?product_id=7`);
  await go();
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable");

  const visit = async (products) => {
    for (let visited = 0; visited < products; visited++) {
      const cards = page.getByRole("article").getByRole("button");
      // The first ten cards take turns, so 30 visits open each of them three times and 50 visits
      // five times.
      await cards.nth(visited % 10).click();
      await page.getByText("Baca Selengkapnya").last().waitFor();
      await page.getByRole("button", { name: "Kembali" }).click();
    }
  };
  const measure = async () => {
    await page.waitForTimeout(500);
    // Without a forced collection, garbage that merely awaits its turn would look like memory that
    // the closed pages still hold.
    await devtools.send("HeapProfiler.collectGarbage");
    const { metrics } = await devtools.send("Performance.getMetrics");
    const metric = (name) => metrics.find((one) => one.name === name).value;
    // The browser's node count includes nodes that were taken out of the page but are still
    // referenced, so it also shows leaks that a query of the document misses.
    return { heap: metric("JSHeapUsedSize") / 1024, nodes: metric("Nodes") };
  };

  await visit(30);
  const before = await measure();
  await visit(50);
  const after = await measure();
  await close();
  return { before, after };
}

function median(values) {
  // Sorts the array in place, so the order of the runs is lost. With 15 values, index 7 is the
  // middle one; with an even number it would be the upper of the two.
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
}

/**
 * Judges the ratio and not the values, so that the speed of the machine matters less: 120 against
 * 100 gives 1.20 and just passes a limit of 1.2.
 */
function report(what, measured, against, wanted) {
  const ratio = measured / against;
  tell(`${what}: ${Math.round(measured)} / ${Math.round(against)} = ${ratio.toFixed(2)}`, ratio, wanted);
}

function limit(what, measured, wanted) {
  tell(`${what}: ${Math.round(measured)}`, measured, wanted);
}

function tell(result, measured, wanted) {
  const line = `${result} (wanted: at most ${wanted})`;
  // The negated test also catches NaN, as from 0 / 0, which a plain "greater than" would let pass.
  if (!(measured <= wanted)) beyond.push(line);
  console.log(line);
}
