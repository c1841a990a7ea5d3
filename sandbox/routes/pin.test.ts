/*
 * Runs one member through the whole life of a PIN lock against a fresh sandbox. The steps share
 * state, so their order matters.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { encipher, Tester } from "../tester";

test("locks the PIN after five wrong tries, until a new PIN is set with a code that works only once", async () => {
  const phone = await new Tester(createSandbox()).signIn("pembeli@velunda.test");
  const check = async (pin: string) => (await phone.post("/profile/pin/enc/check", { data: encipher(pin) })).body;
  const reset = (code: string, pin: string) =>
    phone.post("/profile/pin/reset", { code, pin, pin_confirmation: pin }).then(({ body }) => body.success);

  for (const left of [4, 3, 2, 1])
    expect(await check("000000")).toMatchObject({ success: false, message: `PIN salah. Sisa ${left} percobaan.` });
  expect((await check("000000")).message).toContain("terkunci");
  // Even the right PIN fails now, because the lock is tested before the PIN counts.
  expect(await check("123456")).toMatchObject({ success: false });

  expect((await phone.post("/profile/pin/forgot", { password: "salah" })).status).toBe(422);
  // No code has been sent yet, so this one is refused. The same code works after the forgot call
  // succeeds, and is then used up.
  expect(await reset("111111", "246810")).toBe(false);
  await phone.post("/profile/pin/forgot", { password: "Velunda123" });
  expect(await reset("111111", "246810")).toBe(true);
  expect(await reset("111111", "999999")).toBe(false);
  expect(await check("246810")).toMatchObject({ success: true });
});
