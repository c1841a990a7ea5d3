import { expect, test, vi } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";

const enter = (sandbox = createSandbox()) => new Tester(sandbox).signIn("pembeli@velunda.test");

test.each([
  ["a number of the credit's own company", 1, ["6281234567001"], 11_500],
  ["a number of another company", 1, ["6285612345678"], null],
  ["a number as people dial it at home", 1, ["081234567001"], null],
  ["a player with his server, at a discount and with the fee", 122, ["8127734", "srv-2"], 63_500],
  ["a server that there isn't", 122, ["8127734", "Asia"], null],
  ["a player without his server", 122, ["8127734"], null],
  ["a voucher, which asks for nothing", 151, undefined, 41_000],
  ["credit that is sold out", 5, ["6281234567001"], null],
])("sells a top-up only if it can be delivered: %s", async (_, id, additional_data, amount) => {
  const order = { payment_method: "BCA_VA", additional_data, is_using_balance: "false" };
  const { body } = await (await enter()).postJson(`/voucher-topup/checkout/${id}`, order);
  expect(body.success ? body.data.amount : null).toBe(amount);
});

test("completes a paid top-up after a while", async () => {
  const sandbox = createSandbox();
  const app = await enter(sandbox);
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 1000 });
  sandbox.world.provenPins.add(sandbox.world.users.get(1)!);
  const order = { payment_method: "BALANCE", additional_data: ["6281234567001"], is_using_balance: "true" };
  const { id } = (await app.postJson("/voucher-topup/checkout/1", order)).body.data;
  const status = async () => (await app.get(`/purchase/voucher-topup/${id}`)).body.data.order.status;
  expect(await status()).toBe(1);
  vi.setSystemTime(Date.now() + 60_000);
  expect(await status()).toBe(2);
  vi.useRealTimers();
});
