/*
 * Runs `SearchBloc` against a mocked HTTP layer and checks both ends: the request that an event
 * sends, and the state that it leaves. `lastRequest` reads the latest call, and `idsIn` the
 * products in the state. The storage is not mocked here, so it is cleared before each test,
 * together with the answers of the mock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { setLastseenProduct } from "@/modules/product/lastSeenProducts";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { secureStore } from "@/platform/secureStore";
import { addRecentSearchKeyword } from "./recentKeywords";
import { SearchBloc, SearchEvent } from "./search.bloc";

vi.mock("@/platform/http");

const server = vi.mocked(send);
const answer = (data: unknown) => jsonResponse({ success: true, data });
/**
 * Each answer claims three pages, so there is a next page to ask for after the first.
 */
const pageOf = (...ids: number[]) => answer({ last_page: 3, data: ids.map((id) => ({ id })) });

beforeEach(async () => {
  await secureStore.clear();
  // Also drops one-time answers that an earlier test has not used up.
  server.mockReset();
  server.mockImplementation(async () => pageOf(1, 2));
});
// Restores the clock even if the test with fake timers fails halfway.
afterEach(() => void vi.useRealTimers());

const idsIn = (bloc: SearchBloc) => valueIn(bloc.state.products)?.map(({ id }) => id);
/**
 * Returns the path without "/v1" and the query parameters, which are all text: page 1 is "1". It
 * throws if no request was sent, because an empty URL is invalid.
 */
function lastRequest() {
  const { pathname, searchParams } = new URL(server.mock.lastCall?.[0].url ?? "");
  return { path: pathname.replace("/v1", ""), ...Object.fromEntries(searchParams) };
}
const search = (words: string, isCertified = false) => SearchEvent.getSearchItem({ words, isCertified });
/**
 * The two `cityIds` reach the query as one parameter, `region`, with the text "22,23".
 */
const filter = {
  conditionId: 2,
  minPrice: 0,
  maxPrice: 500_000,
  sort: "lowprice",
  cityIds: [22, 23],
  storeType: null,
  shipping: null,
  rating: null,
};

test("sends the search words as typed, without the space after them, and remembers them", async () => {
  const bloc = new SearchBloc();
  // Contains "&", "#" and "%", which have a meaning in URLs, and 7 × 40 = 280 more letters, so
  // wrong encoding or a cut text would show.
  const words = `kartu & "naga" 🐉 50% #1 ${"panjang".repeat(40)}`;
  await bloc.add(search(`${words} `));
  expect(lastRequest()).toMatchObject({ path: "/feed", search: words, page: "1", min: "0", is_certified: "0" });
  await bloc.add(SearchEvent.getLastSearchKeyword());
  expect(bloc.state.lastSearchKeywords.map(({ keyword }) => keyword)).toEqual([words]);
  await bloc.add(SearchEvent.deleteSelectedKeyword({ keyword: words }));
  expect(bloc.state.lastSearchKeywords).toEqual([]);
});

test("keeps the filters when the words change, and keeps words and store when the filters are reset", async () => {
  // The 5 is the store, which the requests below carry as `store_id`.
  const bloc = new SearchBloc(5);
  await bloc.add(search("kartu"));
  await bloc.add(SearchEvent.setFilter({ filter }));
  await bloc.add(search("naga"));
  // Used for two requests, to show that a new sorting changes `sort_price` and leaves the other
  // filters alone.
  const narrowed = { search: "naga", store_id: "5", condition: "2", max: "500000", region: "22,23" };
  expect(lastRequest()).toMatchObject({ ...narrowed, sort_price: "lowprice" });
  await bloc.add(SearchEvent.setSorting({ sort: "newest" }));
  expect(lastRequest()).toMatchObject({ ...narrowed, sort_price: "newest" });

  await bloc.add(SearchEvent.setFilter({ filter: {} }));
  // `toEqual` compares the whole request, so a leftover `condition`, `max`, `region` or
  // `sort_price` would fail here.
  expect(lastRequest()).toEqual({
    path: "/feed",
    page: "1",
    paginate: "20",
    curated: "0",
    search: "naga",
    min: "0",
    is_certified: "0",
    store_id: "5",
  });
});

test("searches certified stores by their own API path, also within a single store", async () => {
  const bloc = new SearchBloc();
  await bloc.add(search("kartu", true));
  expect(lastRequest()).toMatchObject({ path: "/feed/certified", search: "kartu", type: "feed", min: "0.0" });
  await bloc.add(search("kartu"));
  expect(lastRequest()).toMatchObject({ path: "/feed" });
  // `toMatchObject` ignores extra keys, so the absence of the store needs its own check.
  expect(lastRequest()).not.toHaveProperty("store_id");
  // For certified stores, the store is part of the path.
  await new SearchBloc(5).add(search("kartu", true));
  expect(lastRequest().path).toBe("/feed/certified/5");
});

test("ignores a late page of results for earlier search words", async () => {
  const bloc = new SearchBloc();
  await bloc.add(search("kartu"));
  let arrive = () => {};
  // The promise runs its callback at once, so `arrive` is ready before the next page is requested.
  server.mockReturnValueOnce(new Promise((done) => (arrive = () => done(pageOf(3, 4)))));
  const next = bloc.add(SearchEvent.getNextPage());
  // One-time answers are used in the order of the calls: the held one serves the next page, and
  // this one the new search.
  server.mockResolvedValueOnce(pageOf(7));
  await bloc.add(search("naga"));
  arrive();
  await next;
  expect(idsIn(bloc)).toEqual([7]);
  expect(bloc.state.products.next).toBeNull();
});

test("keeps recent searches, last seen products and popular searches that are loaded at the same time", async () => {
  await addRecentSearchKeyword("kartu");
  await setLastseenProduct(7, "https://storage.test/a.jpg");
  const popular = [{ id: 1, name: "naga", total: 3 }];
  server.mockResolvedValueOnce(answer(popular));
  const bloc = new SearchBloc();
  // Each result must be merged into the state of that moment. Merged into a copy from the start,
  // the last one would erase the others.
  await Promise.all([
    bloc.add(SearchEvent.getLastSearchKeyword()),
    bloc.add(SearchEvent.getLastSeenProduct()),
    bloc.add(SearchEvent.getPopularSearchProduct()),
  ]);
  expect(bloc.state).toMatchObject({
    lastSearchKeywords: [{ keyword: "kartu" }],
    lastSeenProduct: [{ productId: 7 }],
    popularSearch: { value: popular },
  });
});

test("suggests categories once the typing pauses, and none for an emptied field", async () => {
  vi.useFakeTimers();
  // Six names contain "kartu" in some case, but only the first five are suggested, so "Kartu 6" is
  // left out. The null checks that a category without a name does no harm.
  const names = ["Kartu Naga", "Kartu Bola", "Buku", null, "kartu 3", "KARTU 4", "Kartu 5", "Kartu 6"];
  server.mockImplementation(async () => answer(names.map((name, id) => ({ id, name }))));
  const bloc = new SearchBloc();
  // Does not await `add`, because its work waits for the faked clock, which moves only on the next
  // line.
  const type = async (query: string, rest: number) => {
    bloc.add(SearchEvent.setSearchCategories({ query }));
    await vi.advanceTimersByTimeAsync(rest);
    return bloc.state.searchCategories.map(({ name }) => name);
  };

  // Two letters suggest nothing even after a second. "kar" gets 299 ms, one short of the pause,
  // and the emptied field then cancels it, so no request is sent.
  expect(await type("ka", 1000)).toEqual([]);
  expect(await type("kar", 299)).toEqual([]);
  expect(await type("", 1000)).toEqual([]);
  expect(server).not.toHaveBeenCalled();
  expect(await type("kartu", 300)).toEqual(["Kartu Naga", "Kartu Bola", "kartu 3", "KARTU 4", "Kartu 5"]);
  expect(await type("naga", 300)).toEqual(["Kartu Naga"]);
  // As a regular expression, this text would throw because of its open bracket; it has to be
  // matched as plain text.
  expect(await type("(.*", 300)).toEqual([]);
  // Three searches have used a single answer, so the categories are not requested again for each
  // text.
  expect(server).toHaveBeenCalledTimes(1);
  await type("kartu", 300);
  // An emptied field clears the suggestions at once, without the pause of 300 ms.
  expect(await type("", 0)).toEqual([]);
});
