/*
 * Runs complaint actions through the bloc with mocked services and reads the outcome from
 * `state.acting`. The tests expect an action to load the order first and to stop if it no longer
 * matches what the user saw. After a request without a response, the order or the fine is checked
 * before anything is sent again. They also cover a change of session in the middle of an action.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { AdditionalDataModel } from "@/modules/product/product.model";
import { getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import { approveSolutionComplaint, cancelComplaint, completeComplaint, inputReceipt } from "./complaint.service";
import { ComplaintActionBloc, ComplaintActionEvent } from "./complaintAction.bloc";

vi.mock("@/modules/transaction/complaintCharge");
vi.mock("./complaint.service");
vi.mock("@/modules/transaction/transaction.service");
// Several tests count the calls of `completeComplaint`, so calls and results left over from an
// earlier test would distort them.
beforeEach(() => {
  vi.mocked(completeComplaint).mockReset();
});

/**
 * The order as the user saw it. The tests derive the server's newer state from it with `copyWith`,
 * so just the named fields differ.
 */
const seen = TransactionModel({ id: 7, complainAction: 2, fund: 10_000, statusTransaction: 7 });
/**
 * Acts as the seller, since `isPurchase` is false, and returns the state that the action ends in.
 */
async function complete() {
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: false });
  await bloc.add(ComplaintActionEvent.completeComplaint({ seen }));
  return bloc.state.acting;
}

test("doesn't complete a complaint whose solution has changed since the seller saw it", async () => {
  // The seller saw a reduction of 10.000, but the loaded order now says 50.000. Completing it
  // would settle a sum that the seller never agreed to.
  vi.mocked(getOrder).mockResolvedValue(seen.copyWith({ fundChange: 50_000, complainActionChange: 2 }));
  expect((await complete())?.status).toBe("failed");
  expect(completeComplaint).not.toHaveBeenCalled();
});

test("doesn't cancel a complaint when the seller has just agreed to the solution", async () => {
  // The approval time is the sole difference from `seen`, and it is enough to stop the
  // cancellation.
  vi.mocked(getOrder).mockResolvedValue(seen.copyWith({ recomplainApprovedAt: "2026-01-02 10:00:00" }));
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: true });
  await bloc.add(ComplaintActionEvent.cancelComplaint({ seen }));
  expect(bloc.state.acting?.status).toBe("failed");
  expect(cancelComplaint).not.toHaveBeenCalled();
});

test("completes no complaint for another member who signs in while the order is loading", async () => {
  await session.begin("token-1");
  // The session changes while the order is loading. If the signal isn't aborted by that, the mock
  // returns the unchanged order, and nothing but the session could then hold the action back.
  vi.mocked(getOrder).mockImplementationOnce(async (_, signal) => {
    await session.begin("token-2");
    signal?.throwIfAborted();
    return seen;
  });
  await complete();
  expect(completeComplaint).not.toHaveBeenCalled();
});

test("checks the order when there is no response, and reports success if the complaint is completed", async () => {
  // The first load is the check before the request, the second follows the missing response. There
  // the status has gone from 7 to 8, which counts as success without a second request.
  vi.mocked(getOrder)
    .mockResolvedValueOnce(seen)
    .mockResolvedValueOnce(seen.copyWith({ statusTransaction: 8 }));
  vi.mocked(completeComplaint).mockRejectedValue(new UnknownOutcomeError());
  expect(await complete()).toMatchObject({ status: "there", value: "Komplain berhasil diselesaikan." });
  expect(completeComplaint).toHaveBeenCalledTimes(1);
});

test("doesn't repeat a request that has arrived: the second try checks the order, and reports success", async () => {
  const agreed = seen.copyWith({ recomplainApprovedAt: "2026-01-02 10:00:00" });
  // The loads run in this order: the check before the request, a failed check after the missing
  // response, then the approved order. The first try therefore ends as failed, and the second
  // finds the approval and sends nothing.
  vi.mocked(getOrder).mockResolvedValueOnce(seen).mockRejectedValueOnce(new Error("offline")).mockResolvedValue(agreed);
  vi.mocked(approveSolutionComplaint).mockRejectedValue(new UnknownOutcomeError());
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: false });
  await bloc.add(ComplaintActionEvent.approveSolutionComplaint({ seen }));
  expect(bloc.state.acting?.status).toBe("failed");
  await bloc.add(ComplaintActionEvent.approveSolutionComplaint({ seen }));
  expect(bloc.state.acting).toMatchObject({ status: "there", value: "Solusi berhasil disetujui." });
  expect(approveSolutionComplaint).toHaveBeenCalledTimes(1);
});

test("sends the corrected login data of a returned account, even if the earlier data may have arrived", async () => {
  vi.mocked(getOrder).mockResolvedValue(seen);
  // The fine can't be loaded, so it stays unknown whether the first login data arrived.
  vi.mocked(getComplaintCharge).mockRejectedValue(new Error("offline"));
  vi.mocked(inputReceipt).mockRejectedValueOnce(new UnknownOutcomeError()).mockResolvedValue("");
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: true });
  // The first value has a typing error and the second corrects it. Because the data differs, the
  // second try must be sent and not be taken for a repetition.
  for (const value of ["rahasai", "rahasia"]) {
    const listData = [AdditionalDataModel({ key: "password", value })];
    await bloc.add(ComplaintActionEvent.confirmReturnAccountItem({ chargeId: 3, listData }));
  }
  expect(vi.mocked(inputReceipt).mock.lastCall?.[0].fields).toEqual({ "trading_data[password]": "rahasia" });
  expect(bloc.state.acting?.status).toBe("there");
});

test("sends the login data of a returned account once, even if the session expires after a try without a response", async () => {
  await session.begin("token-1");
  vi.mocked(getOrder).mockResolvedValue(seen);
  // The reset drops the calls counted in the test before, since this one expects exactly one.
  vi.mocked(inputReceipt).mockReset().mockRejectedValueOnce(new UnknownOutcomeError()).mockResolvedValue("");
  vi.mocked(getComplaintCharge).mockRejectedValueOnce(new Error("offline"));
  const form = pageBlocForTests(() => new ComplaintActionBloc({ id: 7, isPurchase: true }));
  // Both tries send the same data, unlike in the test before. `form()` is called anew each time,
  // so the second try asks for the bloc after the session has changed.
  const send = () => form().add(ComplaintActionEvent.confirmReturnAccountItem({ chargeId: 3, listData: [] }));
  await send();
  await session.end();
  await session.begin("token-2");
  await send();
  expect(inputReceipt).toHaveBeenCalledTimes(1);
});
