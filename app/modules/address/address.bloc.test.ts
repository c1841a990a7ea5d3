/*
 * Checks how `AddressBloc` orders its changes and what it keeps when a load fails. `send` is
 * mocked and answers from `book`; `openBook` hands over a bloc that has finished its first load,
 * and each test then swaps in slow or failing responses.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { failureOf, isLoading, valueIn } from "@/core/loaded";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { AddressBloc, AddressEvent } from "./address.bloc";

vi.mock("@/platform/http");

const server = vi.mocked(send);
let book: { id: unknown }[];
beforeEach(() => {
  book = [{ id: 1 }, { id: 2 }];
  server.mockReset();
  server.mockImplementation(async () => jsonResponse({ success: true, data: book }));
});

async function openBook() {
  const bloc = new AddressBloc();
  await vi.waitUntil(() => !isLoading(bloc.state.addresses));
  // Forgets the calls of the first load; `mockClear` leaves the implementation in place.
  server.mockClear();
  return bloc;
}
const idsIn = (bloc: AddressBloc) => valueIn(bloc.state.addresses)?.map(({ id }) => id);

test("keeps the second of two primary addresses that were chosen in a row", async () => {
  const bloc = await openBook();
  let main = 0;
  server.mockImplementation(async ({ method, url }) => {
    // the first response is slow
    if (url.endsWith("/1")) await new Promise((done) => setTimeout(done, 20));
    // Runs after the delay. If both requests ran at once, 2 would be stored first and 1 about 20
    // ms later, leaving `main` at 1.
    if (method === "POST") main = Number(url.split("/").at(-1));
    return jsonResponse({ success: true, data: book });
  });
  const chosen = [1, 2].map((addressId) => bloc.add(AddressEvent.updatePrimaryAddress({ addressId })));
  await Promise.all(chosen);
  expect(main).toBe(2);
});

test.each([
  ["gets no response", () => Promise.reject(new NetworkError())],
  ["returns an unreadable address", async () => jsonResponse({ success: true, data: [null] })],
])("keeps the loaded addresses when a refresh %s", async (_, trouble) => {
  const bloc = await openBook();
  server.mockImplementation(trouble);
  await bloc.add(AddressEvent.refresh());
  expect(idsIn(bloc)).toEqual([1, 2]);
  expect(failureOf(bloc.state.addresses)).not.toBeNull();
});
