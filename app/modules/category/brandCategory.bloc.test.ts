import { beforeEach, expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { BrandCategoryBloc, BrandCategoryEvent } from "./brandCategory.bloc";
import { brandRequestOf } from "./brandCategory.service";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));
vi.mock("@/core/log");

const server = vi.mocked(send);
const lastAsked = () => new URL(server.mock.lastCall?.[0].url ?? "");
const lastQuery = () => Object.fromEntries(lastAsked().searchParams);

beforeEach(() => {
  server.mockReset();
  server.mockResolvedValue({
    status: 200,
    headers: {},
    text: '{"success":true,"data":{"last_page":1,"data":[{"id":1}]}}',
  });
});

test.each([
  ["/merek/7?category_id=7&min=500&sort_price=lowprice&search=naga", 7, 500, "lowprice", "naga"],
  ["category_id=3&min=1000", 3, 1000, "newest", null],
  ["?sort_price=lowest?min=5", null, 0, "lowest", null],
  ["/merek/7", null, 0, "newest", null],
  ["/merek?category_id=kartu&min=murah", null, 0, "newest", null],
])("the path %s begins the list as it says", (path, categoryId, minPrice, sort, words) => {
  expect(brandRequestOf(path)).toEqual({ path, categoryId, minPrice, sort, words });
});

test("a brand's words and category outlast its filters", async () => {
  const bloc = new BrandCategoryBloc();
  const path = "/merek/7?category_id=7&min=500&sort_price=lowprice&search=naga";
  await bloc.add(BrandCategoryEvent.setPath({ path, title: "Naga" }));
  const own = { page: "1", paginate: "20", curated: "0", search: "naga", category_id: "7" };
  expect(lastAsked().pathname).toBe("/v1/merek/7");
  expect(lastQuery()).toEqual({ ...own, min: "500.0", sort_price: "lowprice" });

  const choice = {
    sort: "newest",
    cityIds: [12, 7],
    minPrice: null,
    maxPrice: 150_000,
    conditionId: null,
    shipping: "reguler",
    storeType: "registered",
    rating: "4",
  } as const;
  await bloc.add(BrandCategoryEvent.setFilter({ choice }));
  const narrowed = { max: "150000.0", region: "12,7", type: "economic", registered: "1", rating: "4" };
  expect(lastQuery()).toEqual({ ...own, min: "0.0", sort_price: "newest", ...narrowed });

  await bloc.add(BrandCategoryEvent.resetFilter());
  expect(lastQuery()).toEqual({ ...own, min: "0.0", sort_price: "newest" });
  expect(bloc.state.appBarTitle).toBe("Naga");
});

test("a path that looks like another host stays on ours", async () => {
  const bloc = new BrandCategoryBloc();
  await bloc.add(BrandCategoryEvent.setPath({ path: "//jahat.test/feed", title: "" }));
  expect(lastAsked().host).toBe("api.test");
});

test("without a brand there is nothing to narrow", async () => {
  const bloc = new BrandCategoryBloc();
  await bloc.add(BrandCategoryEvent.resetFilter());
  await bloc.add(BrandCategoryEvent.refresh());
  expect(server).not.toHaveBeenCalled();
});
