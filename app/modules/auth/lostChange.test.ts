/*
 * Changes a PIN or password on a test server that loses or refuses responses, and repeats the
 * change with the same IdempotentSender. The tests expect an unknown outcome first and the
 * server's confirmation later.
 */
import { expect, test } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { IdempotentSender } from "@/core/idempotentSender";
import { calls, openMarket, rule } from "@/marketForTests";
import { changePinRequest, resetPinRequest } from "@/modules/access/pin.service";
import { requestPasswordChange } from "./security.service";

const pin = "246810";
const password = { oldPassword: "Velunda123", newPassword: "Rahasia99", confirmPassword: "Rahasia99" };
const checkPin = "/profile/pin/enc/check";

test.each<[string, string, string, (sender: IdempotentSender<string>) => Promise<string>]>([
  ["PIN", "/profile/pin/change", checkPin, (sender) => changePinRequest(sender, "123456", pin, pin)],
  ["forgotten PIN", "/profile/pin/reset", checkPin, (sender) => resetPinRequest(sender, "111111", pin, pin)],
  ["password", "/profile/password/change", "/login", (sender) => requestPasswordChange(sender, password)],
])(
  "confirms the change of a %s at the second try if the first try and the check after it got no response",
  async (_, path, check, change) => {
    const sandbox = await openMarket();
    // The row for the forgotten PIN needs a code that was sent before. The other rows pass none.
    sandbox.world.codes.send("penjual@velunda.test");
    // The server makes the change, but its response is lost. The next rule also drops the check
    // that would have revealed this.
    await rule({ path, acts: true, drop: true, times: 1 });
    await rule({ path: check, drop: true, times: 1 });
    // Both tries must share one sender, as it links the second try to the first.
    const sender = new IdempotentSender<string>();
    await expect(change(sender)).rejects.toThrow(UnknownOutcomeError);
    expect(await change(sender)).toMatch(/berhasil diganti/);
    // One call in total shows that the second try got its confirmation without sending the change
    // again.
    expect(await calls(new RegExp(path))).toBe(1);
  },
);

test("doesn't lock the PIN if a gateway refuses to change it three times", async () => {
  await openMarket();
  await rule({ path: "/profile/pin/change", status: 502, body: "<h1>Bad Gateway</h1>", times: 3 });
  const sender = new IdempotentSender<string>();
  const change = () => changePinRequest(sender, "123456", pin, pin);
  // Uses up the three refusals. The fourth try reaches the server and still succeeds with the old
  // PIN.
  for (const _ of [1, 2, 3]) await expect(change()).rejects.toThrow(UnknownOutcomeError);
  expect(await change()).toMatch(/berhasil diganti/);
});
