/*
 * Tests how WithdrawBloc ends a withdrawal: what happens to the balance for each answer of the PIN
 * step, and that a withdrawal from an ended session stays silent. The PIN step, the services and
 * the snack bar are mocked, while the session and the profile bloc are real.
 */
import { expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { askForPin } from "@/modules/access/askForPin";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { UserModel } from "@/modules/profile/profile.model";
import { getProfile } from "@/modules/profile/profile.service";
import { showSnackBar } from "@/ui/popups/snackBar";
import { WithdrawBloc, WithdrawEvent } from "./withdraw.bloc";

// Never settles, so reloading the history adds no result. The withdrawal still ends, because the
// bloc doesn't wait for that reload.
vi.mock("./withdraw.service", () => ({ getWithdrawHistories: () => new Promise(() => {}) }));
vi.mock("@/modules/access/askForPin", () => ({ askForPin: vi.fn() }));
vi.mock("@/ui/popups/snackBar");

vi.mock("@/modules/profile/profile.service", () => ({ getProfile: vi.fn() }));
vi.mock("@/services/productAlerts", () => ({ followProducts: async () => {} }));

test.each([
  ["the withdrawal was accepted", null, true],
  ["the outcome of the withdrawal is unknown", null, "unknown"],
  ["the member has cancelled the withdrawal", 2_500_000, false],
] as const)("when %s and the profile can't be loaded, the balance is %s", async (_, balance, answer) => {
  // The rows of the table share this mock. Calls left over from an earlier row would satisfy the
  // wait for askForPin below.
  vi.mocked(askForPin).mockClear();
  vi.mocked(getProfile).mockResolvedValueOnce(UserModel({ id: 7, balance: 2_500_000 }));
  await session.begin("token");
  const profile = read(ProfileBloc);
  await vi.waitFor(() => expect(valueIn(profile.state.user)?.balance).toBe(2_500_000));
  // Every later load fails, so a balance that was set to null can't be filled in again before the
  // check.
  vi.mocked(getProfile).mockRejectedValue(new Error("no answer"));
  vi.mocked<(request: object) => Promise<boolean | "unknown">>(askForPin).mockResolvedValue(answer);
  const bloc = new WithdrawBloc();
  bloc.add(WithdrawEvent.setSelectedBankAccounts({ accountId: 11 }));
  bloc.add(WithdrawEvent.proceedWithdraw());
  // isWithdrawing is also false before the withdrawal starts, so waiting for that alone could pass
  // too early.
  await vi.waitFor(() => expect(askForPin).toHaveBeenCalled());
  await vi.waitFor(() => expect(bloc.state.isWithdrawing).toBe(false));
  expect(valueIn(profile.state.user)?.balance).toBe(balance);
});

test("shows no message about the withdrawal if a new session has begun meanwhile", async () => {
  vi.mocked(getProfile).mockResolvedValue(UserModel({ id: 7, balance: 2_500_000 }));
  await session.begin("token");
  // The session changes while the PIN is asked for, and only then comes the answer true. The bloc
  // holds the signal of the first session and stops before its message.
  vi.mocked<(request: object) => Promise<boolean | "unknown">>(askForPin).mockImplementation(async () => {
    await session.begin("another token");
    return true;
  });
  const bloc = new WithdrawBloc();
  bloc.add(WithdrawEvent.setSelectedBankAccounts({ accountId: 11 }));
  vi.mocked(showSnackBar).mockClear();
  // Waits for the handler to end; otherwise the check could pass just because the message hadn't
  // come yet.
  await bloc.add(WithdrawEvent.proceedWithdraw());
  expect(showSnackBar).not.toHaveBeenCalled();
});
