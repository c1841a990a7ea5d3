/*
 * Plays the part of the PIN page without rendering it: a test calls `askForPin`, takes the waiting
 * question from the top entry of the stack, calls its `check`, and closes or leaves the page to
 * see what the promise gives. Each test starts on a fresh navigator stack.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { read } from "@/core/blocs";
import { delay } from "@/core/clock";
import { there } from "@/core/loaded";
import { type Entry, goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { ProfileBloc, ProfileState } from "@/modules/profile/profile.bloc";
import { UserModel } from "@/modules/profile/profile.model";
import { routes } from "@/routes";
import { askForPin, questions } from "./askForPin";
import { checkPinOrBiometric } from "./pin.service";

// Used only where a test passes no `check` of its own; the withdrawal cases bring theirs.
vi.mock("./pin.service", () => ({ checkPinOrBiometric: vi.fn(async () => true) }));

const proof = { pin: "123456" };
const nothing = () => null;
beforeEach(() => {
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  goToNamedRoute("navigation");
});
/**
 * Can be called right after `askForPin`, without awaiting it, because the page is opened and given
 * its question before the first `await`. A question in a sheet isn't stored in `questions`, so
 * this finds only those with `usedFor`.
 */
const openQuestion = () => {
  const page: Entry = readStack().at(-1)!;
  return { page, question: questions.at(page)! };
};

test.each([
  ["accepted", async (): Promise<boolean> => true, true],
  ["refused", async (): Promise<boolean> => false, false],
  ["left without a response", () => Promise.reject(new UnknownOutcomeError()), "unknown"],
] as const)(
  "returns the result of a withdrawal that was %s, even if a link opens another page during the request",
  async (_, check, expected) => {
    // The delay keeps the request running while the link below replaces the page.
    const answer = askForPin({ check: () => delay(10).then(check), usedFor: "withdraw" });
    const { question } = openQuestion();
    // `check` rethrows the error of the third case, which would otherwise be an unhandled
    // rejection while `answer` is awaited.
    const proving = question.check(proof).catch(() => {});
    goToNamedRoute("cart");
    expect(await answer).toBe(expected);
    await proving;
  },
);

test("checks the PIN before an account is closed, and lets the member turn back until the page closes", async () => {
  const first = askForPin({ usedFor: "profile" });
  const { page, question } = openQuestion();
  expect(await question.check(proof)).toBe(true);
  expect(checkPinOrBiometric).toHaveBeenCalledWith(proof);
  // Closes the page without `true`, so the accepted proof alone doesn't count for "profile".
  page.back();
  expect(await first).toBe(false);

  const second = askForPin({ usedFor: "profile" });
  await openQuestion().question.check(proof);
  // Stands in for `PinQuestion`, which closes its page with `true` once the time to turn back is
  // over.
  openQuestion().page.close(true);
  expect(await second).toBe(true);
});

test("returns false for a member without a PIN, and opens the page for completing the profile", async () => {
  const newcomer = ProfileState({ user: there(UserModel({ isSocialLogin: 1, isFillPassPin: 0 })) });
  const state = vi.spyOn(read(ProfileBloc), "state", "get").mockReturnValue(newcomer);
  expect(await askForPin()).toBe(false);
  expect(readStack().at(-1)?.name).toBe("complete-profile");
  state.mockRestore();
});
