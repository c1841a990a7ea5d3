import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "@/core/api";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { showVerificationRequiredSheet } from "@/modules/profile/verificationPrompts";
import { routes } from "@/routes";
import { apiFailures } from "./apiFailures";

vi.mock("@/modules/profile/verificationPrompts", () => ({ showVerificationRequiredSheet: vi.fn() }));

const nothing = () => null;
beforeEach(() => {
  vi.clearAllMocks();
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  goToNamedRoute("navigation");
});

test.each([
  ["POST", "offers", true],
  ["PUT", "offers", true],
  ["GET", "doesn't offer", false],
])("after a %s that needs a verified account, the app %s the identity verification", async (method, _, isLed) => {
  const refusal = new ApiResponse(
    403,
    JSON.stringify({ message: `Verifikasi dulu (${method}).`, error_code: "ECA-401" }),
  );
  await apiFailures.failure(new ApiError(refusal), { method, asSnackBar: false });
  expect(showVerificationRequiredSheet).toHaveBeenCalledTimes(Number(isLed));
  expect(readStack()).toHaveLength(isLed ? 1 : 2);
});

test("asks the member to sign in again after an expired session, but not while they are logging out", async () => {
  const expiry = { method: "GET", token: "token" };
  await session.begin("token");
  await session.leave();
  await apiFailures.sessionExpired(expiry);
  expect(readStack()).toHaveLength(1);

  await session.end();
  await session.begin("token");
  await apiFailures.sessionExpired(expiry);
  expect(readStack().at(-1)?.name).toBe("auth");
  expect(session.isLoggedIn).toBe(false);
});
