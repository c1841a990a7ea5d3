/*
 * Checks how many accounts are added when the form closes or the session changes in the middle of
 * a save. `send` is mocked, so each test plays the server and can cause the disturbance from
 * inside an answer, at the moment when the form waits for it.
 */
import { expect, test, vi } from "vitest";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { AccountFormBloc, AccountFormEvent } from "./accountForm.bloc";
import { BankAccountModel } from "./bankAccount.model";

vi.mock("@/platform/http");

test("adds a new account even if the member leaves the form while the existing accounts are loading", async () => {
  const server = vi.mocked(send).mockImplementation(async ({ url, signal }) => {
    // The form closes during the request for the existing accounts, before the POST. If that
    // request used the form's signal, the next line would throw and no POST would follow.
    if (url.endsWith("/profile/bank")) form.close();
    signal?.throwIfAborted();
    return jsonResponse({ success: true, data: [] });
  });
  const form = new AccountFormBloc();
  await form.add(AccountFormEvent.saveAccount({ account: BankAccountModel({ accountNumber: "12345678" }) }));
  expect(server.mock.calls.filter(([{ method }]) => method === "POST")).toHaveLength(1);
});

test("adds a new account once, even if the session expires after an attempt without a response", async () => {
  await session.begin("token-1");
  const accounts: object[] = [];
  let isOnline = true;
  vi.mocked(send).mockImplementation(async ({ method }) => {
    if (method === "POST") {
      // The server keeps the account, but its answer is lost: from here on, requests fail until
      // `isOnline` is true again.
      accounts.push({ id: accounts.length, account_number: "12345678" });
      isOnline = false;
    }
    if (!isOnline) throw new NetworkError();
    return jsonResponse({ success: true, data: accounts });
  });
  const form = pageBlocForTests(() => new AccountFormBloc());
  const save = () =>
    form().add(AccountFormEvent.saveAccount({ account: BankAccountModel({ accountNumber: "12345678" }) }));

  await save();
  await session.end();
  await session.begin("token-2");
  isOnline = true;
  await save();
  expect([accounts.length, form().state.saving?.status]).toEqual([1, "there"]);
});

test("adds no account for another member who signs in while the existing accounts are loading", async () => {
  await session.begin("token-1");
  const server = vi.mocked(send).mockImplementation(async ({ url }) => {
    if (url.endsWith("/profile/bank")) {
      await session.end();
      await session.begin("token-2");
    }
    return jsonResponse({ success: true, data: [] });
  });
  // The mock is shared by the tests, so POSTs recorded earlier could otherwise be counted below.
  server.mockClear();
  const form = new AccountFormBloc();
  await form.add(AccountFormEvent.saveAccount({ account: BankAccountModel({ accountNumber: "12345678" }) }));
  expect(server.mock.calls.filter(([{ method }]) => method === "POST")).toEqual([]);
});
