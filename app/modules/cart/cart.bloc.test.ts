/*
 * Runs `CartBloc` against a small server in memory. The mocked `send` answers a read from `lines`,
 * applies a write to `lines`, and logs the write in `sent`. Time is faked, so a test decides
 * whether taps fall within one pause or into a running request. A test opens the cart, taps, and
 * then lets everything settle. The main check is that the cart the buyer sees equals the cart on
 * the server, whatever happened to the requests in between.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { showSnackBar } from "@/ui/popups/snackBar";
import { CartBloc, CartEvent, cartsIn } from "./cart.bloc";

vi.mock("@/platform/http");
vi.mock("@/ui/popups/snackBar");

/** The cart lines on the server. Lines 1 and 2 belong to the first store, line 3 to the second. */
let lines: { id: number; cart_id: number; qty: number; is_checked: number; stock: number }[];
/**
 * The changes in order of arrival, such as "POST /cart 1 0 12": method, path, then the values of
 * the form fields. Reads are not logged.
 */
let sent: string[];
/** How the server treats the next change. */
let trouble: { refuses?: true; losesAnswer?: true; losesQuestion?: true; takes?: number };

beforeEach(() => {
  vi.useFakeTimers();
  const line = { qty: 2, is_checked: 0, stock: 20 };
  // Product id and cart id are equal here, so `change` can find a line by either.
  lines = [1, 2, 3].map((id) => ({ ...line, id, cart_id: id }));
  sent = [];
  trouble = {};
  vi.mocked(send).mockImplementation(async ({ method, url, body }) => {
    const path = new URL(url).pathname.replace("/v1", "");
    if (method === "GET") {
      const stores = [lines.filter(({ id }) => id < 3), lines.filter(({ id }) => id === 3)];
      return jsonResponse({ success: true, data: stores.map((product, index) => ({ id: index + 1, product })) });
    }
    const { refuses, losesAnswer, losesQuestion, takes = 10 } = trouble;
    // Cleared before the wait, so the trouble hits one change and the next one is treated
    // normally. Reads return earlier and don't use it up.
    trouble = {};
    const fields = Object.fromEntries(new URLSearchParams(String(body ?? "")));
    sent.push([method, path, ...Object.values(fields)].join(" "));
    await new Promise((done) => setTimeout(done, takes));
    // The order of these steps makes the difference: a lost question fails before `change`, so
    // `lines` stays as it was, while a lost answer fails after it.
    if (losesQuestion) throw new NetworkError();
    if (refuses) return jsonResponse({ success: false, message: "Tidak bisa." });
    change(method, path, fields);
    if (losesAnswer) throw new NetworkError();
    return jsonResponse({ success: true });
  });
});
afterEach(() => void vi.useRealTimers());

function change(method: string, path: string, { product_id, cart_id = "", qty, is_checked }: Record<string, string>) {
  // A saved line comes with a `product_id`, a selection of several lines with a list in `cart_id`.
  // A DELETE has neither, which gives the id 0 and matches no line below.
  const ids = product_id ? [Number(product_id)] : cart_id.split(",").map(Number);
  if (method === "DELETE") lines = lines.filter(({ id }) => path !== `/cart/${id}`);
  else if (product_id && !lines.some(({ id }) => id === ids[0])) lines.push({ ...lines[0]!, id: ids[0]! });
  for (const line of lines.filter(({ id }) => ids.includes(id))) {
    // A request for several selections has no `qty`; the quantity then stays the same.
    Object.assign(line, { is_checked: Number(is_checked) }, qty && { qty: Number(qty) });
  }
}

async function open() {
  const bloc = new CartBloc();
  await bloc.add(CartEvent.started());
  // Reads through `cartsIn`, so changes that the server hasn't confirmed are included. The fields
  // are named as in `onServer` to make the two comparable.
  const shown = () =>
    (valueIn(cartsIn(bloc.state)) ?? []).flatMap(({ products }) =>
      products.map(({ cartId, qty, selected }) => ({ id: cartId, qty, is_checked: selected })),
    );
  // Doesn't wait for the event itself. The 100 ms after each tap are shorter than the bloc's pause
  // of 300 ms, so taps in a row count as quick.
  const tap = async (event: Parameters<CartBloc["add"]>[0], times = 1) => {
    for (let tapped = 0; tapped < times; tapped++) {
      void bloc.add(event);
      await vi.advanceTimersByTimeAsync(100);
    }
  };
  return { bloc, shown, tap, settle: () => vi.advanceTimersByTimeAsync(5000) };
}
const onServer = () => lines.map(({ id, qty, is_checked }) => ({ id, qty, is_checked }));
const more = CartEvent.addQty({ cartId: 1 });
const fewer = CartEvent.removeQty({ cartId: 1 });

test("shows ten quick taps immediately, and sends them as one request", async () => {
  const { shown, tap, settle } = await open();
  await tap(more, 10);
  expect(shown()[0]?.qty).toBe(12);
  // Each tap restarts the pause, and only 100 ms have passed since the last one.
  expect(sent).toEqual([]);
  await settle();
  expect(sent).toEqual(["POST /cart 1 0 12"]);
  expect(onServer()).toEqual(shown());
});

test("sends later taps only after the response to the earlier request", async () => {
  const { shown, tap, settle } = await open();
  trouble = { takes: 2000 };
  await tap(more, 3);
  await vi.advanceTimersByTimeAsync(500);
  await tap(fewer, 4);
  // The pause after the last tap is over by now, but `save` is queued behind the first request,
  // which still takes 2000 ms. Hence one request with 2 + 3 = 5, while the buyer already sees 5 -
  // 4 = 1.
  await vi.advanceTimersByTimeAsync(500);
  expect(shown()[0]?.qty).toBe(1);
  expect(sent).toEqual(["POST /cart 1 0 5"]);
  await settle();
  expect(sent).toEqual(["POST /cart 1 0 5", "POST /cart 1 0 1"]);
  expect(onServer()).toEqual(shown());
});

// Three taps ask for 2 + 3 = 5. The reload after the failure decides: if it shows 5, the change
// has arrived and no message appears.
test.each([
  ["was refused", { refuses: true }, 2, ["Tidak bisa."]],
  ["never arrived", { losesQuestion: true }, 2, [expect.stringMatching(/^Koneksi terputus/)]],
  ["arrived but got no response", { losesAnswer: true }, 5, []],
] as const)("shows the server's quantity after a change that %s", async (_, how, qty, said) => {
  const { shown, tap, settle } = await open();
  vi.mocked(showSnackBar).mockClear();
  trouble = how;
  await tap(more, 3);
  await settle();
  expect(shown()[0]?.qty).toBe(qty);
  expect(onServer()).toEqual(shown());
  expect(vi.mocked(showSnackBar).mock.calls.map(([message]) => message)).toEqual(said);
});

test("reports no failure if the member returns to the app while the cart is reloaded after a lost response", async () => {
  const { bloc, shown, tap, settle } = await open();
  vi.mocked(showSnackBar).mockClear();
  trouble = { losesAnswer: true };
  await tap(more, 3);
  const answers = vi.mocked(send).getMockImplementation()!;
  const returnDuringReload: typeof answers = async (reload) => {
    void bloc.add(CartEvent.getCartItems());
    return answers(reload);
  };
  // The first replacement answers the POST, the second the reload that follows it. They are set
  // before the pause ends, so nothing has been sent yet.
  vi.mocked(send).mockImplementationOnce(answers).mockImplementationOnce(returnDuringReload);
  await settle();
  expect(shown()[0]?.qty).toBe(5);
  expect(showSnackBar).not.toHaveBeenCalled();
});

test("does not bring back a removed line, even if a change of the line was still being sent", async () => {
  const { shown, tap, settle } = await open();
  trouble = { takes: 1000 };
  await tap(fewer);
  await vi.advanceTimersByTimeAsync(400);
  await tap(CartEvent.setSelectedProduct({ cartId: 1 }));
  // The selection is still unsent and is dropped with the line. The DELETE waits for the running
  // POST, because `change` adds a missing product again. The second tap is ignored.
  await tap(CartEvent.deleteProduct({ cartId: 1 }), 2);
  await settle();
  expect(sent).toEqual(["POST /cart 1 0 1", "DELETE /cart/1"]);
  expect(shown().map(({ id }) => id)).toEqual([2, 3]);
  expect(onServer()).toEqual(shown());
});

test("selects all lines at once, or none if all lines of one store are selected already", async () => {
  const { shown, tap, settle } = await open();
  const chosen = () => shown().flatMap(({ id, is_checked }) => (is_checked ? [id] : []));
  await tap(CartEvent.setSelectedAll());
  expect(chosen()).toEqual([1, 2, 3]);
  await settle();
  await tap(CartEvent.setSelectedStore({ id: 1 }));
  expect(chosen()).toEqual([3]);
  await settle();
  await tap(CartEvent.setSelectedAll());
  await settle();
  expect(sent).toEqual([
    "POST /cart/choice/multiple 1,2,3 1",
    "POST /cart/choice/multiple 1,2 0",
    "POST /cart/choice/multiple 1,2,3 0",
  ]);
  expect(onServer()).toEqual(shown());
});
