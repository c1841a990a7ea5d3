/*
 * Drives the complaint form's bloc against mocked services, with `submitComplaint` failing as if
 * no response came, so that success can only be found by reading the order again. `openForm`
 * supplies the order that the form starts from. Tests then swap what `getOrder` returns to play a
 * change on the server, and send events to the bloc.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import { showFailure } from "@/ui/popups/showFailure";
import { ComplaintTypeModel } from "./complaint.model";
import { getComplaintTypes, submitComplaint } from "./complaint.service";
import { ComplaintFormBloc, ComplaintFormEvent } from "./complaintForm.bloc";

vi.mock("./complaint.service");
vi.mock("@/modules/transaction/transaction.service");
vi.mock("@/ui/popups/showFailure");
beforeEach(() => {
  // The reset also clears the call count, which the first test needs for its check that only one
  // request was sent.
  vi.mocked(submitComplaint).mockReset().mockRejectedValue(new UnknownOutcomeError());
});

/**
 * Solution 2 and the reason "Retak" already match `filing`, so only the amount tells an old
 * request from the new one: 10,000 here, 50,000 in `changed`.
 */
const order = TransactionModel({ id: 7, complainAction: 2, fund: 10_000, fundReason: "Retak" });
const changed = order.copyWith({ complainActionChange: 2, fundChange: 50_000, fundReasonChange: "Retak" });
const filing = {
  solution: 2,
  reason: "Retak",
  unboxingLink: "",
  lines: [{ productOrderId: 1, qty: 1, priceReduction: 50_000 }],
  photos: [],
};

async function openForm(order: TransactionModel) {
  vi.mocked(getOrder).mockResolvedValue(order);
  const bloc = new ComplaintFormBloc(7);
  // The bloc starts loading in its constructor. Submitting must wait for that, because the loaded
  // order is what a later one is compared with; without it, no attempt could be confirmed.
  await bloc.until(({ subject }) => subject.status === "there");
  return bloc;
}

test.each([
  ["another amount", order, changed, filing],
  ["another reason", changed, changed.copyWith({ fundReasonChange: "Palsu" }), { ...filing, reason: "Palsu" }],
])("reports success for %s without a response only if the order has changed", async (_, before, after, filing) => {
  const bloc = await openForm(before);
  await bloc.add(ComplaintFormEvent.submitComplaint({ filing }));
  expect(bloc.state.submitting?.status).toBe("failed");

  vi.mocked(getOrder).mockResolvedValue(after);
  await bloc.add(ComplaintFormEvent.submitComplaint({ filing }));
  expect(bloc.state.submitting?.status).toBe("there");
  // the second try checked the order, and sent nothing
  expect(submitComplaint).toHaveBeenCalledTimes(1);
});

test("tells a buyer who has left the form that the complaint may not have arrived", async () => {
  const bloc = await openForm(order);
  const filed = bloc.add(ComplaintFormEvent.submitComplaint({ filing }));
  // Closing only after `submitting` is set makes sure that the request is already under way when
  // the buyer leaves.
  await bloc.until(({ submitting }) => submitting !== null);
  bloc.close();
  await filed;
  expect(showFailure).toHaveBeenCalledWith(expect.any(UnknownOutcomeError));
});

test("updates the choices of an open form when the parcel arrives, and keeps them when a reload fails", async () => {
  const bloc = await openForm(order.copyWith({ statusTransaction: 5 }));
  vi.mocked(getOrder).mockResolvedValue(order.copyWith({ statusTransaction: 6 }));
  vi.mocked(getComplaintTypes).mockResolvedValueOnce([ComplaintTypeModel({ id: 1 })]);
  await bloc.add(ComplaintFormEvent.started());
  // `complainAction` 2 is a solution and not a delivery problem, so once the parcel has arrived
  // only solutions are requested.
  expect(getComplaintTypes).toHaveBeenLastCalledWith("solution", expect.anything());

  vi.mocked(getOrder).mockRejectedValue(new UnknownOutcomeError());
  await bloc.add(ComplaintFormEvent.started());
  expect(bloc.state.subject).toMatchObject({ status: "there", value: { types: [{ id: 1 }] } });
});

test("requests both problems and solutions for a parcel that never came", async () => {
  // 3 is none of the known solution ids, so the complaint counts as one about the delivery, and
  // null requests both kinds.
  await openForm(order.copyWith({ statusTransaction: 7, complainAction: 3 }));
  expect(getComplaintTypes).toHaveBeenLastCalledWith(null, expect.anything());
});
