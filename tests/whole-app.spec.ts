/*
 * Runs the app from its start to check what concerns it as a whole: “back”, the tabs, dialogs at
 * the start, links and push messages, server texts, maintenance and the internet connection. The
 * tests steer it from two sides: the market decides what the server answers, and window.sandbox
 * changes the device, such as its time, build number or connection. Most tests begin with openMain
 * and then look at the address or the tab bar. Where timers matter, the browser's clock is
 * installed before the page loads and moved by hand.
 */
import { createCipheriv } from "node:crypto";
import { readSandboxSettings } from "../sandbox/settings";
import { storeExamples } from "../sandbox/world/storeExamples";
import { expect, holdBack, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";

/** The tab bar, also while a sheet covers it. */
const menu = (page: Page) => page.getByRole("navigation", { name: "Menu utama", includeHidden: true });
/**
 * The call runs inside the loaded page, so the app must already be open. It passes the link to the
 * app instead of loading it in the browser.
 */
const openLink = (page: Page, url: string) => page.evaluate((link) => window.sandbox?.openLink(link), url);
/**
 * Reaches the main screen through “back” from the cart, which avoids waiting for the splash screen
 * at “/”. It loads the app anew, so a second call counts as another start and drops styles added
 * to the page.
 */
const openMain = async (page: Page) => {
  await page.goto("/cart");
  await page.getByRole("button", { name: "Kembali" }).click();
  await expect(menu(page)).toBeVisible();
};

test.describe("app start", () => {
  test("shows a guest the splash screen, and then the sign-in page", async ({ page }) => {
    // The splash screen closes two seconds after the start. A slow machine could miss it, so the clock is paused.
    await page.clock.install({ time: 0 });
    await page.clock.pauseAt(1000);
    await page.goto("/");
    await expect(page.getByRole("main", { name: "Velunda" })).toBeVisible();
    // Passes the two seconds of the splash screen by 100 ms.
    await page.clock.runFor(2100);
    await expect(page).toHaveURL(/\/auth$/);
  });

  test("opens the main screen for a member, and closes the app only on the second “back” from Home", async ({
    page,
    signIn,
  }) => {
    await signIn();
    // Puts a known page below the app in the history, so that leaving the app can be recognized by
    // this address at the end.
    await page.goto("about:blank");
    await page.goto("/");
    await menu(page).getByRole("button", { name: "Leaderboard" }).click();
    await page.goBack();
    await expect(menu(page).getByRole("button", { name: "Home" })).toHaveAttribute("aria-current", "page");
    await page.goBack();
    await expect(page.getByText("Tekan sekali lagi untuk keluar.")).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL("about:blank");
  });

  test("goes back two pages, not out of the app, on two “back”s at once", async ({ page }) => {
    await page.goto("/profile/settings/address");
    await page.getByRole("main", { name: "Alamat" }).waitFor();
    // Both calls are made in one go, so the second arrives before the app can have dealt with the
    // first. The page was opened directly, so the app itself must supply the pages below it: from
    // the addresses to the settings, and from there to the profile.
    await page.evaluate(() => {
      history.back();
      history.back();
    });
    await expect(page).toHaveURL(/\/profile$/);
  });

  test("offers a way home when stored values and the page's address are unreadable", async ({ page }) => {
    // Runs before the app's own scripts, so that the app already finds text that isn't valid JSON
    // when it starts.
    await page.addInitScript(() => {
      for (const key of ["access_token", "last_seen", "expired_rated"])
        localStorage.setItem(`velunda.${key}`, "{kaput");
    });
    await page.goto("/transaction?transaction_id=1&is_purchase=null");
    await page.getByRole("button", { name: "Kembali ke Home" }).click();
    await expect(menu(page)).toBeVisible();
  });
});

test.describe("main screen", () => {
  test("asks a guest to sign in on a members' tab, and returns to the previous tab on “back”", async ({ page }) => {
    await openMain(page);
    // Leaves Home first. Otherwise a return to the previous tab would look the same as a fall back
    // to the first one.
    await menu(page).getByRole("button", { name: "Explore" }).click();
    await menu(page).getByRole("button", { name: "Transaksi" }).click();
    await expect(page).toHaveURL(/\/auth$/);
    await page.goBack();
    await expect(menu(page).getByRole("button", { name: "Explore" })).toHaveAttribute("aria-current", "page");
  });

  test("shows white text in the phone's status bar while a dark header is visible", async ({
    page,
    market,
    signIn,
  }) => {
    await signIn();
    // a filled leaderboard would scroll down to the member's own row
    await market.rule({ method: "GET", path: "/feed/leaderboard", body: { success: true, data: [] } });
    await openMain(page);
    // Imitates the space that a phone keeps free for its status bar. The style is lost when a page
    // loads, so it is added again after the page is opened by its address below.
    const giveClockRoom = () => page.addStyleTag({ content: ":root { --safe-top: 24px !important }" });
    await giveClockRoom();
    const isWhite = () => page.evaluate(() => window.sandbox?.isStatusBarTextWhite());
    await menu(page).getByRole("button", { name: "Leaderboard" }).click();
    await expect.poll(isWhite).toBe(true);
    await page.getByRole("button", { name: "Keranjang" }).last().click();
    await expect.poll(isWhite).toBe(false);
    await page.goBack();
    await expect.poll(isWhite).toBe(true);
    await menu(page).getByRole("button", { name: "Explore" }).click();
    await expect.poll(isWhite).toBe(false);

    await page.goto("/payment-success?id=2");
    await giveClockRoom();
    await page.getByRole("button", { name: "Keranjang" }).click();
    // the page below stays visible until this page has stopped moving
    await expect(page.getByRole("main", { name: "Keranjang" })).not.toHaveAttribute("data-motion");
    await page.goBack();
    await expect.poll(isWhite).toBe(true);
  });

  test("shows on the tabs how many messages and orders wait for the member", async ({ page, market, signIn }) => {
    await signIn();
    // The two kinds of orders add up to 90 + 60 = 150, which is above 99 and therefore shown as
    // “99+”. The 3 messages are shown as they are.
    const data = { consign_chat: 3, penjualan_siap_dikirim: 90, pembelian_pesanan_tiba: 60 };
    await market.rule({ method: "GET", path: "/v2/notification", status: 200, body: { success: true, data } });
    await openMain(page);
    await expect(menu(page).getByRole("button", { name: "Consign" })).toHaveText("3Consign");
    await expect(menu(page).getByRole("button", { name: "Transaksi" })).toHaveText("99+Transaksi");
  });

  test("shows the news at each start until a day after the user has closed it", async ({ page, market }) => {
    // The 60 repetitions make 360 characters, too long for the dialog, so the text must be cut and
    // end in three dots. The tags may not show up as text.
    const data = { id: 1, show: true, text: `<b>Baru</b> ${"kabar ".repeat(60)}<script>x</script>`, image: [] };
    await market.rule({ method: "GET", path: "/home/whats_new", status: 200, body: { success: true, data } });
    await openMain(page);
    const news = page.getByRole("dialog", { name: "What's New" });
    await expect(news.getByText(/^Baru.*\.\.\.$/)).toBeVisible();
    await news.getByRole("button", { name: "Read More" }).click();
    await expect(page).toHaveURL(/whats-new$/);
    await page.getByRole("button", { name: "Close" }).click();
    await expect(news).toBeHidden();

    // Closing the news doesn't silence it at once: a start within the same day shows it again.
    await openMain(page);
    await expect(news).toBeVisible();
    // An hour more than a day. The changed time has to outlast the new load in openMain.
    await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 25 * 3_600_000).toISOString()));
    await openMain(page);
    // Waits for the main screen first, as the news would also be hidden on a page that hasn't
    // loaded yet.
    await expect(menu(page)).toBeVisible();
    await expect(news).toBeHidden();
  });

  test("asks for a rating of the app when it is due, and again a month after “Lain kali”", async ({ page, signIn }) => {
    await signIn();
    await page.addInitScript(() => {
      // The script runs at every load. Without this check it would put the past date back, undo
      // the date stored by “Lain kali” and make the question due again at the next start.
      if (localStorage.getItem("velunda.expired_rated") !== null) return;
      localStorage.setItem("velunda.is_show_rated", "true");
      localStorage.setItem("velunda.expired_rated", "2020-01-01 00:00:00.000000");
    });
    await openMain(page);
    const question = page.getByText("Rating anda berharga bagi kami!");
    await expect(question).toBeVisible();
    await page.getByRole("button", { name: "Lain kali" }).click();
    await openMain(page);
    await expect(question).toBeHidden();
    // 31 days cover a month of any length.
    await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 31 * 86_400_000).toISOString()));
    await openMain(page);
    await expect(question).toBeVisible();
  });
});

test.describe("links, push messages and texts from the server", () => {
  test("opens the page that a link names", async ({ page, market }) => {
    await openMain(page);
    for (const [target, address] of [
      ["ref=produk&data=7", "/product?product_id=7"],
      ["ref=transaksi&data=3&is_buyer=true", "/transaction?transaction_id=3&is_purchase=true"],
      ["ref=deletion-account", "/profile/settings/security-landing/close-account"],
    ] as const) {
      await openLink(page, `${market.url}/web/${encipher(target)}`);
      await expect(page).toHaveURL(market.url + address);
    }
    // This link decrypts properly, but “tujuh” is not a number, so there is no product to open.
    await openLink(page, `${market.url}/web/${encipher("ref=produk&data=tujuh")}`);
    await expect(page.getByText("Halaman Tidak Ditemukan")).toBeVisible();
  });

  test("opens the home page for forged links to a payment page", async ({ page, market }) => {
    const payment = `payment-webview?link=${market.url}/web/faq`;
    for (const host of [market.url, `${market.url}/web`, "https://jahat.test"]) {
      // Starts from another page in each round, so that arriving at the home page is a real change
      // and not left over from the previous round.
      await page.goto("/see-all-location");
      await expect(page.getByRole("button", { name: "Kembali" })).toBeVisible();
      await openLink(page, `com.googleusercontent.apps.123:/${payment}`); // this link belongs to the Google sign-in
      await openLink(page, `${host}/${payment}`);
      await expect(page).toHaveURL(`${market.url}/`);
      await expect(menu(page)).toBeVisible();
    }
    // Opened directly in the browser, the same address names no page of the app.
    await page.goto(`/${payment}`);
    await expect(page.getByText("Halaman Tidak Ditemukan")).toBeVisible();
  });

  test("opens the home page for a forged link that was reloaded in a background tab", async ({ page, signIn }) => {
    await signIn();
    // a background tab gets no animation frames
    await page.addInitScript(() => {
      // The mark in the session storage survives the reload. The first load therefore never gets a
      // frame, while the second one runs normally.
      if (!sessionStorage.getItem("opened")) window.requestAnimationFrame = () => 0;
      sessionStorage.setItem("opened", "yes");
    });
    await page.goto("/payment-success-charge?is_paid=true");
    // Waits until the app has written its own history state, so that the reload meets the entries
    // it has made and not a page that is still starting.
    await expect.poll(() => page.evaluate(() => history.state)).toBe(2);
    await page.reload();
    await expect(menu(page)).toBeVisible();
  });

  test("keeps the format and safe links of a server text, and opens links in a new tab", async ({ page, market }) => {
    // Mixes what must stay with what must go: a heading with a style, a form with an image and a
    // button, a link that would run a script, and an ordinary link with attributes of its own.
    const text = `<h2 style="position: fixed">Baru</h2><form><img src="/x"><button>Masuk</button></form>
      <a href="javascript:alert(1)">Jangan</a> <a href="${market.url}/web/faq" class="fixed" target="_top">Tanya</a>`;
    const data = { id: 1, show: true, text, image: [] };
    await market.rule({ method: "GET", path: "/home/whats_new", status: 200, body: { success: true, data } });
    await openMain(page);
    await page.getByRole("button", { name: "Read More" }).click();
    await expect(page.getByRole("link", { name: "Tanya" })).toBeVisible();
    // The heading loses its style, the form and the button leave just their text, the image
    // disappears, and the script link remains without an address. The ordinary link keeps only its
    // address.
    expect(await page.locator(".server-html").innerHTML()).toMatch(
      /^<h2>Baru<\/h2>Masuk\s+<a>Jangan<\/a> <a href="[^"]+">Tanya<\/a>$/,
    );
    // Has to listen before the click, or the new tab could open unnoticed.
    const tab = page.waitForEvent("popup");
    await page.getByRole("link", { name: "Tanya" }).click();
    expect((await tab).url()).toBe(`${market.url}/web/faq`);
    await expect(page).toHaveURL(/whats-new$/);
  });

  test("blocks scripts and forms in injected HTML", async ({ page }) => {
    await openMain(page);
    // Gathers the kinds of refusal as the browser reports them. They are sorted at the end because
    // the order of the reports isn't fixed, and the set absorbs repeated ones.
    const refusals = page.evaluate(async () => {
      const refused = new Set<string>();
      document.addEventListener("securitypolicyviolation", (event) => refused.add(event.effectiveDirective));
      const place = document.body.appendChild(document.createElement("div"));
      // The image can't load, so its error handler would run, and the click below submits the
      // form.
      place.innerHTML = `<img src="x:" onerror="alert(1)"><form action="/web/faq"><button>x</button></form>`;
      // Created as an element because a script tag inserted through innerHTML is never run, and so
      // would not be refused either.
      place.append(Object.assign(document.createElement("script"), { src: "https://jahat.test/x.js" }));
      place.querySelector("button")?.click();
      // If one of the three were allowed, this loop would not end and the test would fail by its
      // timeout.
      while (refused.size < 3) await new Promise((done) => setTimeout(done, 20));
      return [...refused].sort();
    });
    expect(await refusals).toEqual(["form-action", "script-src-attr", "script-src-elem"]);
  });

  test("opens the page of a tapped push message, even if the tap has started the app", async ({ page, market }) => {
    await openMain(page);
    await market.push({ when: "tap", data: { category: "snatch", product_id: 7 } });
    await expect(page).toHaveURL(/\/product\?product_id=7$/);
    await page.clock.install();
    // Registered before the page loads, as the app must find the message that launched it while it
    // starts.
    await market.push({ when: "launch", data: { category: "snatch_winner" } });
    await page.goto("/");
    await expect(page).toHaveURL(/\/queue$/);
    // Goes beyond the two seconds of the splash screen, whose end must not replace the page that
    // the message has opened.
    await page.clock.runFor(3000);
    await expect(page).toHaveURL(/\/queue$/);
    await page.goBack();
    await expect(page).toHaveURL(/\/auth$/);
  });

  test("covers the app during maintenance and until a required update", async ({ page, market }) => {
    // The update is expected although force_update stays false: a build number above the app's own
    // is enough to require it.
    const version = (maintenance: boolean, build: number) => ({
      check_version: {
        app_version: "2.0.0",
        build_number: build,
        maintenance,
        force_update: false,
        android_app_id: "",
        ios_app_id: "",
        android: { build_number: build },
        ios: { build_number: build },
      },
    });
    await page.clock.install();
    await market.config(version(true, 1));
    await page.goto("/");
    // Lets the splash screen pass, so that the notice is seen on the app itself.
    await page.clock.runFor(3000);
    await expect(page.getByText("Velunda sedang ada maintenance")).toBeVisible();
    await page.keyboard.press("Escape");
    await expect(page.getByText("Velunda sedang ada maintenance")).toBeVisible();
    // the next check begins a minute after the previous check has ended
    const afterNextLook = (check: () => Promise<void>) =>
      expect(async () => {
        // Steps just past the minute between two checks. It is repeated because the minute only
        // starts when the previous check has ended, so one step may come too early.
        await page.clock.runFor(61_000);
        await check();
      }).toPass();
    const update = page.getByText("Update ke versi 2.0.0");
    // Ends the maintenance and announces build 2 in one answer, so one notice has to give way to
    // the other.
    await market.config(version(false, 2));
    await afterNextLook(() => expect(update).toBeVisible({ timeout: 1000 }));
    await expect(page.getByText("Velunda sedang ada maintenance")).toBeHidden();
    // Acts as if the update had been installed. The cover must then go at a later check, without a
    // new start.
    await page.evaluate(() => window.sandbox?.setBuildNumber(2));
    await afterNextLook(() => expect(update).toBeHidden({ timeout: 1000 }));
  });
});

test.describe("slow or lost connection", () => {
  test("keeps the app covered until the internet connection returns, even after “back” and a retry", async ({
    page,
  }) => {
    await openMain(page);
    await page.evaluate(() => window.sandbox?.setOnline(false));
    await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
    // Neither this nor the retry may uncover the app, since the device is still offline.
    await page.goBack();
    await page.getByRole("button", { name: "Coba lagi" }).click();
    await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
    await page.evaluate(() => window.sandbox?.setOnline(true));
    await expect(page.getByText("Yah, Internetnya Mati")).toBeHidden();
    await expect(menu(page)).toBeVisible();
  });

  test("loads the page when the connection returns after a start without internet", async ({ page }) => {
    await page.addInitScript(() => {
      // Sets the offline state only when none is stored, because the script runs again at every
      // load and must not undo a connection that has returned.
      sessionStorage["velunda-sandbox"] ??= JSON.stringify({ online: false });
    });
    await page.goto("/feeds");
    await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
    await page.evaluate(() => window.sandbox?.setOnline(true));
    await expect(page.getByText("Yah, Internetnya Mati")).toBeHidden();
    await expect(page.getByRole("article").first()).toBeVisible();
  });

  // Needs an auction that is still running. The choice is made once, when the tests are loaded.
  const sold = findProduct(({ bidding }) => bidding && bidding.endsAt > Date.now());
  const certified = `storeId=${storeExamples.certified}&initialTabIndex=0&isCertified=true`;
  // In each row, “late” is the request to hold back, “brings” is a button that appears with its
  // answer, and “below” is a text further down that would be pushed away if no room had been kept.
  for (const { url, late, brings, below } of [
    { url: `/store-seller-detail?${certified}`, late: "feed/certified/detail/*", brings: "Chat", below: "Produk" },
    { url: "/snatch-product", late: "home/snatch?*", brings: sold.title, below: "Segera Berakhir" },
    { url: `/product?product_id=${sold.id}`, late: "__sandbox/live?*", brings: "Top Bid Tikung", below: "klik disini" },
  ])
    test(`causes no layout shift on ${url.split("?")[0]} when content arrives late`, async ({ page, signIn }) => {
      await signIn();
      // Set up before the page opens, so that the request can't slip through. Calling the result
      // releases the answer.
      const answer = await holdBack(page, `**/${late}`);
      await page.goto(url);
      const mark = page.getByText(below, { exact: true });
      await expect(mark).toBeVisible();
      const before = await mark.boundingBox();
      answer();
      await expect(page.getByRole("button", { name: brings, exact: true }).first()).toBeVisible();
      // Measured only after the late content is visible. A shift from 400 to 402 pixels passes as
      // rounding, while one to 403 fails.
      expect(Math.abs((await mark.boundingBox())!.y - before!.y)).toBeLessThan(3);
    });

  test("covers the app when the connection is lost, but not when it is slow", async ({ page }) => {
    await page.clock.install();
    await openMain(page);
    // Only sends the event by which a browser reports a change. The result of the probe below then
    // decides whether the app is covered.
    const changeNetwork = (to: "online" | "offline") =>
      page.evaluate((name) => void dispatchEvent(new Event(name)), to);

    // Listens before the event is sent, so that the probe it causes isn't missed. That probe stays
    // unanswered, which stands for a slow connection: two timeouts and the pause make 5 + 1 + 5 =
    // 11 seconds, within the 15 that pass below.
    const silent = page.waitForRequest("**/__sandbox/probe");
    await page.route("**/__sandbox/probe", () => {});
    await changeNetwork("online");
    await silent;
    // longer than two checks with a timeout of 5 seconds each, and the pause of 1 second between them
    for (let second = 0; second < 15; second++) await page.clock.runFor(1000);
    await expect(page.getByText("Yah, Internetnya Mati")).toBeHidden();

    // The route added last takes precedence, so probes now fail at once instead of staying silent.
    await page.route("**/__sandbox/probe", (route) => route.abort());
    await changeNetwork("offline");
    // Moves the clock in small steps, since the failed probes and the timers between them take
    // turns.
    await expect(async () => {
      await page.clock.runFor(1000);
      await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible({ timeout: 500 });
    }).toPass();
  });
});

/** Encrypts a target as shared links contain it, with Node's own cipher. */
function encipher(target: string): string {
  // The key and the start value come from the sandbox's settings, as the app can only read a link
  // made with the values it uses itself.
  const { cipherKey, cipherIv } = readSandboxSettings();
  const cipher = createCipheriv("aes-256-ctr", cipherKey, cipherIv);
  // This mode adds no padding, so the encrypted bytes are as many as the target's: the 17 of
  // “ref=produk&data=7” become 24 characters of Base64.
  const text = Buffer.concat([cipher.update(target), cipher.final()]).toString("base64");
  // A slash would split the link into further path segments, so it is replaced, as is the plus
  // sign. The app has to reverse both before decoding.
  return text.replaceAll("/", "~").replaceAll("+", "-");
}
