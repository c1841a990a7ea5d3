/*
 * Tests the checkout of phone credit, game top-ups and vouchers, and the later completion of a
 * paid order. The first test runs a table of orders in new sandboxes, and the second moves the
 * clock instead of waiting.
 */
import { expect, test, vi } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";

const enter = (sandbox = createSandbox()) => new Tester(sandbox).signIn("pembeli@velunda.test");

// Each row holds a title, a product's id, the recipient's data and the amount to pay. An amount of
// null means that the order must be refused.
test.each([
  ["sells phone credit for a number of the same company", 1, ["6281234567001"], 11_500],
  ["refuses phone credit for a number of another company", 1, ["6285612345678"], null],
  ["refuses a phone number without the country code", 1, ["081234567001"], null],
  ["sells a game top-up for a player and a server, with the discount and the fee", 122, ["8127734", "srv-2"], 63_500],
  ["refuses a game top-up for an unknown server", 122, ["8127734", "Asia"], null],
  ["refuses a game top-up without a server", 122, ["8127734"], null],
  ["sells a voucher without further details", 151, undefined, 41_000],
  ["refuses phone credit that is sold out", 5, ["6281234567001"], null],
])("%s", async (_, id, additional_data, amount) => {
  const order = { payment_method: "BCA_VA", additional_data, is_using_balance: "false" };
  const { body } = await (await enter()).postJson(`/voucher-topup/checkout/${id}`, order);
  expect(body.success ? body.data.amount : null).toBe(amount);
});

test("completes a paid top-up after a while", async () => {
  const sandbox = createSandbox();
  const app = await enter(sandbox);
  // Replaces only `Date`, so real timers and promises keep working while the test sets the time.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 1000 });
  // Marks the buyer's PIN as proven before the order is paid from the balance.
  sandbox.world.provenPins.add(sandbox.world.users.get(1)!);
  const order = { payment_method: "BALANCE", additional_data: ["6281234567001"], is_using_balance: "true" };
  const { id } = (await app.postJson("/voucher-topup/checkout/1", order)).body.data;
  const status = async () => (await app.get(`/purchase/voucher-topup/${id}`)).body.data.order.status;
  expect(await status()).toBe(1);
  // A minute later the same order reads as status 2, without any further request that changes it.
  vi.setSystemTime(Date.now() + 60_000);
  expect(await status()).toBe(2);
  vi.useRealTimers();
});
