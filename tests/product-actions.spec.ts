/*
 * Drives a product's page in a browser: cart, wishlist, sharing, variants, checkout, game items
 * and bids. The products are chosen once, when the module loads, and the tests share them. A test
 * typically sets up the market, opens a product, taps, and then compares what the page shows with
 * the requests the market recorded. Rules that delay, drop or replace an answer have to be in
 * place before the tap that causes the request, or the real answer wins.
 */
import { onAnotherPhone, wishFor } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Stock of 4 with owner 3 passes; stock of 3 or owner 2 fails. Without a store the result is
 * undefined, not false, so use it as a truthy test.
 */
const isOnSale = (product: { stock: number; store?: { owner: { id: number } } }) =>
  product.stock > 3 && product.store && product.store.owner.id > 2;
const goods = findProduct((product) => isOnSale(product) && !product.game && !product.variants);
/**
 * The checkout test expects a quantity of "2", which comes from this minimum.
 */
const inPairs = findProduct((product) => isOnSale(product) && !product.game && product.minimumBuy === 2);
const item = findProduct((product) => isOnSale(product) && product.game?.sells === "Item");
/**
 * The comparison is by object identity, so item has to be found first. The test with two game
 * items needs two different products.
 */
const otherItem = findProduct((product) => isOnSale(product) && product.game?.sells === "Item" && product !== item);
/**
 * The bidding has to be running at load time and have no bids yet. The bid test counts on that:
 * one rival and the member give exactly 2 bids.
 */
const sold = findProduct(({ bidding }) => bidding && bidding.endsAt > Date.now() && !bidding.bids.length);

/**
 * Merely having a game selects the other route; its contents don't matter here.
 */
const open = (page: Page, { id, game }: { id: number; game?: object }) =>
  page.goto(`/${game ? "product-account-item" : "product"}?product_id=${id}`);
/**
 * Playwright ignores exact when the name is a pattern, so a RegExp matches any part of the name
 * unless it has its own anchors.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
/** The second cart button: the first is in the header. */
const addToCart = (page: Page) => button(page, "Keranjang").nth(1);
const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });

test("adds a product to the cart once, and offers to open the cart", async ({ page, market, signIn }) => {
  await signIn();
  // The product has no variants, so the tap on the cart button needs no further choice.
  await open(page, goods);
  // the response arrives between the taps
  await addToCart(page).dblclick({ delay: 100 });
  await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeVisible();
  // toMatchObject compares the length of an array too, so a second request from the double tap
  // would fail here, while additional fields in the one request are allowed.
  expect(await market.requests("POST", "/cart")).toMatchObject([
    { fields: { product_id: String(goods.id), is_checked: "1" } },
  ]);
  // The first cart button is the one in the header, and its text is the number of products in the
  // cart.
  await expect(button(page, "Keranjang").first()).toHaveText("1");
  await button(page, "Lihat Keranjang").click();
  await expect(title(page, "Keranjang")).toBeVisible();
  await expect(button(page, "Lihat Keranjang")).toBeHidden();
});

const cart = { path: "/cart", button: addToCart };
/**
 * The path contains the id of goods, so this entry works only while the page shows that product.
 */
const wishlist = { path: `/wishlist/${goods.id}`, button: (page: Page) => button(page, "Wishlist").first() };
// Each row pairs a bad answer with the button that receives it. A refusal shows the server's own
// message. An answer that isn't the expected JSON, or none at all, must be reported as uncertain,
// because the server may have carried out the request.
for (const { trouble, answer, said, to } of [
  {
    trouble: "the cart refuses a product",
    answer: { status: 422, body: { success: false, message: "Stok habis." } },
    said: "Stok habis.",
    to: cart,
  },
  {
    trouble: "the wishlist refuses a product",
    answer: { body: { success: false, message: "Tidak bisa." } },
    said: "Tidak bisa.",
    to: wishlist,
  },
  {
    trouble: "a Wi-Fi login page responds in place of the cart",
    answer: { body: "<h1>Login WiFi</h1>" },
    said: /^Koneksi terputus, jadi belum tentu berhasil/,
    to: cart,
  },
  {
    trouble: "the wishlist sends no response",
    answer: { drop: true as const },
    said: /^Koneksi terputus, jadi belum tentu berhasil/,
    to: wishlist,
  },
]) {
  test(`shows an error when ${trouble}`, async ({ page, market, signIn }) => {
    await signIn();
    await open(page, goods);
    // The path comes from the same entry as the button tapped below, so the rule hits exactly that
    // request.
    await market.rule({ method: "POST", path: to.path, ...answer });
    await to.button(page).click();
    await expect(page.getByText(said)).toBeVisible();
    await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeHidden();
    // This is checked for the cart rows as well: no failure may leave the heart filled.
    await expect(wishlist.button(page)).toHaveAttribute("aria-pressed", "false");
    // The button has to be usable again, so that the buyer can retry.
    await expect(to.button(page)).toBeEnabled();
  });
}

// A null email means that the test skips signing in and stays a guest.
for (const { who, email, arrives } of [
  { who: "a guest to sign in", email: null, arrives: "/auth" },
  { who: "a new member to complete the profile", email: "baru@velunda.test", arrives: "/complete-profile" },
]) {
  test(`asks ${who} before a purchase or a bid, and adds nothing to the cart`, async ({ page, market, signIn }) => {
    if (email) await signIn(email);
    // "as const" keeps each pair a tuple, so product and name get separate types instead of a
    // union of both.
    for (const [product, name] of [
      [goods, "Keranjang"],
      [goods, "Beli Sekarang"],
      [item, "Beli Sekarang"],
      [sold, /Tikung$/],
    ] as const) {
      // The previous tap led away from the product, so each round opens its product afresh.
      await open(page, product);
      // Wait for the product first: last() takes whatever matches at that moment, which could be
      // the header's cart button on a page that is still loading.
      await expect(page.getByRole("heading", { name: product.title })).toBeVisible();
      // Without exact, a string matches part of a name. The double tap checks that a second tap
      // doesn't disturb the redirection.
      await page.getByRole("button", { name }).last().dblclick();
      await expect(page).toHaveURL(new RegExp(`${arrives}$`));
    }
    // This covers all four rounds, since the market's record spans the whole test.
    expect(await market.requests("POST", "/cart")).toEqual([]);
  });
}

test("changes the heart once for a double tap, and back with the next tap", async ({ page, market, signIn }) => {
  await signIn();
  await open(page, goods);
  const heart = button(page, "Wishlist").first();
  const path = `/wishlist/${goods.id}`;
  // The answer takes 300 ms, so the second tap lands while the first request is still under way.
  await market.rule({ method: "POST", path, delay: 300 });
  await heart.dblclick();
  await expect(heart).toHaveAttribute("aria-pressed", "true");
  // With two requests the second could undo the first, so the number is checked in addition to the
  // state of the heart.
  expect(await market.requests("POST", path)).toHaveLength(1);
  await heart.click();
  await expect(heart).toHaveAttribute("aria-pressed", "false");
});

test("copies a product's name and link for sharing", async ({ page, context, signIn }) => {
  // Reading the clipboard from the page needs permission, otherwise readText below is rejected.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await signIn();
  await open(page, goods);
  await button(page, "Share").first().click();
  await expect(page.getByText("Link produk berhasil disalin.")).toBeVisible();
  const text = await page.evaluate(() => navigator.clipboard.readText());
  expect(text).toContain(`"${goods.title}"`);
  // The text must end with an empty line and the link, whose last part after /web/ has at least 20
  // characters without a space.
  expect(text).toMatch(/\n\nhttp:\S+\/web\/\S{20,}$/);
  await expect(page.getByRole("status", { name: "Loading" })).toBeHidden();
});

test("puts the chosen variant into the cart after the variants failed to load", async ({ page, market, signIn }) => {
  const {
    id,
    title: name,
    variants,
  } = findProduct((product) => isOnSale(product) && product.variants && product.id > 100);
  // The first combination goes into the wishlist. Tapping "Putih" changes just the colour, and the
  // cart must then receive the third combination. The fallback to an empty list satisfies the
  // types.
  const [first, , third] = variants?.combinations ?? [];
  await wishFor(market, id, first?.id);
  await signIn();
  // The first two attempts to load the variants get no response, and later ones succeed. This
  // makes the error appear first and still lets the sheet work afterwards.
  await market.rule({ method: "GET", path: `/feed/${id}/product-variant`, times: 2, drop: true });
  await page.goto("/profile/wishlist");
  await page.getByRole("button", { name, exact: true }).click();

  await addToCart(page).click();
  await expect(page.getByText(/^Varian produk gagal dimuat/)).toBeVisible();
  const sheet = page.getByRole("group", { name: "Warna" });
  await page.getByText("Pilih Variant").click();
  await sheet.getByRole("button", { name: "Putih" }).click();
  // While the sheet is open its cart button comes after those of the page, hence last().
  await button(page, "Keranjang").last().click();
  await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeVisible();
  await expect(sheet).toBeHidden();
  // The sheet is gone but the product page is still there, so the purchase didn't lead away from
  // it.
  await expect(page.getByText("Pilih Variant")).toBeVisible();
  // The id of the third combination proves that the new choice was sent and not the one saved in
  // the wishlist.
  expect(await market.requests("POST", "/cart")).toMatchObject([{ fields: { product_variant_id: String(third?.id) } }]);
});

test("goes on with a purchase when the variants load after the tap, even before the profile", async ({
  page,
  market,
  signIn,
}) => {
  const varied = findProduct((product) => isOnSale(product) && product.variants && product.id > 100);
  await signIn();
  // Both products get their variants 2.5 seconds late, which leaves time to tap before it is known
  // whether a choice is needed.
  for (const product of [goods, varied])
    await market.rule({ method: "GET", path: `/feed/${product.id}/product-variant`, delay: 2_500 });
  // For a product without variants, the tap has to end in the cart with no further action.
  await open(page, goods);
  await addToCart(page).click();
  await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeVisible();

  // The profile now takes 3.5 seconds and the variants 2.5, so the variants arrive about a second
  // earlier. open() loads the page anew, which makes the app ask for both again.
  await market.rule({ method: "GET", path: "/profile", delay: 3_500 });
  await open(page, varied);
  await button(page, "Beli Sekarang").click();
  await expect(page.getByRole("group", { name: "Warna" })).toBeVisible();
  // The message about variants that failed to load starts with these words; slow loading must not
  // be mistaken for a failure.
  await expect(page.getByText(/^Varian produk/)).toHaveCount(0);
});

// The guest is stopped before a cart request is sent. The member's request is sent and refused,
// because the session has ended. Both must come back to the same choice.
for (const isMember of [false, true]) {
  const who = isMember ? "a member signs in after an expired session" : "a guest signs in";
  test(`keeps the variant chosen for the cart while ${who}`, async ({ page, market, signIn }) => {
    const product = findProduct((one) => isOnSale(one) && one.variants && one.id > 100);
    const [first, , third] = product.variants?.combinations ?? [];
    if (isMember) {
      await signIn();
      await market.rule({ method: "POST", path: "/cart", ...sessionEnded });
    }
    // The link preselects the first combination, so finding "Putih" pressed after signing in can't
    // be a default.
    await page.goto(`/product?product_id=${product.id}&product_variant_id=${first?.id}`);
    await page.getByText("Pilih Variant").click();
    const white = page.getByRole("group", { name: "Warna" }).getByRole("button", { name: "Putih" });
    await white.click();
    await button(page, "Keranjang").last().click();
    await signInAs(page);
    await expect(white).toHaveAttribute("aria-pressed", "true");
    // The number of requests so far, 1 for the member and 0 for the guest, marks where the next
    // attempt begins.
    const refused = await market.requests("POST", "/cart");
    expect(refused).toHaveLength(isMember ? 1 : 0);
    await button(page, "Keranjang").last().click();
    await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeVisible();
    // slice skips the refused request: slice(1) leaves the member's second attempt, slice(0) the
    // guest's first.
    const [added] = (await market.requests("POST", "/cart")).slice(refused.length);
    expect(added).toMatchObject({ fields: { product_variant_id: String(third?.id) } });
  });
}

test("opens one checkout for a double tap, with the minimum quantity", async ({ page, market, signIn }) => {
  await signIn();
  await open(page, inPairs);
  const path = `/order/snatch/checkout/${inPairs.id}`;
  // The rule has no limit on its uses, so the later checkout in this test is slow as well.
  await market.rule({ method: "GET", path, delay: 2000 });
  await button(page, "Beli Sekarang").dblclick();
  await expect(title(page, "Beli Sekarang")).toBeVisible();
  // One entry means one checkout for two taps. Query values are text, so the minimum of 2 appears
  // as "2".
  expect(await market.requests("GET", path)).toMatchObject([{ query: { addressId: "1", qty: "2" } }]);
  await page.goBack();

  // a buyer who opens another page while the checkout is loading stays there
  await button(page, "Beli Sekarang").click();
  await page
    .getByRole("button", { name: /^Diskusi/ })
    .last()
    .click();
  await expect(title(page, "Peraturan Diskusi")).toBeVisible();
  // 2500 ms is longer than the checkout's delay of 2000 ms, so a late answer would have replaced
  // the page by now. The same check before and after the wait shows that it didn't.
  await page.waitForTimeout(2500);
  await expect(title(page, "Peraturan Diskusi")).toBeVisible();
});

test("asks for a missing address, and reports a failure to load the addresses", async ({ page, market, signIn }) => {
  await signIn();
  await open(page, goods);
  // Just one request is dropped, so the failure and the empty list can be tested one after the
  // other.
  await market.rule({ method: "GET", path: "/profile/address", times: 1, drop: true });
  await button(page, "Beli Sekarang").click();
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  // A successful but empty list is a different case from a failure: the buyer is asked to add an
  // address.
  await market.rule({ method: "GET", path: "/profile/address", body: { success: true, data: [] } });
  await button(page, "Beli Sekarang").click();
  await button(page, "Tambah Alamat").click();
  await expect(page).toHaveURL(/\/add-address$/);
});

test("doesn't use the player's details for another game item", async ({ page, market, signIn }) => {
  // Both items go into the wishlist before it is opened, so that one visit offers two purchases.
  await wishFor(market, otherItem.id);
  await wishFor(market, item.id);
  await signIn();
  await page.goto("/profile/wishlist");
  await button(page, "Beli Sekarang").first().click();
  // A locator is looked up again at each use, so this one also finds the button in the form of the
  // second item.
  const buy = button(page, "Beli Sekarang").last();
  await expect(buy).toBeDisabled();
  const player = page.getByRole("textbox", { name: "ID Pemain" });
  await player.fill("1234-AB");
  await expect(player).toHaveValue("1234-AB");
  const server = page.getByRole("textbox", { name: "Server" });
  // A blank server counts as missing, so the button has to stay disabled until real text is
  // entered.
  await server.fill(" ");
  await expect(buy).toBeDisabled();
  await server.fill("Asia 2");
  await buy.click();
  await expect(title(page, "Pembayaran")).toBeVisible();

  // The first step leaves the payment for the form, the second leaves the form for the wishlist.
  await page.goBack();
  await page.goBack();
  await button(page, "Beli Sekarang").nth(1).click();
  // A disabled button shows that the form started empty; with the first player's details kept, it
  // would be enabled.
  await expect(buy).toBeDisabled();
});

test("shows new bids at once, and sends, ranks and cancels the member's own bid", async ({ page, market, signIn }) => {
  // Live bids are stored under the product, with the buyer's id as the last part. Writing to /50
  // again therefore replaces the rival's bid.
  const node = `sandbox/bid-lists/${sold.id}`;
  const rival = (amount: string) => ({ buyer_id: 50, amount, name: "Raka Wijaya", updated_at: "2024-05-01 10:00:00" });
  await signIn();
  await open(page, sold);
  await expect(page.getByRole("button", { name: /^Harga Terjual/ })).toBeVisible();
  // The bid is pushed without reloading the page, so the new label below must come from the live
  // update.
  await market.live(`${node}/50`, rival("60000"));
  await page.getByRole("button", { name: /^Penikung Tertinggi Rp60.000 Tikung/ }).click();

  const send = button(page, "Tikung Barang");
  const amount = page.getByRole("textbox", { name: "Harga tikung kamu" });
  // 49999 keeps the button disabled, while 75000 can be sent but is rejected as 1.5 times 50000.
  // 100000 is twice 50000 and passes.
  await amount.fill("49999");
  await expect(send).toBeDisabled();
  await amount.fill("75000");
  await send.click();
  await expect(page.getByText("Tikung hanya berlaku kelipatan Rp50.000.")).toBeVisible();
  await button(page, "Tutup").last().click();
  await amount.fill("100000");
  await market.rule({ method: "POST", path: `/order/snatch/bid/${sold.id}`, delay: 300 });
  await send.dblclick();
  await expect(button(page, "Lihat Produk")).toBeVisible();
  // "back" closes the confirmation and the form for the bid, and leads to the product
  await page.goBack();
  // The record includes the attempt with 75000, which leaves one request for the double tap.
  expect(await market.requests("POST", `/order/snatch/bid/${sold.id}`)).toHaveLength(2);
  await expect(page.getByRole("button", { name: /Rank 1 Rp100.000/ })).toBeVisible();

  // The rival now exceeds the member's 100000, so the member drops from rank 1 to rank 2.
  await market.live(`${node}/50`, rival("150000"));
  await expect(page.getByRole("button", { name: /Rank 2 turun Rp150.000/ })).toBeVisible();
  await page.getByRole("button", { name: "Top Bid Tikung" }).click();
  await expect(page.getByText("dari total 2 bid")).toBeVisible();
  await page.keyboard.press("Escape");

  await button(page, "Lainnya").click();
  await button(page, "Batalkan Bid").click();
  // The confirmation has a button with the same name, and it comes last.
  await button(page, "Batalkan Bid").last().click();
  await expect(page.getByText("Bid Berhasil Dibatalkan")).toBeVisible();
  await button(page, "Tutup").last().click();
  await expect(page.getByRole("button", { name: /^Harga Terjual.*Tikung$/ })).toBeVisible();
});

// Nobody signs in here, which is why the product comes from the public path.
test("loads the result when the bidding ends", async ({ page, market }) => {
  await open(page, sold);
  await expect(page.getByText(/sebelum .*s$/)).toBeVisible();
  const path = `/feed/public/${sold.id}`;
  const product = { id: sold.id, name: sold.title, stock: 0, data_bidders: [{ buyer_id: 50, amount: "60000" }] };
  // The rule is added after the first load, so the result can reach the page only through a new
  // request.
  await market.rule({ method: "GET", path, body: { success: true, data: { ...product, product_sale: 60_000 } } });
  // 60 hours ahead, expected to be past the end of the bidding.
  const later = new Date(Date.now() + 60 * 3_600_000).toISOString();
  // The function runs inside the page and can't see variables of the test, so the time is passed
  // as an argument.
  await page.evaluate((now) => window.sandbox?.setNow(now), later);
  await expect(page.getByRole("button", { name: "Harga Terjual Rp60.000 Tikung Berakhir" })).toBeVisible();
});

test("blocks bids after the end, and shows the win even if the server is late", async ({ page, market, signIn }) => {
  await signIn();
  const { snatch_duration: end } = await onAnotherPhone(market, ["GET", `/feed/${sold.id}`]);
  // Sets the page's clock relative to the end of the bidding. The end has no time zone and is read
  // as UTC+7: "2024-05-01 10:00:00" with 0 seconds becomes 03:00:00 UTC, and with -60 it becomes
  // 02:59:00.
  const at = (seconds: number) => {
    const time = new Date(Date.parse(`${end.replace(" ", "T")}+07:00`) + seconds * 1000);
    return page.evaluate((now) => window.sandbox?.setNow(now), time.toISOString());
  };
  await page.goto(`/product/product-bid?product_id=${sold.id}`);
  await page.getByRole("textbox", { name: "Harga tikung kamu" }).fill("100000");
  const send = button(page, "Tikung Barang");
  await expect(send).toBeEnabled();
  // The exact end already counts as over, even with a valid amount in the form.
  await at(0);
  await expect(page.getByText("Masa waktu tikung telah berakhir.")).toBeVisible();
  await expect(send).toBeDisabled();

  // Back to a minute before the end, so that the product opens with its countdown running.
  await at(-60);
  await open(page, sold);
  await expect(page.getByText(/sebelum .*s$/)).toBeVisible();
  const path = `/feed/${sold.id}`;
  const product = { id: sold.id, name: sold.title, stock: 0, data_bidders: [{ buyer_id: 1, amount: "100000" }] };
  // The first answer after the end names the member as highest bidder but lacks your_bid, as from
  // a server that hasn't settled the result yet.
  await market.rule({ method: "GET", path, times: 1, body: { success: true, data: product } });
  // Start waiting before the clock moves, or a quick response could be missed.
  const answer = page.waitForResponse(new RegExp(`${path}$`));
  await at(3);
  await answer;
  await expect(button(page, /^Harga Terjual .* Tikung Berakhir$/)).toBeVisible();
  const your_bid = { rank: 1, amount: "100000", payment_status: 2 };
  await market.rule({ method: "GET", path, body: { success: true, data: { ...product, your_bid } } });
  // About a minute later the page must have asked again by itself, since nothing is tapped; the
  // checkout button depends on your_bid in this second answer.
  await at(65);
  await expect(button(page, "Checkout Now")).toBeVisible();
});
