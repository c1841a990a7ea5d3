/*
 * Checks which request BrandCategoryBloc sends for a given path and for later filter choices. HTTP
 * is mocked, so the tests read the query, path and host from the last request instead of looking
 * at the products. A new bloc starts loading by itself, which is why each test first waits with
 * answered.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ProductListEvent } from "@/modules/productList/productList.bloc";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { BrandCategoryBloc } from "./brandCategory.bloc";

vi.mock("@/platform/http");

const server = vi.mocked(send);
/**
 * Reads the latest request only, so a test has to wait for its own request before it calls this.
 */
const lastAsked = () => new URL(server.mock.lastCall?.[0].url ?? "");
const always = { page: "1", paginate: "20", curated: "0" };
const lastQuery = () => Object.fromEntries(lastAsked().searchParams);

beforeEach(() => {
  server.mockReset();
  server.mockResolvedValue(jsonResponse({ success: true, data: { last_page: 1, data: [{ id: 1 }] } }));
});

const answered = (bloc: BrandCategoryBloc) => vi.waitUntil(() => bloc.state.products.status === "there");

// Only the part between the first and second "?" counts: in "?sort_price=lowest?min=5" the minimum
// is cut off and becomes 0.0. A path without "?" is read as a query as a whole, so
// "category_id=3&min=1000" works. Words in place of numbers give no category and a minimum of 0.
test.each([
  ["/merek/7?category_id=7&min=500&sort_price=lowprice&search=naga", "7", "500.0", "lowprice", "naga"],
  ["category_id=3&min=1000", "3", "1000.0", "newest"],
  ["?sort_price=lowest?min=5", undefined, "0.0", "lowest"],
  ["/merek/7", undefined, "0.0", "newest"],
  ["/merek?category_id=kartu&min=murah", undefined, "0.0", "newest"],
])(
  "starts the list with the valid filters in the path %s",
  async (path, category_id, min, sort_price, search = undefined) => {
    await answered(new BrandCategoryBloc(path));
    // toEqual treats an undefined property like a missing one, so undefined here demands that the
    // parameter is not sent.
    expect(lastQuery()).toEqual({ ...always, category_id, min, sort_price, search });
  },
);

test("keeps the search words and the category of a brand when the filters change", async () => {
  const bloc = new BrandCategoryBloc("/merek/7?category_id=7&min=500&sort_price=lowprice&search=naga");
  await answered(bloc);
  const own = { ...always, search: "naga", category_id: "7" };
  expect(lastAsked().pathname).toBe("/v1/merek/7");

  const choice = { sort: "newest", cityIds: [12, 7], maxPrice: 150_000, shipping: "reguler", rating: "4" } as const;
  await bloc.add(ProductListEvent.choose({ choice }));
  const narrowed = { max: "150000.0", region: "12,7", type: "economic", rating: "4" };
  // The choice has no minimum price, so the 500 from the path is replaced by 0.0 and not kept.
  expect(lastQuery()).toEqual({ ...own, min: "0.0", sort_price: "newest", ...narrowed });

  // An empty choice drops the region, rating and other filters, but does not bring back the path's
  // minimum of 500 or its lowprice order.
  await bloc.add(ProductListEvent.choose({ choice: {} }));
  expect(lastQuery()).toEqual({ ...own, min: "0.0", sort_price: "newest" });
});

test("sends the request to the API's host even if the path looks like another host", async () => {
  // In a URL reference, two leading slashes introduce a host name, so this path would change the
  // host if it were resolved as it stands.
  await answered(new BrandCategoryBloc("//jahat.test/feed"));
  expect(lastAsked().host).toBe("api.test");
});
