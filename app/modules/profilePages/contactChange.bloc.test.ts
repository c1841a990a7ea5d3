/*
 * Runs `ContactChangeBloc` against a faked `apiPost` to check what the member is told when
 * something happens during the request. The session, the navigator and the error classes are real,
 * so signing in again or closing a page has its actual effect on the bloc.
 */
import { expect, test, vi } from "vitest";
import { ApiError, ApiResponse, apiPost, UnknownOutcomeError } from "@/core/api";
import { failureOf } from "@/core/loaded";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { UserModel } from "@/modules/profile/profile.model";
import { getProfile } from "@/modules/profile/profile.service";
import { NetworkError } from "@/platform/http";
import { routes } from "@/routes";
import { showSnackBar } from "@/ui/popups/snackBar";
import { ContactChangeBloc, ContactChangeEvent } from "./contactChange.bloc";

// Replaces `apiPost` alone. The bloc needs the real `resolveOutcome`, and the tests need the real
// error classes.
vi.mock("@/core/api", async (original) => ({ ...(await original<object>()), apiPost: vi.fn() }));
// By default the profile never arrives. A test that depends on it sets its own answer.
vi.mock("@/modules/profile/profile.service", () => ({ getProfile: vi.fn(() => new Promise(() => {})) }));
vi.mock("@/ui/popups/snackBar");

test.each([
  ["tells the member", 1, async () => {}],
  ["doesn't tell another member who has signed in meanwhile", 0, () => session.begin("another token")],
])("%s that the e-mail address is verified", async (_, times, meanwhile) => {
  const nothing = () => null;
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp: nothing });
  goToNamedRoute("otp-change-email");
  await session.begin("token");
  vi.mocked(showSnackBar).mockClear();
  vi.mocked(apiPost).mockImplementation(async () => {
    // Runs while the request is under way, after the bloc has taken its session signal. A new
    // session ends the old one, so the message is left out.
    await meanwhile();
    return new ApiResponse(200, '{"message":"Kode benar"}');
  });
  const code = { code: "111111", page: readStack().at(-1)! };
  await new ContactChangeBloc("email", "ani@velunda.test").add(ContactChangeEvent.verify(code));
  expect(showSnackBar).toHaveBeenCalledTimes(times);
});

test("finds out at the next try that the e-mail address was changed by a code whose check got no response", async () => {
  goToNamedRoute("otp-change-email");
  const email = "baru@velunda.test";
  // Without a present address the bloc starts with `isNew` true, so this one code decides the
  // change.
  const bloc = new ContactChangeBloc("email", null);
  vi.mocked(apiPost).mockResolvedValue(new ApiResponse(200, '{"success":true}'));
  await bloc.add(ContactChangeEvent.sendCode({ address: email }));

  const typed = { code: "111111", page: readStack().at(-1)! };
  vi.mocked(apiPost).mockRejectedValue(new UnknownOutcomeError());
  vi.mocked(getProfile).mockRejectedValue(new NetworkError());
  await bloc.add(ContactChangeEvent.verify(typed));
  // the page for the code would ask for another code after an `UnknownOutcomeError`
  expect(failureOf(bloc.state.verifying)?.reason).toBeInstanceOf(NetworkError);

  // The used code is now refused, but the profile already holds the new address. The bloc takes
  // that as success, and `isNew` goes from true to false.
  vi.mocked(apiPost).mockRejectedValue(new ApiError(new ApiResponse(422, '{"message":"Kode verifikasi salah."}')));
  vi.mocked(getProfile).mockResolvedValue(UserModel({ email }));
  await bloc.add(ContactChangeEvent.verify(typed));
  expect(bloc.state.isNew).toBe(false);
});

test("tells a member who has left the page for the code that the code was refused", async () => {
  goToNamedRoute("otp-change-email");
  const page = readStack().at(-1)!;
  vi.mocked(showSnackBar).mockClear();
  vi.mocked(apiPost).mockImplementation(async () => {
    // Closed before the refusal arrives, so the bloc has to show the error itself.
    page.close();
    throw new ApiError(new ApiResponse(422, '{"message":"Kode verifikasi salah."}'));
  });
  await new ContactChangeBloc("email", "ani@velunda.test").add(ContactChangeEvent.verify({ code: "111111", page }));
  expect(vi.mocked(showSnackBar).mock.calls).toEqual([["Kode verifikasi salah.", { kind: "error" }]]);
});
