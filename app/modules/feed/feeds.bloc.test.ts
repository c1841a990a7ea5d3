/*
 * Tests the feed's bloc from its events down to the requested URLs, with only the HTTP module
 * replaced. Requests for the feed stay pending in `asked` until a test replies to them or fails
 * them, so the test decides in which order responses arrive. A typical step adds an event without
 * awaiting it, since its work waits for the reply, then takes the request with nextQuestion,
 * replies, lets the bloc settle and compares what `shown` returns.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { isLoading, valueIn } from "@/core/loaded";
import type { FilterChoice } from "@/modules/filter/filterChoice";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { FeedsBloc, FeedsEvent } from "./feeds.bloc";

vi.mock("@/platform/http");

/** The requests to the feed, which each test answers itself. Other requests get their response at once. */
let asked: { query: Record<string, string>; reply: (ids: number[], lastPage?: number) => void; fail: () => void }[];
const answer = (data: unknown) => jsonResponse({ success: true, data });

beforeEach(() => {
  asked = [];
  vi.mocked(send).mockImplementation(({ url }) => {
    const { pathname, searchParams } = new URL(url);
    // A new bloc also asks for categories and snatch products. They are answered here so that only
    // feed requests are left to the tests.
    if (pathname !== "/v1/feed") return Promise.resolve(answer([{ id: 4, name: "Kartu" }]));
    return new Promise((resolve, reject) => {
      asked.push({
        query: Object.fromEntries(searchParams),
        // With the default of 9 the server's last page stays out of reach in these tests.
        // `reply([1], 1)` makes page 1 the last one.
        reply: (ids, last_page = 9) => resolve(answer({ last_page, data: ids.map((id) => ({ id })) })),
        fail: () => reject(new Error("mati")),
      });
    });
  });
});

/**
 * Returns the oldest pending request and empties the queue, so a later check for length 0 counts
 * only requests made since. If nothing is asked, waitUntil times out and the test fails.
 */
const nextQuestion = async () => {
  await vi.waitUntil(() => asked.length, { interval: 1 });
  const [question] = asked.splice(0);
  if (!question) throw new Error("nothing was asked");
  return question;
};
/**
 * A timer fires only after the pending promise callbacks have run, so the bloc has handled a reply
 * by then. It also gives an unwanted request the time to show up.
 */
const settle = () => new Promise((done) => setTimeout(done, 5));
/**
 * Reduces the list to its ids and one loading mark. A next page that has failed counts as not
 * loading, hence null.
 */
const shown = ({ state: { products } }: FeedsBloc) => ({
  ids: valueIn(products)?.map(({ id }) => id) ?? [],
  loading: isLoading(products) ? "first" : products.next?.status === "waiting" ? "more" : null,
});

async function openFeed(...ids: number[]) {
  // The constructor adds `started` itself, so the first request comes without an event from the
  // test.
  const bloc = new FeedsBloc();
  expect(shown(bloc)).toEqual({ ids: [], loading: "first" });
  (await nextQuestion()).reply(ids);
  await settle();
  return bloc;
}

test("ignores late responses for an earlier category, also for further pages", async () => {
  const bloc = await openFeed(1, 2);
  bloc.add(FeedsEvent.getFeedsProduct());
  const oldPage = await nextQuestion();
  bloc.add(FeedsEvent.setFilterCategoryId({ filterCategoryId: 7 }));
  const cards = await nextQuestion();
  bloc.add(FeedsEvent.setFilterCategoryId({ filterCategoryId: 8 }));
  const consoles = await nextQuestion();
  expect(consoles.query).toMatchObject({ category_id: "8", page: "1" });

  consoles.reply([80]);
  await settle();
  // Both replies arrive after product 80 is on show. The mock ignores the abort signal, so they do
  // get through to the app's code, which has to drop them: 70 must not replace the list and 3 must
  // not be appended.
  cards.reply([70]);
  oldPage.reply([3]);
  await settle();
  expect(shown(bloc)).toEqual({ ids: [80], loading: null });
});

test("requests each page once while scrolling, repeats a failed page, and stops after an empty page", async () => {
  const bloc = await openFeed(1, 2);
  const scroll = () => bloc.add(FeedsEvent.getFeedsProduct());
  scroll();
  scroll();
  const second = await nextQuestion();
  await settle();
  // nextQuestion has taken the request of the first scroll, so an empty queue proves that the
  // second one was dropped while the first was running.
  expect(asked).toHaveLength(0);
  expect(shown(bloc)).toEqual({ ids: [1, 2], loading: "more" });
  second.fail();
  await settle();
  expect(shown(bloc)).toEqual({ ids: [1, 2], loading: null });

  scroll();
  const again = await nextQuestion();
  // The failure did not advance the page count, so page 2 is asked for again. Only its success
  // leads to page 3.
  expect(again.query.page).toBe("2");
  again.reply([3]);
  await settle();
  scroll();
  const third = await nextQuestion();
  expect(third.query.page).toBe("3");
  // The empty page ends the list although the server still names 9 as its last page.
  third.reply([]);
  await settle();
  scroll();
  await settle();
  expect(asked).toHaveLength(0);
  expect(shown(bloc)).toEqual({ ids: [1, 2, 3], loading: null });
});

test("requests no page after the last page that the server has named", async () => {
  // The feed opens with an empty page, which already ends the list. A refresh still starts over at
  // page 1.
  const bloc = await openFeed();
  bloc.add(FeedsEvent.refresh());
  (await nextQuestion()).reply([1], 1);
  await settle();
  await bloc.add(FeedsEvent.getFeedsProduct());
  expect(asked).toHaveLength(0);
});

test("keeps the products when a refresh fails, but shows none when the request for a new filter fails", async () => {
  const bloc = await openFeed(1, 2);
  bloc.add(FeedsEvent.refresh());
  (await nextQuestion()).fail();
  await settle();
  expect(shown(bloc)).toEqual({ ids: [1, 2], loading: null });

  // A new query clears the old products at once, so nothing is left to show when its request
  // fails.
  bloc.add(FeedsEvent.setFilter({ filter: cheap }));
  (await nextQuestion()).fail();
  await settle();
  expect(shown(bloc)).toEqual({ ids: [], loading: null });
  // An empty list does not load further pages, so scrolling cannot repeat the failed request; only
  // a refresh does.
  await bloc.add(FeedsEvent.getFeedsProduct());
  expect(asked).toHaveLength(0);

  bloc.add(FeedsEvent.refresh());
  const refreshed = await nextQuestion();
  // The filter was stored before its request failed, which is why the refresh sends it again.
  expect(refreshed.query).toMatchObject({ max: "500000", region: "7", page: "1" });
  refreshed.reply([5]);
  await settle();
  expect(shown(bloc).ids).toEqual([5]);
});

test("combines filters, drops shipping and rating when the sort order changes, and resets all filters", async () => {
  const bloc = await openFeed(1);
  bloc.add(FeedsEvent.setFilterCategoryId({ filterCategoryId: 7 }));
  (await nextQuestion()).reply([1]);
  bloc.add(FeedsEvent.setFilter({ filter: cheap }));
  const filtered = await nextQuestion();
  expect(filtered.query).toMatchObject({ category_id: "7", max: "500000", type: "sameday", rating: "4" });

  bloc.add(FeedsEvent.setSorting({ sort: "lowest" }));
  const sorted = await nextQuestion();
  // The order "lowest" goes out as "lowprice". Category, price and region survive the change,
  // while shipping and rating are gone.
  expect(sorted.query).toMatchObject({ category_id: "7", max: "500000", region: "7", sort_price: "lowprice" });
  expect([sorted.query.type, sorted.query.rating]).toEqual([undefined, undefined]);

  bloc.add(FeedsEvent.reset());
  const { page, min, sort_price, ...others } = (await nextQuestion()).query;
  expect({ page, min, sort_price }).toEqual({ page: "1", min: "0", sort_price: "newest" });
  // Compares the whole remainder, so a category, region or maximum price left over from before
  // would fail the test.
  expect(others).toEqual({ paginate: "20", curated: "0", is_certified: "0" });
});

test("shows the products when the categories fail to load, and loads the categories in a refresh", async () => {
  // Keeps the implementation from beforeEach, so that the new one can pass on whatever it does not
  // reject.
  const works = vi.mocked(send).getMockImplementation();
  let isBroken = true;
  vi.mocked(send).mockImplementation((request) => {
    const fails = isBroken && request.url.includes("recommended");
    return fails || !works ? Promise.reject(new Error("mati")) : works(request);
  });
  const bloc = await openFeed(1);
  expect(shown(bloc).ids).toEqual([1]);
  expect(bloc.state.productCategory.status).toBe("failed");

  isBroken = false;
  bloc.add(FeedsEvent.started());
  (await nextQuestion()).reply([1]);
  await settle();
  expect(bloc.state.productCategory).toMatchObject({ value: [{ id: 4, name: "Kartu" }] });
});

/**
 * Declared last but used only inside test bodies, which run after the module has been evaluated.
 */
const cheap: FilterChoice = {
  sort: "newest",
  cityIds: [7],
  minPrice: null,
  maxPrice: 500_000,
  conditionId: null,
  shipping: "sameDay",
  storeType: null,
  rating: "4",
};
