/*
 * Checks where a tap on a queue entry leads and how differently shaped queue answers are read.
 * Only the HTTP layer and the failure popup are mocked, so the bloc, the service and the navigator
 * run together. Each test starts on the queue page with an empty queue.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { routes } from "@/routes";
import { showFailure } from "@/ui/popups/showFailure";
import { QueueBloc, QueueEvent } from "./queue.bloc";
import { QueueModel } from "./queue.model";

vi.mock("@/platform/http");
vi.mock("@/ui/popups/showFailure");

const Nothing = () => null;
let queued: unknown;
beforeEach(() => {
  queued = { data: [] };
  setUpNavigator({ routes: routeTable(routes, () => Nothing, Nothing), leaveApp() {} });
  goToNamedRoute("queue");
  // `queued` is read when a request comes in, so a test can still replace it after this setup.
  vi.mocked(send).mockImplementation(async ({ url }) => {
    // the member has no unpaid order and, if `queued` is undefined, no queue
    const status = url.includes("/purchase") || queued === undefined ? 404 : 200;
    const data = url.includes("/auction/queue") ? queued : { payment_method: [] };
    return jsonResponse({ success: status === 200, data }, status);
  });
});

// A bid of 150000 minus the paid 100000 leaves 50000 for the payment page. With a bid of null,
// `payTheRest` throws before it requests anything, so the queue stays on top and one error is
// shown.
test.each([
  [150_000, "/payment?total=50000", 0],
  [null, "/queue", 1],
])("a first buyer who taps a won bid of %s sees %s and %i error messages", async (amountBid, place, failures) => {
  vi.mocked(showFailure).mockClear();
  const model = QueueModel({ productId: 7, price: 100_000, amountBid, paymentStatus: 2, isTopup: 1 });
  await new QueueBloc().add(QueueEvent.itemTapAction({ model }));
  expect(readStack().at(-1)?.place.location).toContain(place);
  expect(showFailure).toHaveBeenCalledTimes(failures);
});

// The undefined row makes the mock answer 404, which must still end as an empty loaded list, not
// as a failure.
test.each([
  [{ data: [{ id: 1 }] }, [{ id: 1 }]],
  [[{ id: 1 }], [{ id: 1 }]],
  [{}, []],
  [null, []],
  [undefined, []],
])("reads the response data %j as the queue %j", async (answer, value) => {
  queued = answer;
  const bloc = new QueueBloc();
  await bloc.add(QueueEvent.getQueue());
  expect(bloc.state.queue).toMatchObject({ status: "there", value });
});
