import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { AccountFormBloc, AccountFormEvent } from "./accountForm.bloc";
import { BankAccountModel } from "./bankAccount.model";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));

test("does not send a new account after its form was left", async () => {
  const answers: (() => void)[] = [];
  const server = vi.mocked(send).mockImplementation(
    ({ method, signal }) =>
      new Promise((answer, refuse) => {
        const accept = () => answer({ status: 200, headers: {}, text: '{"success":true,"data":[]}' });
        if (method === "GET") answers.push(accept);
        else accept();
        signal?.addEventListener("abort", () => refuse(signal.reason));
      }),
  );
  const form = new AccountFormBloc();
  const saving = form.add(AccountFormEvent.saveAccount({ account: BankAccountModel({ accountNumber: "12345678" }) }));
  await vi.waitFor(() => expect(server).toHaveBeenCalledTimes(2)); // the banks, and the existing accounts
  form.close();
  for (const answer of answers) answer();
  await saving;
  expect(server.mock.calls.filter(([{ method }]) => method === "POST")).toEqual([]);
});
