/*
 * Takes the forgotten-PIN step twice with one PinBloc, on two pages of the same name, and counts
 * the open pages.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { routes } from "@/routes";
import { PinBloc, PinEvent } from "./pin.bloc";

vi.mock("@/modules/access/pin.service");
vi.mock("@/ui/popups/showMessageSheet");

const nothing = () => null;
beforeEach(() => setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} }));

test("opens the next step only once for a double tap, and again from a second page of the same step", async () => {
  const bloc = new PinBloc();
  const takeStep = async () => {
    const page = pushNamedRoute("forgot-pin").entry;
    bloc.add(PinEvent.forgotPin({ password: "Velunda123", page }));
    // Carries the same page.id as the event before, whose handler still runs, so it is dropped.
    bloc.add(PinEvent.forgotPin({ password: "Velunda123", page }));
    await vi.waitFor(() => expect(readStack().at(-1)?.name).toBe("otp-forgot-pin"));
  };
  goToNamedRoute("navigation");
  await takeStep();
  await takeStep();
  // The main screen, plus two pages for each of the two steps: 1 + 2 + 2 = 5.
  expect(readStack()).toHaveLength(5);
});
