import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { send } from "@/platform/http";
import { LocationBloc, LocationEvent } from "./location.bloc";
import { LocationCategoryModel } from "./location.model";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const server = vi.mocked(send);
const answer = (data: unknown) => ({ status: 200, headers: {}, text: JSON.stringify({ success: true, data }) });
const asked = () => server.mock.calls.map(([{ url }]) => new URL(url));

const jakarta = LocationCategoryModel({ name: "DKI Jakarta", cityId: [3, 1, 2] });
const bali = LocationCategoryModel({ name: "Bali", cityId: [] });

beforeEach(() => {
  server.mockReset();
  server.mockImplementation(async ({ url }) => {
    if (url.endsWith("/feed/search_top_by_location")) return answer([{ name: "DKI Jakarta", city_id: [3, 1, 2] }]);
    if (url.endsWith("/feed/search_other_by_location")) return answer([{ name: "Bali", total: 12.0 }]);
    return answer({ last_page: 5, data: [{ id: 1 }] });
  });
});

async function ready() {
  const bloc = new LocationBloc();
  await vi.waitUntil(() => bloc.state.topLocationCategory.length && bloc.state.otherLocationCategory.length);
  server.mockClear();
  return bloc;
}

test("the busiest locations and the others load side by side", async () => {
  const bloc = await ready();
  expect(bloc.state).toMatchObject({ isLoadingTopLocation: false, isLoadingOtherLocation: false });
  expect(bloc.state.topLocationCategory.map(({ name }) => name)).toEqual(["DKI Jakarta"]);
  expect(bloc.state.otherLocationCategory.map(({ name }) => name)).toEqual(["Bali"]);
});

test("an order holds from one location to the next, and the same one again asks for nothing", async () => {
  const bloc = await ready();
  await bloc.add(LocationEvent.getLocationProduct({ location: jakarta }));
  await bloc.add(LocationEvent.setTypeSort({ sort: "newest" }));
  await bloc.add(LocationEvent.setTypeSort({ sort: "lowest" }));
  await vi.waitUntil(() => asked().length === 2 && bloc.state.products.status !== "waiting");
  await bloc.add(LocationEvent.getLocationProduct({ location: bali }));

  const common = { page: "1", paginate: "20", curated: "0", min: "0", is_certified: "0" };
  expect(asked().map(({ searchParams }) => Object.fromEntries(searchParams))).toEqual([
    { ...common, region: "3,1,2", filter: "newest" },
    { ...common, region: "3,1,2", filter: "lowprice" },
    { ...common, filter: "lowprice" },
  ]);
});

test("a slow answer never fills the next location", async () => {
  const bloc = await ready();
  let comeLate = () => {};
  server.mockImplementationOnce(() => new Promise((done) => (comeLate = () => done(answer({ data: [{ id: 99 }] })))));
  const first = bloc.add(LocationEvent.getLocationProduct({ location: jakarta }));
  await vi.waitUntil(() => asked().length === 1);
  await bloc.add(LocationEvent.getLocationProduct({ location: bali }));
  comeLate();
  await first;
  expect(bloc.state.location).toBe(bali);
  expect(valueIn(bloc.state.products)?.map(({ id }) => id)).toEqual([1]);
});
