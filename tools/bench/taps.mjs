/**
 * How long each kind of tap on the main screen waits for the next picture, in ms, with a processor four times slower.
 * It is the quickest of several: whatever else the machine does can only add to it.
 */
export async function timeTaps(page) {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await page.evaluate(watchTaps);

  const button = (name) => page.getByRole("button", { name, exact: true });
  const taps = {
    "a tab": button("Explore"),
    "a sheet": button("Filter"),
    "a filter": button("Reguler"),
    "its result": button("Tampilkan Produk"),
    "a card": page.getByRole("article").getByRole("button").first(),
    back: button("Kembali"),
    "the first tab": button("Home"),
  };
  const times = {};
  for (let round = 0; round < 9; round++) {
    for (const [kind, target] of Object.entries(taps)) {
      await target.waitFor();
      await page.waitForTimeout(500); // a person looks first
      await target.tap();
      times[kind] = Math.min(times[kind] ?? Number.POSITIVE_INFINITY, await page.evaluate(() => window.lastTap()));
    }
  }
  return times;
}

/** The browser itself measures from the finger to the next picture, and tells when that took 16 ms or more. */
function watchTaps() {
  let longest = 0;
  const read = (entries) => {
    for (const { interactionId, duration } of entries) if (interactionId) longest = Math.max(longest, duration);
  };
  const observer = new PerformanceObserver((list) => read(list.getEntries()));
  observer.observe({ type: "event", durationThreshold: 16 });
  window.lastTap = async () => {
    await new Promise((done) => setTimeout(done, 500));
    read(observer.takeRecords());
    const duration = longest;
    longest = 0;
    return duration;
  };
}
