/*
 * Runs the sign-in, sign-out and social registration routes through a Tester, which keeps the
 * token of one device. Each test starts with its own sandbox, so a registration or an ended token
 * in one can't affect another.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";

test("ends a token when its member signs out, but not the token of another device", async () => {
  const sandbox = createSandbox();
  const phone = await new Tester(sandbox).signIn("pembeli@velunda.test");
  // The capitals and the trailing space must not matter: the lookup trims and lowercases the
  // address, so both devices belong to the same member.
  const tablet = await new Tester(sandbox).signIn("PEMBELI@velunda.test ");
  expect((await phone.get("/profile")).body.data.email).toBe("pembeli@velunda.test");

  await phone.post("/logout", { device: "android", install_id: "1" });
  expect(await phone.get("/profile")).toMatchObject({
    status: 401,
    body: { message: expect.stringContaining("ETA-401") },
  });
  expect((await tablet.get("/profile")).status).toBe(200);
});

test.each([
  ["pembeli@velunda.test", "velunda123"],
  ["siapa@velunda.test", "Velunda123"],
])("refuses to sign in %s with the password %s", async (email, password) => {
  const { status, body } = await new Tester(createSandbox()).post("/login", { email, password });
  // A wrong password and an unknown address must get the same answer, which doesn't tell which of
  // the two was wrong.
  expect([status, body]).toEqual([422, { success: false, message: "Email atau password salah." }]);
});

test("signs in a member who registered with Google, and refuses Google's token for a sign-in with Apple", async () => {
  const phone = new Tester(createSandbox());
  const google = { provider: "google", token: "google:tamu@velunda.test" };
  // This has to come before the registration, which creates the user that the later sign-in finds.
  expect((await phone.post("/social_login", google)).status).toBe(404);
  expect((await phone.post("/social_register", google)).body.access_token).toBeTruthy();
  expect((await phone.post("/social_register", google)).body.message).toBe("Email sudah terdaftar, silakan masuk.");
  expect((await phone.post("/social_login", google)).body.access_token).toBeTruthy();
  expect((await phone.post("/social_login", { ...google, provider: "apple" })).status).toBe(422);
});
