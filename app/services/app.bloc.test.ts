/*
 * Drives a real `AppBloc` and navigator on fake timers, feeding it one raw remote config text
 * after another and reading the page stack to see whether the maintenance sheet is open.
 */
import { expect, test, vi } from "vitest";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { readValue } from "@/platform/remoteConfig";
import { routes } from "@/routes";
import { AppBloc } from "./app.bloc";

vi.mock("@/platform/remoteConfig");

const nothing = () => null;
const closed = JSON.stringify({
  app_version: "1.0.0",
  build_number: 0,
  maintenance: true,
  force_update: false,
  android_app_id: "",
  ios_app_id: "",
  android: { build_number: 0 },
  ios: { build_number: 0 },
});

test("closes the maintenance sheet when the switch is deleted, but not while the switch is unreadable", async () => {
  vi.useFakeTimers();
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  goToNamedRoute("navigation");
  vi.mocked(readValue).mockImplementation(async (key) => (key === "check_version" ? closed : ""));
  const bloc = new AppBloc();
  // The first check comes after 2200 ms, so 3000 covers it. Each later step of 60,000 then covers
  // one more check.
  await vi.advanceTimersByTimeAsync(3000);
  expect(readStack().at(-1)?.name).toBe("maintenance-mode");
  // Broken JSON says nothing about the switch, so the sheet stays; an empty text counts as
  // deleted.
  vi.mocked(readValue).mockResolvedValue("{");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(readStack().at(-1)?.name).toBe("maintenance-mode");
  vi.mocked(readValue).mockResolvedValue("");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(readStack()).toHaveLength(1);
  bloc.close();
  vi.useRealTimers();
});
