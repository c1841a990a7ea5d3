/**
 * Measures how many ms pass between a tap and the next frame, with a processor four times slower. Returns the shortest
 * of several times for each kind of tap, because other work on the machine can only add to them.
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
      await page.waitForTimeout(500); // people look at the page before the next tap
      await target.tap();
      times[kind] = Math.min(times[kind] ?? Number.POSITIVE_INFINITY, await page.evaluate(() => window.lastTap()));
    }
  }
  return times;
}

/**
 * Runs in the page, and provides the duration of the last tap. The browser measures it from the touch to the next
 * frame, and reports only durations of 16 ms or more.
 */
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
