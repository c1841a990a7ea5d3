import { expect, test, vi } from "vitest";
import { ApiResponse, apiPost } from "@/core/api";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { routes } from "@/routes";
import { showSnackBar } from "@/ui/popups/snackBar";
import { ContactChangeBloc, ContactChangeEvent } from "./contactChange.bloc";

vi.mock("@/core/api", async (original) => ({ ...(await original<object>()), apiPost: vi.fn() }));
vi.mock("@/modules/profile/profile.service", () => ({ getProfile: () => new Promise(() => {}) }));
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
    await meanwhile();
    return new ApiResponse(200, '{"message":"Kode benar"}');
  });
  const code = { code: "111111", page: readStack().at(-1)! };
  await new ContactChangeBloc("email", "ani@velunda.test").add(ContactChangeEvent.verify(code));
  expect(showSnackBar).toHaveBeenCalledTimes(times);
});
