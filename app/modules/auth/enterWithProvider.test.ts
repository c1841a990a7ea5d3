/*
 * Starts a provider sign-in whose token never arrives, goes back, and expects enterWithProvider to
 * finish without an exchange or a message.
 */
import { expect, test, vi } from "vitest";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { requestSocialToken } from "@/platform/socialSignIn";
import { showSnackBar } from "@/ui/popups/snackBar";
import { enterWithProvider } from "./enterWithProvider";

vi.mock("@/platform/socialSignIn");
vi.mock("@/ui/fields/keyboard");
vi.mock("@/ui/popups/snackBar");

test("lets the user cancel the sign-in if the phone never answers", async () => {
  const page = { name: "auth", location: "/auth", title: "Masuk", content: () => null };
  setUpNavigator({ routes: { find: () => [page], nameAt: () => undefined }, leaveApp() {} });
  goToNamedRoute("auth");
  // This promise never settles, so only the user's way back can end the wait below.
  vi.mocked(requestSocialToken).mockReturnValue(new Promise(() => {}));
  const exchange = vi.fn();
  const attempt = enterWithProvider("google", { exchange, failure: "Login gagal." });
  // Goes back from whatever is on top once the attempt has begun.
  readStack().at(-1)?.back();
  await attempt;
  expect(exchange).not.toHaveBeenCalled();
  expect(showSnackBar).not.toHaveBeenCalled();
});
