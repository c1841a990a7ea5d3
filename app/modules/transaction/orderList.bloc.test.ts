/*
 * Runs the purchase list against a fake server and checks which pages it requests and what it then
 * shows. The fake server and the tests share `asked`, `status_payment` and `late`, so a test that
 * changes one of them affects the tests after it.
 */
import { expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { OrderListEvent, PurchaseListBloc } from "./orderList.bloc";

vi.mock("@/platform/http");

/**
 * The requested pages of results. Each has an order and a top-up with the same number, both with a dot for news, and an
 * entry that can't be read.
 */
const asked: number[] = [];
let status_payment = "PENDING";
/** Delays the responses until it resolves. */
let late: Promise<void> | undefined;
vi.mocked(send).mockImplementation(async ({ url }) => {
  const page = Number(new URL(url).searchParams.get("page"));
  asked.push(page);
  const topup = { id: page, is_notify: 1, type: "topup_and_voucher" };
  // The payment status is read before the wait below, so a delayed response still carries the
  // status from the time of its request.
  const data = [{ id: `${page}`, is_notify: 1, status_payment }, topup, null];
  await late;
  return jsonResponse({ success: true, data: { data, last_page: 9 } });
});

const look = async (bloc: PurchaseListBloc) => {
  // The array is emptied in place, since the fake server keeps adding to this same one.
  asked.length = 0;
  await bloc.add(OrderListEvent.started());
  return asked;
};

test("reloads all loaded orders when the list is opened again, unless the user has scrolled far down", async () => {
  const bloc = new PurchaseListBloc();
  expect(await look(bloc)).toEqual([1]);
  await bloc.add(OrderListEvent.loadMore());
  expect(await look(bloc)).toEqual([1, 2]);
  // Two pages with two readable entries each; the `null` entries are dropped.
  expect(valueIn(bloc.state.orders)).toHaveLength(4);
  for (let page = 3; page <= 5; page++) await bloc.add(OrderListEvent.loadMore());
  // Five pages are loaded by now, one more than the list updates on opening, so nothing is
  // requested.
  expect(await look(bloc)).toEqual([]);
});

test("keeps its length when the app loads it again after a failed reload", async () => {
  const bloc = new PurchaseListBloc();
  await look(bloc);
  await bloc.add(OrderListEvent.loadMore());
  late = Promise.reject(new NetworkError());
  await bloc.add(OrderListEvent.catchUp());
  late = undefined;
  await bloc.add(OrderListEvent.refresh());
  // Two orders here would mean that the failed reload had cut the list back to its first page.
  expect(valueIn(bloc.state.orders)).toHaveLength(4);
});

test("removes the dot for news from the opened order only", async () => {
  const bloc = new PurchaseListBloc();
  await look(bloc);
  // Index 1 is the top-up, whose number equals that of the order before it. A match by number
  // alone would clear both dots.
  await bloc.add(OrderListEvent.opened({ order: valueIn(bloc.state.orders)![1]! }));
  expect(valueIn(bloc.state.orders)?.map(({ isNotify }) => isNotify)).toEqual([1, 0]);
});

test("shows a change that happens to an order while the list is loading", async () => {
  const bloc = new PurchaseListBloc();
  let answer = () => {};
  late = new Promise((done) => {
    answer = done;
  });
  asked.length = 0;
  const reading = bloc.add(OrderListEvent.started());
  // The first request must be recorded before the status changes, or its response would already
  // say "PAID" and the test would prove nothing.
  await vi.waitUntil(() => asked.length);
  status_payment = "PAID";
  const catchingUp = bloc.add(OrderListEvent.catchUp());
  answer();
  await Promise.all([reading, catchingUp]);
  expect(valueIn(bloc.state.orders)?.[0]?.statusPayment).toBe("PAID");
});
