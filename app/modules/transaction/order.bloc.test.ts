/*
 * Runs `OrderBloc`, and once `OrderFormBloc`, against a small fake server behind the mocked
 * `send`, then checks the requests, the state and the lists of orders. A test shapes the server
 * through two shared variables: `order` is merged into the data of an order, and `change` answers
 * requests other than GET. Both are looked up when a request comes in, so a test can replace them
 * between two steps. `change` can also alter `order` and then throw, which plays a change that
 * took effect although its response was lost.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { discardBlocs, read } from "@/core/blocs";
import { isLoading, valueIn } from "@/core/loaded";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { AdditionalDataModel } from "@/modules/product/product.model";
import { ReasonDeletionModel } from "@/modules/reason/reason.model";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { showSnackBar } from "@/ui/popups/snackBar";
import { OrderBloc, OrderEvent } from "./order.bloc";
import { OrderListEvent, PurchaseListBloc, SaleListBloc, selectedStatus } from "./orderList.bloc";
import { OrderFormBloc } from "./useOrderForm";

vi.mock("@/platform/http");
vi.mock("@/ui/popups/snackBar");

const server = vi.mocked(send);
const paths = (method: string) =>
  server.mock.calls.filter(([call]) => call.method === method).map(([{ url }]) => url.replace("https://api.test", ""));

/** The data that the server returns for every order, and its response to a change. */
let order: object;
let change: () => ReturnType<typeof send>;
beforeEach(() => {
  // The tests read the shared blocs of the lists, whose filter and query would otherwise carry
  // over from one test to the next.
  discardBlocs("sign-out");
  server.mockReset();
  order = { status_transaction: 6 };
  change = async () => jsonResponse({ success: true, message: "Beres." });
  server.mockImplementation(async ({ method, url }) => {
    if (method !== "GET") return change();
    // The lists of purchases and sales are empty. Other GET requests receive an order whose id is
    // the last part of the URL, so a path that ends in /7 gives id 7.
    const data = /\/(purchase|sale)\?/.test(url)
      ? { data: [], last_page: 1 }
      : { id: Number(url.split("/").at(-1)), ...order };
    return jsonResponse({ success: true, data });
  });
});

async function openPage(id: number, isPurchase = true) {
  const bloc = new OrderBloc({ id, isPurchase });
  // Creating the bloc is enough to start loading. Waiting here lets a test begin with the order in
  // its settled state.
  await vi.waitUntil(() => !isLoading(bloc.state.order));
  return bloc;
}

test("completes only the order of its own page, once for a double tap, and then lists the completed purchases", async () => {
  // Order 8 is open as well, so a single request for order 7 shows two things: the event stays
  // with its own page, and the second tap sends nothing while the first is being handled.
  const [page] = [await openPage(7), await openPage(8)];
  await Promise.all([page.add(OrderEvent.submitCompleteOrder()), page.add(OrderEvent.submitCompleteOrder())]);
  expect(paths("POST")).toEqual(["/v1/order/finish/7"]);
  expect(page.state.completing).toMatchObject({ status: "there", value: "Beres." });
  await vi.waitUntil(() => selectedStatus(read(PurchaseListBloc).state) === "complete");
});

test.each([
  [7, "waiting"],
  [8, "there"],
])(
  "an order with status %i has the loading state '%s' while the fine for its complaint is loading",
  async (status_transaction, shown) => {
    order = { status_transaction };
    const answers = server.getMockImplementation()!;
    let bringFine = () => {};
    // The function given to the promise runs at once, so `bringFine` can already release the fine
    // before the page sends its first request.
    const fine = new Promise<void>((bring) => {
      bringFine = bring;
    });
    // Holds back only the request for the complaint and leaves the rest to the earlier
    // implementation, which is why that one was saved first.
    server.mockImplementation(async (call) => {
      if (call.url.includes("/complaint/")) await fine;
      return answers(call);
    });
    const page = new OrderBloc({ id: 7, isPurchase: true });
    // Both the order and the fine have been requested by now, whatever the status.
    await vi.waitUntil(() => paths("GET").length === 2);
    // Lets the promise callbacks that are already due run first, so that the state reflects the
    // answered order and not merely a response still on its way.
    await new Promise((done) => setTimeout(done));
    expect(page.state.order.status).toBe(shown);
    bringFine();
    await vi.waitUntil(() => page.state.order.status === "there");
  },
);

// The second row matters because status 200 alone doesn't mean success: `success: false` in the
// body counts as a refusal too.
test.each([
  ["a refusal", async () => jsonResponse({ message: "Belum bisa." }, 422)],
  ["a refusal with status 200", async () => jsonResponse({ success: false, message: "Belum bisa." })],
  ["a request that never arrived", () => Promise.reject(new NetworkError())],
])("treats %s as a failure, and leaves the list of purchases unchanged", async (_, refuse) => {
  const page = await openPage(7);
  change = refuse;
  await page.add(OrderEvent.submitCompleteOrder());
  expect(page.state.completing?.status).toBe("failed");
  // Nothing in this test has asked for the list, so its query must still be null.
  expect(read(PurchaseListBloc).state.orders.query).toBeNull();
});

test("tells a member who has left the page that a change got no response", async () => {
  const page = await openPage(7);
  change = async () => {
    // Closes the page while its request is under way, so the failure comes when the page can no
    // longer show it and has to appear in the snack bar.
    page.close();
    throw new NetworkError();
  };
  await page.add(OrderEvent.submitCompleteOrder());
  expect(showSnackBar).toHaveBeenCalledWith(expect.stringContaining("belum tentu berhasil"), { kind: "error" });
});

const cancel = OrderEvent.cancelOrder({
  reason: ReasonDeletionModel({ id: 3, name: "Salah pilih" }),
  customReason: "",
});
// Each row gives the event, the status before it, what the server changes, the field to check and
// its outcome. A different status alone is no proof of success: going from 4 to 9 means that the
// order was cancelled, so sending the login data has failed.
test.each([
  ["is finished", OrderEvent.submitCompleteOrder(), 6, { status_transaction: 8 }, "completing", "there"],
  [
    "is unchanged",
    OrderEvent.processSaleAccountItem({ listData: [] }),
    4,
    { status_transaction: 4 },
    "processing",
    "failed",
  ],
  [
    "was cancelled instead of sent",
    OrderEvent.processSaleAccountItem({ listData: [] }),
    4,
    { status_transaction: 9 },
    "processing",
    "failed",
  ],
  ["has an open cancellation request", cancel, 4, { request_cancel_status: "PENDING" }, "cancelling", "there"],
  ["has a refused cancellation request", cancel, 4, { request_cancel_status: "REJECTED" }, "cancelling", "failed"],
] as const)(
  "if there is no response, learns the outcome from an order that %s",
  async (_, event, status, after, field, outcome) => {
    order = { status_transaction: status };
    const page = await openPage(7);
    change = async () => {
      order = { ...order, ...after };
      throw new NetworkError();
    };
    await page.add(event);
    expect(page.state[field]?.status).toBe(outcome);
    // The outcome has to come from reading the order again, not from sending the change a second
    // time.
    expect(paths("POST")).toHaveLength(1);
  },
);

test("does not confirm corrected login data if only the earlier data have arrived", async () => {
  order = { status_transaction: 4 };
  const page = await openPage(7, false);
  const sendPassword = (value: string) =>
    page.add(OrderEvent.processSaleAccountItem({ listData: [AdditionalDataModel({ key: "password", value })] }));
  // The first attempt reaches the server, which moves the order to status 6, but neither the
  // response nor the check after it arrives. The request under way has already used this
  // implementation, so the rejection set up here hits the next one, which is the check.
  change = async () => {
    order = { status_transaction: 6 };
    // the check after the request gets no response either
    server.mockRejectedValueOnce(new NetworkError());
    throw new NetworkError();
  };
  await sendPassword("rahasai");
  change = async () => jsonResponse({ message: "Pesanan sudah dikirim." }, 422);
  await sendPassword("rahasia");
  expect(paths("POST")).toHaveLength(2);
  // Status 6 proves only that the first password, "rahasai", has arrived. The corrected one was
  // refused, so it must not be reported as sent.
  expect(page.state.processing?.status).toBe("failed");
});

test("sends login data once, even if the session expires after an attempt without a response", async () => {
  await session.begin("token-1");
  order = { status_transaction: 4 };
  const { key, state } = await openPage(7, false);
  // Starts from the order as it was loaded, with status 4, so the form doesn't know yet that the
  // first attempt will succeed on the server.
  const form = pageBlocForTests(() => new OrderFormBloc(key, valueIn(state.order)));
  const send = () => form().add(OrderEvent.processSaleAccountItem({ listData: [] }));
  change = async () => {
    order = { status_transaction: 6 };
    server.mockRejectedValueOnce(new NetworkError());
    throw new NetworkError();
  };
  await send();
  await session.end();
  await session.begin("token-2");
  // Sends the same data as before, unlike a correction. The order already has status 6, so this
  // attempt must end in success without a second request.
  await send();
  expect([paths("POST").length, form().state.processing?.status]).toEqual([1, "there"]);
});

test("sends no pickup request and reports a failure if the order's courier offers no pickup", async () => {
  // For this courier `pickupService` returns null, as its name is neither of the two known ones
  // and `isKiriminAja` isn't set.
  order = { status_transaction: 4, courier_code: "lintas:reg" };
  const page = await openPage(7, false);
  await page.add(OrderEvent.requestPickup());
  expect([page.state.requestingPickup?.status, paths("POST")]).toEqual(["failed", []]);
});

const other = ReasonDeletionModel({ id: 5, name: "Alasan Lainnya", isCustom: true });
const soldOut = ReasonDeletionModel({ id: 11, name: "Stok habis" });
// For a certified store the request carries the id of the reason, and the typed text only if the
// reason is custom. For other sellers it carries text alone: the typed one, or the name of the
// listed reason.
test.each([
  [
    "a certified store's seller cancels with a typed reason",
    1,
    other,
    "/v2/order/cancel/7",
    "reason_id=5&custom_reason=Salah+warna",
  ],
  ["a certified store's seller cancels with a listed reason", 1, soldOut, "/v2/order/cancel/7", "reason_id=11"],
  [
    "another seller cancels with a typed reason",
    0,
    other,
    "/v1/sale/cancellation/7",
    "cancellation_reason=Salah+warna",
  ],
  [
    "another seller cancels with a listed reason",
    0,
    soldOut,
    "/v1/sale/cancellation/7",
    "cancellation_reason=Stok+habis",
  ],
])("sends one request with the reason, and reloads the sales, when %s", async (_, isCertified, reason, path, body) => {
  order = { status_transaction: 4, is_order_certified: isCertified };
  const page = await openPage(7, false);
  // Loads the list of sales with a filter first, so that there is something to reload after the
  // cancellation.
  await read(SaleListBloc).add(OrderListEvent.setSelectedStatus({ status: "waitDelivery" }));
  // Forgets the requests made so far but keeps the fake server's implementation. Otherwise the
  // first load of the list would already satisfy the wait for the reload below.
  server.mockClear();
  // The typed text is passed in all four rows, so the rows with a listed reason also show that it
  // is left out there.
  await page.add(OrderEvent.cancelOrder({ reason, customReason: "Salah warna" }));
  expect(paths("POST")).toEqual([path]);
  expect(server.mock.calls.find(([{ method }]) => method === "POST")?.[0].body).toBe(body);
  await vi.waitUntil(() => paths("GET").includes("/v2/sale?page=1&paginate=25&status=process"));
  expect(valueIn(page.state.cancelling)).toBeDefined();
});
