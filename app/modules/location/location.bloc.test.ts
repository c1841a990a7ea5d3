/*
 * Tests the two location blocs against a mocked HTTP layer, so the services and the reading of
 * replies run for real. The first test covers independent failure and retry of the two lists, the
 * second the sort order that outlives a bloc.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { ProductListEvent } from "@/modules/productList/productList.bloc";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { LocationBloc, LocationEvent } from "./location.bloc";
import { LocationProductsBloc } from "./locationProducts.bloc";

vi.mock("@/platform/http");

const server = vi.mocked(send);
const answer = (data: unknown) => jsonResponse({ success: true, data });

// The reset also clears the recorded calls; without it, the second test would find the requests of
// the first in `server.mock.calls`.
beforeEach(() => {
  server.mockReset();
  server.mockImplementation(async ({ url }) => {
    if (url.endsWith("/feed/search_top_by_location")) return answer([{ name: "DKI Jakarta", city_id: [3, 1, 2] }]);
    if (url.endsWith("/feed/search_other_by_location")) return answer([{ name: "Bali", total: 12.0 }]);
    return answer({ last_page: 5, data: [{ id: 1 }] });
  });
});

test("loads the busiest and the other locations separately, so that a failure concerns only one list", async () => {
  // Only the next request fails. The constructor of the bloc asks for the busiest locations first,
  // so the failure falls on that list, and the later retry gets the normal answer.
  server.mockRejectedValueOnce(new Error("mati"));
  const bloc = new LocationBloc();
  await vi.waitUntil(() => bloc.state.otherLocationCategory.status !== "waiting");
  expect(bloc.state).toMatchObject({
    topLocationCategory: { status: "failed" },
    otherLocationCategory: { value: [{ name: "Bali" }] },
  });
  await bloc.add(LocationEvent.getTopLocation());
  expect(valueIn(bloc.state.topLocationCategory)?.map(({ name }) => name)).toEqual(["DKI Jakarta"]);
});

// The order is kept in a module variable that is read when a bloc is constructed, so the choice
// must be made before the second bloc is created. This test relies on the variable still being
// "newest" at its start.
test("keeps the chosen sort order for the next location", async () => {
  const answered = (bloc: LocationProductsBloc) => vi.waitUntil(() => bloc.state.products.status === "there");
  const jakarta = new LocationProductsBloc([3, 1, 2]);
  await answered(jakarta);
  await jakarta.add(ProductListEvent.choose({ choice: { filter: "lowest" } }));
  await answered(new LocationProductsBloc([]));

  // Three requests are expected: the first load, the reload after the choice, and the load of the
  // second bloc. The choice "lowest" is sent as "lowprice", and without city ids there is no
  // `region` at all.
  const common = { page: "1", paginate: "20", curated: "0", min: "0", is_certified: "0" };
  expect(server.mock.calls.map(([{ url }]) => Object.fromEntries(new URL(url).searchParams))).toEqual([
    { ...common, region: "3,1,2", filter: "newest" },
    { ...common, region: "3,1,2", filter: "lowprice" },
    { ...common, filter: "lowprice" },
  ]);
});
