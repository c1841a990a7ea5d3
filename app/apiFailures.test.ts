/*
 * Feeds failures to the app's failure reporter and reads the navigation stack to see what was
 * opened. Each test starts with one page on that stack, so a length of 1 means that nothing came
 * up. The last test sends real requests through a stubbed `fetch`, because its outcome depends on
 * which response arrives first.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse, apiGet, reportFailuresTo } from "@/core/api";
import { delay } from "@/core/clock";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { readSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { occasionOf } from "@/modules/access/askToSignIn";
import { deleteAccountPermanently } from "@/modules/closeAccount/closeAccount.service";
import { showVerificationRequiredSheet } from "@/modules/profile/verificationPrompts";
import { ReasonDeletionModel } from "@/modules/reason/reason.model";
import { routes } from "@/routes";
import { apiFailures } from "./apiFailures";

// The replacement opens no sheet, so the stack stays at 1 when the verification is offered. After
// a GET, the general message sheet makes it 2.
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
  // With the method in its message, each case has its own key in the map of `showOnce`, which
  // outlives a test.
  const refusal = new ApiResponse(
    403,
    JSON.stringify({ message: `Verifikasi dulu (${method}).`, error_code: "ECA-401" }),
  );
  await apiFailures.failure(new ApiError(refusal), { method, asSnackBar: false });
  expect(showVerificationRequiredSheet).toHaveBeenCalledTimes(Number(isLed));
  expect(readStack()).toHaveLength(isLed ? 1 : 2);
});

test.each([422, 503])(
  "shows the same failure (%i) only once, but again if a page has opened above its message",
  async (status) => {
    const fail = () => {
      const failure = new ApiError(new ApiResponse(status, '{"message":"Gagal."}'));
      return apiFailures.failure(failure, { method: "POST", asSnackBar: false });
    };
    await fail();
    await fail();
    expect(readStack()).toHaveLength(2);
    // The page covers the open sheet, so the same failure may be shown again. The second call
    // above found the sheet uncovered and opened nothing.
    pushNamedRoute("cart");
    await fail();
    expect(readStack().map(({ kind }) => kind)).toEqual(["page", "sheet", "page", "sheet"]);
  },
);

test("asks the member to sign in again after an expired session, but not while they are logging out", async () => {
  const expiry = { method: "GET", path: "/profile", token: "token" };
  await session.begin("token");
  await session.leave();
  await apiFailures.sessionExpired(expiry);
  expect(readStack()).toHaveLength(1);

  await session.end();
  // The token must equal the one in `expiry`, or the response would count as a late one from an
  // earlier session and be ignored.
  await session.begin("token");
  await apiFailures.sessionExpired(expiry);
  expect(readStack().at(-1)?.name).toBe("auth");
  expect(session.isLoggedIn).toBe(false);
});

test.each([
  ["", false],
  [", and another request fails first", true],
])(
  "reports an expired session, not a closed account, if the session ends before the account is closed%s",
  async (_, hasOther) => {
    reportFailuresTo(apiFailures);
    vi.stubGlobal("fetch", async (url: string) => {
      // The refusal of `/cart` thus arrives first. It must be ignored while the account is being
      // closed, since only the closing request's own response decides the reason.
      if (!url.endsWith("/cart")) await delay(20);
      return Response.json({ error_code: "ETA-401" }, { status: 401 });
    });
    await session.begin("token");
    await writeSecureValue(StorageKey.lastSearch, ["naga"]);
    const reason = ReasonDeletionModel({ id: 1, name: "Terlalu banyak notifikasi" });
    const closing = deleteAccountPermanently({ reason, customReason: "" });
    if (hasOther) void apiGet("/cart").catch(() => {});
    await expect(closing).rejects.toThrow();
    expect(occasionOf(readStack().at(-1)!)?.reason).toBe("Sesi kamu sudah berakhir. Masuk lagi ya.");
    // `forgetAccount` runs only if the account counts as closed, so the last search must survive.
    expect(await readSecureValue(StorageKey.lastSearch)).toEqual(["naga"]);
  },
);
