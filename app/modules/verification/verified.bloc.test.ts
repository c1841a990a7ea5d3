/*
 * Signs another member in while the photo is being converted, then checks that the upload request
 * was never made.
 */
import { expect, test, vi } from "vitest";
import { calls, openMarket, photo, signIn } from "@/marketForTests";
import { VerifiedBloc, VerifiedEvent } from "./verified.bloc";

vi.mock("@/platform/files", async (load) => ({
  ...(await load<object>()),
  // The sign-in happens inside the conversion, after uploadIdentityPhoto has taken its session
  // signal and before it checks that signal.
  asBase64: () => signIn("pembeli@velunda.test").then(() => "foto"),
}));

test("sends no identity card for another member who signs in while the photo is being prepared", async () => {
  await openMarket();
  const form = new VerifiedBloc();
  await form.add(VerifiedEvent.chooseImage({ image: photo() }));
  await form.add(VerifiedEvent.uploadIdentity());
  expect(await calls(/POST .profile.verified/)).toBe(0);
});
