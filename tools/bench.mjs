/** Measures the built app beside a bare React page in the same run, and prints how they compare. */
import { gzipSync } from "node:zlib";
import { needChromium } from "./chromium.mjs";
import { install } from "./install.mjs";

install();
const { build, runnerImport } = await import("vite");
const { chromium } = await import("@playwright/test");
const runs = 15;

await build({ mode: "sandbox", logLevel: "warn" });
await build({
  configFile: false,
  logLevel: "warn",
  build: { outDir: "dist-bench", target: "es2022", rollupOptions: { input: "tools/bench/bare.html" } },
});
const { module } = await runnerImport("./sandbox/serve.ts");
const app = await module.serveSandbox({ port: 0, dist: "dist-sandbox" });
const bare = await module.serveSandbox({ port: 0, dist: "dist-bench" });
const barePage = `${bare.url}/tools/bench/bare.html`;
const browser = await chromium.launch({ executablePath: needChromium() });

const bytes = { app: await scriptBytes(app.url), bare: await scriptBytes(barePage) };
const times = { app: [], bare: [] };
for (let run = 0; run < runs; run++) {
  times.app.push(await firstPaint(app.url));
  times.bare.push(await firstPaint(barePage));
}
report("script bytes (compressed)", bytes.app, bytes.bare, 2);
report("time to the first screen, ms", median(times.app), median(times.bare), 2);

const grid = await scrollGrid();
report("DOM nodes at product 2,000 against product 40", grid.nodesAtEnd, grid.nodesAtStart, 2);
console.log(`frames over 50 ms while scrolling there: ${grid.longFrames} of ${grid.frames}`);

const kept = await openAndCloseProducts();
// the browser goes on compiling, and the last page or two wait for its collector
report("memory after opening and closing 50 products, kB", kept.after.heap, kept.before.heap, 1.2);
report("DOM nodes after opening and closing 50 products", kept.after.nodes, kept.before.nodes, 1.5);

await browser.close();
await Promise.all([app.close(), bare.close()]);

/** A phone of its own for each measurement: nothing is cached. */
async function open(url) {
  const context = await browser.newContext({ viewport: { width: 360, height: 720 }, isMobile: true, hasTouch: true });
  const page = await context.newPage();
  return { page, go: () => page.goto(url), close: () => context.close() };
}

async function scriptBytes(url) {
  const { page, go, close } = await open(url);
  const sizes = [];
  page.on("response", (response) => {
    if (/\.js$/.test(new URL(response.url()).pathname))
      sizes.push(response.body().then((body) => gzipSync(body).length));
  });
  await go();
  await page.evaluate(firstContentfulPaint);
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  await close();
  return total;
}

async function firstPaint(url) {
  const { page, go, close } = await open(url);
  await go();
  const time = await page.evaluate(firstContentfulPaint);
  await close();
  return time;
}

function firstContentfulPaint() {
  return new Promise((done) => {
    const observer = new PerformanceObserver((list) => {
      const paint = list.getEntriesByName("first-contentful-paint")[0];
      if (paint) done(paint.startTime);
    });
    observer.observe({ type: "paint", buffered: true });
  });
}

/** Scrolls the kit's grid of 2,000 products to its end, a screen at a time. */
async function scrollGrid() {
  const { page, go, close } = await open(`${app.url}/kit?group=grid`);
  await go();
  const scroller = page.getByTestId("grid-scroller");
  await scroller.waitFor();
  const result = await scroller.evaluate(async (element) => {
    const frame = () => new Promise(requestAnimationFrame);
    const count = () => document.querySelectorAll("*").length;
    const scrollBy = async (distance) => {
      element.scrollTop += distance;
      const before = performance.now();
      await frame();
      return performance.now() - before;
    };
    while (element.scrollTop < 20 * 300) await scrollBy(200);
    const nodesAtStart = count();
    const frames = [];
    let last = -1;
    while (element.scrollTop > last) {
      last = element.scrollTop;
      frames.push(await scrollBy(element.clientHeight / 2));
    }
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

/** Goes from one product to its similar ones and back, again and again. The first visits compile code and fill caches. */
async function openAndCloseProducts() {
  const { page, go, close } = await open(`${app.url}/product?product_id=7`);
  await go();
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable");

  const visit = async (products) => {
    for (let visited = 0; visited < products; visited++) {
      const cards = page.getByRole("article").getByRole("button");
      await cards.nth(visited % 10).click();
      await page.getByText("Baca Selengkapnya").last().waitFor();
      await page.getByRole("button", { name: "Kembali" }).click();
    }
  };
  const measure = async () => {
    await page.waitForTimeout(500);
    await devtools.send("HeapProfiler.collectGarbage");
    const { metrics } = await devtools.send("Performance.getMetrics");
    const metric = (name) => metrics.find((one) => one.name === name).value;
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
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
}

function report(what, measured, against, wanted) {
  const ratio = measured / against;
  console.log(
    `${what}: ${Math.round(measured)} / ${Math.round(against)} = ${ratio.toFixed(2)} (wanted: at most ${wanted})`,
  );
}
