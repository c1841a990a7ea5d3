import { expect, test, vi } from "vitest";
import { askForPin } from "../access/askForPin";
import { WithdrawBloc, WithdrawEvent } from "./withdraw.bloc";

vi.mock("./withdraw.service", () => ({ getWithdrawHistories: () => new Promise(() => {}) }));
vi.mock("../access/askForPin", () => ({ askForPin: vi.fn() }));

test.each([
  { when: "money has moved", answer: true, waits: true },
  { when: "nobody knows whether it has", answer: "unknown" as const, waits: true },
  { when: "he has turned back", answer: false, waits: false },
])("when $when, a member waits for his wallet before he can begin again: $waits", async ({ answer, waits }) => {
  vi.mocked<(request: object) => Promise<boolean | "unknown">>(askForPin).mockResolvedValue(answer);
  const bloc = new WithdrawBloc();
  bloc.add(WithdrawEvent.setSelectedBankAccounts({ accountId: 11 }));
  bloc.add(WithdrawEvent.proceedWithdraw());
  await vi.waitFor(() => expect(askForPin).toHaveBeenCalled());
  await new Promise((done) => setTimeout(done));
  expect(bloc.state.isWithdrawing).toBe(waits);
});
