/*
 * Tests the calls under `/__sandbox` from the outside. Each test gets a new sandbox, changes it
 * through `steer`, and then looks for the effect where the app would see it: in the marketplace's
 * responses through `app`, or in the log, the live values and the event stream. Many tests depend
 * on the order and number of their calls, because rules with `times` are used up and the
 * marketplace's calls are logged.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { createSandbox, type Sandbox } from "./app";
import { Tester } from "./tester";

let sandbox: Sandbox;
let app: Tester;
beforeEach(() => {
  sandbox = createSandbox();
  app = new Tester(sandbox);
});

/**
 * A body turns the call into a POST, which is why a reset passes `{}`. A refusal isn't thrown: the
 * caller gets its JSON with `success: false` like any other answer.
 */
const steer = async (call: string, body?: object) => {
  const response = await sandbox.request(`/__sandbox/${call}`, {
    method: body ? "POST" : "GET",
    body: body && JSON.stringify(body),
  });
  return response.json();
};

describe("rules", () => {
  const rule = { method: "GET", path: "/feed/public/7" };
  const call = () => app.get("/feed/public/7");

  test("with `times` answer that many calls, then the marketplace answers again", async () => {
    await steer("rules", { ...rule, times: 2, status: 404, body: { success: false, message: "Hilang" } });
    expect(await call()).toEqual({ status: 404, body: { success: false, message: "Hilang" } });
    // This call uses up the second of the two `times`. It shows that a rule's path, which names no
    // version, covers version 2 as well as version 1.
    expect((await app.get("/v2/feed/public/7")).status).toBe(404);
    expect((await call()).body.data.id).toBe(7);
  });

  test("with `times` are used up first, in their order; of the others, the newest applies", async () => {
    await steer("rules", { ...rule, status: 500 });
    await steer("rules", { ...rule, status: 503 });
    await steer("rules", { ...rule, status: 408, times: 1 });
    await steer("rules", { ...rule, status: 902, times: 1 });
    // The two rules with `times: 1` answer first, 408 and then 902. After that, 503 answers every
    // further call, because it was added after 500.
    expect([(await call()).status, (await call()).status, (await call()).status, (await call()).status]).toEqual([
      408, 902, 503, 503,
    ]);
  });

  // Only a `*` at the end widens a path: `/home` alone doesn't cover what lies below it. Paths are
  // compared without their version, so a rule that names `/v1` doesn't match, and the query of the
  // call plays no part.
  test.each([
    ["/home/under5", "apply", true],
    ["/home/*", "apply", true],
    ["*", "apply", true],
    ["/home", "don't apply", false],
    ["/home/under50", "don't apply", false],
    ["/v1/home/under5", "don't apply", false],
  ])("with the path %s %s to /home/under5", async (path, _, isAnswered) => {
    await steer("rules", { path, status: 500 });
    expect((await app.get("/home/under5?page=1")).status).toBe(isAnswered ? 500 : 200);
  });

  test("apply only to calls with their method", async () => {
    await steer("rules", { method: "POST", path: "/feed/public/7", status: 500 });
    expect((await call()).status).toBe(200);
  });

  test("can answer with text that isn't JSON, and with null", async () => {
    await steer("rules", { ...rule, times: 1, status: 502, body: "<html>Bad Gateway</html>" });
    await steer("rules", { ...rule, times: 1, status: 500, body: null });
    // Read without `app`, because `Tester` parses every body as JSON and would throw at this text.
    // The call uses up the first rule, which leaves the one with null for the next call.
    const response = await sandbox.request("/v1/feed/public/7");
    expect([response.status, await response.text()]).toEqual([502, "<html>Bad Gateway</html>"]);
    expect(await call()).toEqual({ status: 500, body: null });
  });

  test("with only a delay return the marketplace's response late, with the data at the time of the request", async () => {
    await steer("rules", { path: "/feed/search/most", delay: 60, times: 1 });
    const start = performance.now();
    // Not awaited yet, so that the three searches below run while this response is being held
    // back.
    const late = app.get("/feed/search/most");
    for (let i = 0; i < 3; i++) await app.get("/feed?search=kartu+pokemon&page=1");
    const before = (await late).body.data[0].total;
    // A little less than the delay of 60, so that an inexact timer doesn't fail the test.
    expect(performance.now() - start).toBeGreaterThan(55);
    // The rule is used up, so this answer comes without its delay. It counts the three searches,
    // while the late one doesn't: had the late response been made after the delay, `before` would
    // already include them and the sum would be too high.
    expect((await app.get("/feed/search/most")).body.data[0].total).toBe(before + 3);
  });

  test("can cut the connection", async () => {
    await steer("rules", { ...rule, drop: true });
    // "error" is the type that the Fetch standard gives to a network error, as opposed to a
    // response with an error status.
    expect((await sandbox.request("/v1/feed/public/7")).type).toBe("error");
  });

  test("with `acts` let the marketplace make the change, and replace only its response", async () => {
    const phone = await app.signIn("pembeli@velunda.test");
    const change = { old_pin: "123456", new_pin: "246810", new_pin_confirmation: "246810" };
    await steer("rules", { path: "/profile/pin/change", times: 1, acts: true, status: 504, body: null });
    expect(await phone.post("/profile/pin/change", change)).toEqual({ status: 504, body: null });
    // The same change fails the second time because the old PIN is no longer 123456. So the first
    // call did change it, in spite of its 504.
    expect((await phone.post("/profile/pin/change", change)).body.message).toContain("PIN salah.");
  });

  test.each([
    [{ status: 404 }, "`path`"],
    [{ path: "/feed/*/7" }, "`path`"],
    [{ path: "/feed", times: 0 }, "`times`"],
    [{ path: "/feed", status: "404" }, "`status`"],
  ])("such as %o are refused with a message about %s", async (wrong, message) => {
    // The refusal names the wrong field, here a missing path, a `*` in the middle, zero `times`
    // and a status given as text.
    expect(await steer("rules", wrong)).toMatchObject({ success: false, message: expect.stringContaining(message) });
  });
});

test("logs the fields of forms and JSON, and the names and sizes of files", async () => {
  const upload = new FormData();
  upload.append("name", "Kartu");
  upload.append("multifile[0]", new File(["abc"], "depan.jpg", { type: "application/octet-stream" }));
  await app.post("/login", { email: "a@b.c", password: "x" });
  await sandbox.request("/v2/order?x=1", {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: '{"amount":5}',
  });
  await sandbox.request("/v1/product/upload", { method: "POST", body: upload });

  // The array must have exactly these three entries, so the `steer` call itself isn't logged.
  // Within an entry, fields that aren't listed may differ. The last two requests bypass `Tester`
  // and carry no signature.
  expect(await steer("requests")).toMatchObject([
    { method: "POST", path: "/login", fields: { email: "a@b.c" }, signed: true },
    { path: "/order", query: { x: "1" }, fields: { amount: 5 }, signed: false },
    {
      path: "/product/upload",
      fields: { name: "Kartu" },
      files: [{ name: "multifile[0]", filename: "depan.jpg", size: 3 }],
    },
  ]);
});

test("refuses a call with wrong parameters, changes nothing, and logs the faults", async () => {
  await app.signIn("pembeli@velunda.test");
  const refused = await app.post("/cart", { product_id: "7", colour: "red" });
  const faults = ["colour tidak dikenal", "is_checked wajib diisi"];
  expect(refused).toEqual({
    status: 422,
    body: { success: false, message: `Permintaan tidak sesuai: ${faults.join("; ")}.` },
  });
  // This call also adds the third entry, without faults, to the log that is checked next. The
  // first entry is the sign-in.
  expect((await app.get("/notification")).body.data.cart).toBe(0);
  expect(await steer("requests")).toMatchObject([{ faults: [] }, { path: "/cart", faults }, { faults: [] }]);
});

test("a reset restores the first data, and clears the rules and the log", async () => {
  await app.signIn("pembeli@velunda.test");
  const wished = async () => (await app.get("/wishlist")).body.data.data.map(({ id }: { id: number }) => id);
  const first = await wished();
  await app.post("/wishlist/100");
  await steer("rules", { path: "*", status: 500 });
  await steer("live", { path: "bidder/7", value: 1 });
  await steer("config", { giveaway: "1" });
  await steer("reset", {});

  // The log must be read before `wished` runs again, because that call would be logged.
  expect(await steer("requests")).toEqual([]);
  expect(await steer("live?path=bidder/7")).toBeNull();
  expect((await steer("config")).giveaway).toBe('{"show":false}');
  // The rule for `*` would answer with 500 here if it had survived. The tester needn't sign in
  // again, because the token itself carries the member's id and signature.
  expect(await wished()).toEqual(first);
});

describe("the device", () => {
  test("receives a changed live value, and also a push message that was sent before it listened", async () => {
    await steer("push", { when: "foreground", title: "Pesanan", data: { category: "order_chats" } });
    const stream = (await sandbox.request("/__sandbox/events")).body?.pipeThrough(new TextDecoderStream()).getReader();
    await steer("live", { path: "/bidder/7", value: { a: 1 } });

    // Each read yields one event: first the push message that was kept, then the live value.
    const heard = [await stream?.read(), await stream?.read()].map((part) => part?.value);
    expect(heard[0]).toContain('event: push\ndata: {"when":"foreground","title":"Pesanan",');
    // The device reports the path without the slash with which it was set.
    expect(heard[1]).toBe('event: live\ndata: {"path":"bidder/7","value":{"a":1}}\n\n');
    await stream?.cancel();
  });

  test("gets a push message when a seller moves an order on", async () => {
    const unpaid = [...sandbox.world.orders.values()].find(
      (order) => order.status === "unpaid" && order.parcels.length,
    );
    // Switched off before the payment, so that the seller doesn't act yet and the first read gets
    // the message about the payment alone.
    await steer("transfers", { after: null });
    await steer(`orders/${unpaid?.id}`, { status: "paid" });
    const stream = (await sandbox.request("/__sandbox/events")).body?.pipeThrough(new TextDecoderStream()).getReader();
    await stream?.read(); // the push message about the payment
    await steer("transfers", { after: 0 });
    await app.get("/feed/public/7");
    expect((await stream?.read())?.value).toContain(`status_transaction`);
    await stream?.cancel();
  });

  // The data may be given as fields or already wrapped as JSON text. Both forms arrive as the same
  // text under `data`.
  test.each([{ category: "x" }, { data: '{"category":"x"}' }])(
    "gets the push message %j, which opened the app, only once",
    async (data) => {
      await steer("push", { when: "launch", data });
      expect(await steer("launch")).toEqual({ when: "launch", data: { data: '{"category":"x"}' } });
      expect(await steer("launch")).toBeNull();
    },
  );

  test("reads live values at paths above and below the path that was set", async () => {
    await steer("live", { path: "bidder/7/a", value: { amount: "5" } });
    await steer("live", { path: "bidder/7/b", value: { amount: "6" } });
    await steer("live", { path: "bidder/7/a", value: null });
    expect(await steer("live?path=bidder")).toEqual({ 7: { b: { amount: "6" } } });
    expect(await steer("live?path=bidder/7/b/amount")).toBe("6");
    await steer("live", { path: "bidder/7/b", value: null });
    // Removing the last value also removes the emptied levels above it: the answer is null, not `{
    // 7: {} }`.
    expect(await steer("live?path=bidder")).toBeNull();
  });
});
