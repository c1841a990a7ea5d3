import { expect, test } from "vitest";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { routes } from "@/routes";
import { askForPin, requests } from "./askForPin";

test.each([
  ["withdraw", true],
  ["profile", false],
] as const)("for %s, whoever leaves once his PIN was accepted has agreed: %s", async (usedFor, isAgreed) => {
  const nothing = () => null;
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  goToNamedRoute("navigation");
  const answer = askForPin({ check: async () => true, usedFor });
  const question = readStack().at(-1)!;
  await requests.at(question)?.check({ pin: "123456" });
  question.back();
  expect(await answer).toBe(isAgreed);
});
