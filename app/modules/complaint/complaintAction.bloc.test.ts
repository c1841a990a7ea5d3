import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import { approveSolutionComplaint, cancelComplaint, completeComplaint } from "./complaint.service";
import { ComplaintActionBloc, ComplaintActionEvent } from "./complaintAction.bloc";

vi.mock("./complaint.service");
vi.mock("@/modules/transaction/transaction.service");
beforeEach(() => {
  vi.mocked(completeComplaint).mockReset();
});

const seen = TransactionModel({ id: 7, complainAction: 2, fund: 10_000, statusTransaction: 7 });
async function complete() {
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: false });
  await bloc.add(ComplaintActionEvent.completeComplaint({ seen }));
  return bloc.state.acting;
}

test("doesn't complete a complaint whose solution has changed since the seller saw it", async () => {
  vi.mocked(getOrder).mockResolvedValue(seen.copyWith({ fundChange: 50_000, complainActionChange: 2 }));
  expect((await complete())?.status).toBe("failed");
  expect(completeComplaint).not.toHaveBeenCalled();
});

test("doesn't cancel a complaint when the seller has just agreed to the solution", async () => {
  vi.mocked(getOrder).mockResolvedValue(seen.copyWith({ recomplainApprovedAt: "2026-01-02 10:00:00" }));
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: true });
  await bloc.add(ComplaintActionEvent.cancelComplaint({ seen }));
  expect(bloc.state.acting?.status).toBe("failed");
  expect(cancelComplaint).not.toHaveBeenCalled();
});

test("checks the order when there is no response, and reports success if the complaint is completed", async () => {
  vi.mocked(getOrder)
    .mockResolvedValueOnce(seen)
    .mockResolvedValueOnce(seen.copyWith({ statusTransaction: 8 }));
  vi.mocked(completeComplaint).mockRejectedValue(new UnknownOutcomeError());
  expect(await complete()).toMatchObject({ status: "there", value: "Komplain berhasil diselesaikan." });
  expect(completeComplaint).toHaveBeenCalledTimes(1);
});

test("doesn't repeat a request that has arrived: the second try checks the order, and reports success", async () => {
  const agreed = seen.copyWith({ recomplainApprovedAt: "2026-01-02 10:00:00" });
  vi.mocked(getOrder).mockResolvedValueOnce(seen).mockRejectedValueOnce(new Error("offline")).mockResolvedValue(agreed);
  vi.mocked(approveSolutionComplaint).mockRejectedValue(new UnknownOutcomeError());
  const bloc = new ComplaintActionBloc({ id: 7, isPurchase: false });
  await bloc.add(ComplaintActionEvent.approveSolutionComplaint({ seen }));
  expect(bloc.state.acting?.status).toBe("failed");
  await bloc.add(ComplaintActionEvent.approveSolutionComplaint({ seen }));
  expect(bloc.state.acting).toMatchObject({ status: "there", value: "Solusi berhasil disetujui." });
  expect(approveSolutionComplaint).toHaveBeenCalledTimes(1);
});
