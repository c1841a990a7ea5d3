/*
 * Sends choices and payments to a payment bloc and checks its state, the messages shown and how
 * often the purchase's order function is called. The service is mocked, so a test queues the
 * server's answers first, in the order in which the bloc will ask for them. `open` builds the bloc
 * around a purchase whose parts a test can replace, and `choose` picks a method as a quick choice
 * would. The tests of lost responses and changing members also use the real session and navigator,
 * because the note about an order outlives a single payment.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ApiError, ApiResponse, UnknownOutcomeError } from "@/core/api";
import { identifyMembersBy } from "@/core/member";
import { Entry, goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import type { Purchase } from "@/modules/payment/beginPayment";
import { PaymentModel } from "@/modules/payment/payment.model";
import { UserModel } from "@/modules/profile/profile.model";
import { pageStorage } from "@/platform/pageStorage";
import { routes } from "@/routes";
import { showSnackBar } from "@/ui/popups/snackBar";
import { isPayable, PaymentBloc, PaymentEvent, payableTotal } from "./payment.bloc";
import { checkPaymentMethod, getPendingOrder, type PaymentMethodCheck } from "./payment.service";

vi.mock("./payment.service");
vi.mock("@/platform/pageStorage");
vi.mock("@/ui/popups/snackBar");
const asked = vi.mocked(checkPaymentMethod);
beforeEach(() => {
  // Also drops queued answers, so that one left unused by a test can't answer the first check of
  // the next.
  asked.mockReset();
});

/**
 * The tests compare lists by position, so this order matters. `balance` has the wallet's own
 * channel code, which makes the bloc treat it as the wallet.
 */
const [bca, qris, balance] = ["BCA_VA", "QRIS", "BALANCE"].map((code) =>
  PaymentModel({ channelCode: code, name: code }),
) as [PaymentModel, PaymentModel, PaymentModel];

function open({
  total = 150_000,
  latestPaymentMethod = null,
  ...purchased
}: {
  total?: number;
  latestPaymentMethod?: string | null;
  kind?: Purchase["kind"];
  changes?: Purchase["changes"];
  order?: Purchase["order"];
}) {
  const totals = { goods: total, delivery: 0, woodPacking: 0, insurance: 0, total };
  // The totals in the tests lie around this balance: 100,000 is just covered, 100,001 leaves 1 to
  // pay, and the default of 150,000 leaves 50,000.
  const user = UserModel({ balance: 100_000 });
  const paymentMethods = [bca, qris, balance];
  const purchase: Purchase = {
    kind: "cart",
    totals,
    goodsCount: 1,
    user,
    paymentMethods,
    latestPaymentMethod,
    order: () => Promise.reject(new Error("nobody has pressed Bayar")),
    ...purchased,
  };
  const place = { name: "payment", location: "/payment", title: "Pembayaran", content: () => null };
  // The entry isn't pushed, so the stack holds no payment page when a test reads it.
  const bloc = new PaymentBloc(purchase, new Entry("page", place));
  const choose = (payment: PaymentModel | null, { useVlWallet = false } = {}) =>
    bloc.add(PaymentEvent.setSelectedPaymentMethod({ payment, useVlWallet, isModal: false }));
  return { bloc, choose };
}
const takes = (fee: number): PaymentMethodCheck => ({ isAvailable: true, fee });

test("keeps the method that was chosen last, even if the fee of the earlier method arrives later", async () => {
  const { bloc, choose } = open({});
  // A placeholder until the promise below hands over its own resolver, which happens as soon as
  // that promise is created.
  let answerLate = (_: PaymentMethodCheck) => {};
  asked.mockReturnValueOnce(new Promise((done) => (answerLate = done))).mockResolvedValueOnce(takes(700));
  const first = choose(bca);
  // Lets the handler run up to its unanswered check: the method is already chosen, but its fee is
  // still waiting.
  await Promise.resolve();
  expect([bloc.state.selectedPaymentMethod, isPayable(bloc.state), payableTotal(bloc.state)]).toEqual([
    bca,
    false,
    null,
  ]);
  await choose(qris);
  // The second choice has aborted the first handler's signal, so this fee is dropped. Otherwise
  // the total would be 154,000 instead of 150,000 + 700.
  answerLate(takes(4_000));
  await first;
  expect([bloc.state.selectedPaymentMethod, payableTotal(bloc.state)]).toEqual([qris, 150_700]);
});

test("disables a refused method, keeps the reason, and returns to the previous method", async () => {
  // The first answer goes to the choice that the constructor makes from the last used method, the
  // second to `qris`.
  asked.mockResolvedValueOnce(takes(4_000)).mockResolvedValueOnce({ isAvailable: false, reason: "Minimal Rp1" });
  const { bloc, choose } = open({ latestPaymentMethod: "BCA_VA" });
  // Nobody can await the constructor's choice. Without this wait, `qris` would replace it before
  // it was accepted, and there would be no method to return to.
  await vi.waitFor(() => expect(isPayable(bloc.state)).toBe(true));
  await choose(qris);
  expect([bloc.state.selectedPaymentMethod, payableTotal(bloc.state)]).toEqual([bca, 154_000]);
  // Gives 0 for an enabled method and the reason for a disabled one.
  const reasons = bloc.state.paymentMethods.map(({ isDisabled, disabledReason }) => isDisabled && disabledReason);
  expect(reasons).toEqual([0, "Minimal Rp1", 0]);
});

test("keeps a method enabled if it was refused only because the wallet leaves too little to pay", async () => {
  asked.mockResolvedValueOnce({ isAvailable: false, reason: "Minimal Rp10.000" });
  // The wallet pays 100,000 and leaves 1 for the method, so the refusal says nothing about the
  // full amount.
  const { bloc, choose } = open({ total: 100_001 });
  await choose(bca, { useVlWallet: true });
  // No choice was accepted before, so the bloc falls back to its first state, without method or
  // wallet.
  expect(bloc.state).toMatchObject({ selectedPaymentMethod: null, useVlWallet: false });
  expect(bloc.state.paymentMethods.map(({ isDisabled }) => isDisabled)).toEqual([0, 0, 0]);
});

test("hides the quick choices after a choice from the full list, even if the fee loads only at the second try", async () => {
  asked.mockResolvedValueOnce(takes(4_000)).mockRejectedValueOnce(new Error("500")).mockResolvedValueOnce(takes(700));
  const { bloc, choose } = open({ latestPaymentMethod: "BCA_VA" });
  await vi.waitFor(() => expect(isPayable(bloc.state)).toBe(true));
  // The failed check leaves the method chosen and the quick choices empty. The retry below isn't
  // marked as modal, yet must not bring them back.
  await bloc.add(PaymentEvent.setSelectedPaymentMethod({ payment: qris, useVlWallet: false, isModal: true }));
  await choose(qris);
  expect([isPayable(bloc.state), bloc.state.latestPaymentMethods]).toEqual([true, []]);
});

test("allows no payment while the fee of the method is unknown", async () => {
  asked.mockRejectedValueOnce(new Error("500"));
  const { bloc, choose } = open({});
  await choose(bca);
  // A failed fee must not count as zero: the total is null, not 150,000.
  expect([isPayable(bloc.state), payableTotal(bloc.state)]).toEqual([false, null]);
});

test("lets the wallet pay everything if the balance is enough, and otherwise only a part", async () => {
  asked.mockResolvedValue(takes(4_000));
  const covered = open({ total: 100_000 });
  await covered.choose(balance);
  expect(covered.bloc.state).toMatchObject({ useVlWallet: true, selectedPaymentMethod: null });
  expect([isPayable(covered.bloc.state), payableTotal(covered.bloc.state)]).toEqual([true, 100_000]);
  // The wallet covers the whole amount, so no method remains whose fee would have to be checked.
  expect(asked).not.toHaveBeenCalled();

  const short = open({ total: 100_001 });
  await short.choose(balance);
  expect(isPayable(short.bloc.state)).toBe(false);
  await short.choose(bca, { useVlWallet: true });
  // The method is checked for what the wallet leaves: 100,001 - 100,000 = 1.
  expect(asked).toHaveBeenCalledWith(1, bca, expect.anything());
  expect(isPayable(short.bloc.state)).toBe(true);
});

test("places no order if another member signs in while it is being prepared", async () => {
  asked.mockResolvedValue(takes(4_000));
  vi.mocked(getPendingOrder).mockResolvedValue(null);
  // An ordinary failure while the session lasts removes the note and ends the payment, so the
  // second attempt isn't stopped by a warning.
  const order = vi.fn<Purchase["order"]>().mockRejectedValue(new Error("503"));
  let next = () => Promise.resolve();
  // Looks up `next` at each call, so the test can swap it between the two payments. The empty text
  // means that nothing has changed.
  const { bloc, choose } = open({ order, changes: () => next().then(() => "") });
  await session.begin("token");
  await choose(bca);
  await bloc.add(PaymentEvent.pay());
  expect(order).toHaveBeenCalledOnce();
  // The session changes after the tap on "Bayar" but before the order, so the agreement of the
  // first member no longer counts.
  next = () => session.begin("another token");
  await bloc.add(PaymentEvent.pay());
  expect(order).toHaveBeenCalledOnce();
});

test("logs no error and places no order if the buyer leaves while it is being prepared", async () => {
  asked.mockResolvedValue(takes(4_000));
  vi.mocked(getPendingOrder).mockResolvedValue(null);
  const order = vi.fn<Purchase["order"]>();
  const { bloc, choose } = open({
    order,
    changes: async (signal) => {
      // Closing the bloc aborts the signal, and the next line throws that signal's reason. The
      // bloc recognises it by identity and doesn't log it.
      bloc.close();
      signal.throwIfAborted();
      return "";
    },
  });
  await choose(bca);
  const log = vi.spyOn(console, "error");
  await bloc.add(PaymentEvent.pay());
  expect(log).not.toHaveBeenCalled();
  expect(order).not.toHaveBeenCalled();
});

test("tells a buyer who has left the page while the order was being sent that the server has refused it", async () => {
  asked.mockResolvedValue(takes(4_000));
  vi.mocked(getPendingOrder).mockResolvedValue(null);
  const { bloc, choose } = open({
    order: async () => {
      // By now `paying` is "ordering", so the failure is still reported although the signal is
      // aborted.
      bloc.close();
      throw new ApiError(new ApiResponse(422, '{"message":"Nomor tidak aktif."}'));
    },
  });
  await choose(bca);
  await bloc.add(PaymentEvent.pay());
  expect(showSnackBar).toHaveBeenCalledWith("Nomor tidak aktif.", { kind: "error" });
});

test.each([
  ["an order", "cart", ["navigation"]],
  ["the payment of a fine", "complaint", ["navigation", "center-complaint"]],
] as const)("after %s without a response, opens the page where the member can look for it", async (_, kind, pages) => {
  const nothing = () => null;
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  identifyMembersBy(async () => 1);
  await session.begin("token");
  asked.mockResolvedValue(takes(4_000));
  vi.mocked(getPendingOrder).mockResolvedValue(null);
  const { bloc, choose } = open({ kind, order: () => Promise.reject(new UnknownOutcomeError()) });
  await choose(bca);
  await bloc.add(PaymentEvent.pay());
  // The bloc doesn't wait for the message, which is loaded on demand, so the sheet may appear
  // after `pay` has finished.
  await vi.waitFor(() => expect(readStack().map(({ name }) => name)).toEqual([...pages, "modal-bottom-sheet"]));
  // Closing the message lets `tellOfOrder` remove the note, which could otherwise block a later
  // test's order.
  readStack().at(-1)?.close();
});

test.each([
  ["replaces the open pages", () => goToNamedRoute("cart")],
  ["opens above the message", () => void pushNamedRoute("cart")],
])(
  "warns of an order without a response until the buyer has closed the message, even if a link %s",
  async (_, followLink) => {
    const nothing = () => null;
    setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
    identifyMembersBy(async () => 1);
    await session.begin("token");
    asked.mockResolvedValue(takes(4_000));
    vi.mocked(getPendingOrder).mockResolvedValue(null);
    const order = vi.fn<Purchase["order"]>().mockRejectedValue(new Error("503"));
    // Only the first order has an unknown outcome. Later ones fail in a way that leaves no note.
    order.mockRejectedValueOnce(new UnknownOutcomeError());
    const { bloc, choose } = open({ order });
    await choose(bca);
    const isWarned = () => vi.waitUntil(() => readStack().at(-1)?.name === "modal-bottom-sheet");

    await bloc.add(PaymentEvent.pay());
    await isWarned();
    followLink();
    // Not awaited, because this payment ends only when the buyer closes the message that it opens
    // again.
    bloc.add(PaymentEvent.pay());
    await isWarned();
    expect(order).toHaveBeenCalledOnce();

    readStack().at(-1)?.back();
    // A tap is ignored while a payment runs, so the third one has to wait for the second to end.
    await vi.waitUntil(() => !bloc.state.paying);
    await bloc.add(PaymentEvent.pay());
    expect(order).toHaveBeenCalledTimes(2);
  },
);

test("places no order for another member who signs in while the note about the order is being stored", async () => {
  identifyMembersBy(async () => 1);
  await session.begin("first member");
  asked.mockResolvedValue(takes(4_000));
  vi.mocked(getPendingOrder).mockResolvedValue(null);
  // Taken before the spy replaces it, so that the note is really stored before the member changes.
  const { write } = pageStorage;
  vi.spyOn(pageStorage, "write").mockImplementationOnce(async (...note) => {
    await write(...note);
    await session.end();
    await session.begin("second member");
  });
  const order = vi.fn<Purchase["order"]>();
  const { bloc, choose } = open({ order });
  await choose(bca);
  await bloc.add(PaymentEvent.pay());
  expect(order).not.toHaveBeenCalled();
  // The order was stopped before it was sent, so its outcome is known and the note must be gone.
  expect(await pageStorage.names()).toEqual([]);
});
