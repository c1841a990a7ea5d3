/*
 * Drives a `FilterBloc` with events and checks the state that results, with mocked services in
 * place of the network. The tests cover the quick picks, a switch to another page, a repeated load
 * after a failure, and the choice that `choiceOf` derives from the state. The lists arrive in the
 * background, so the tests poll the state until loading has ended before they read cities or
 * conditions. Events are awaited one by one where the next check depends on their effect.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { CityModel } from "../region/region.model";
import { getCities } from "../region/region.service";
import { FilterBloc, FilterEvent } from "./filter.bloc";
import { ConditionModel } from "./filter.model";
import { getConditionList } from "./filter.service";
import { choiceOf } from "./openFilterSheet";

// Vitest hoists these calls above the imports, so the bloc receives the mocked services although
// it is imported first.
vi.mock("../region/region.service");
vi.mock("./filter.service");
vi.mock("@/core/log");

/**
 * The ids and provinces matter here: the quick picks are chosen by province and name together.
 */
const city = (id: number, provinceId: number, name: string, type = "Kota") => CityModel({ id, provinceId, name, type });
const bandung = city(1, 9, "Bandung");
const bogor = city(2, 9, "Bogor");
const west = city(3, 6, "JAKARTA BARAT");
const south = city(4, 6, "Jakarta Selatan");
const tangerang = city(5, 3, "Tangerang");
/**
 * Near misses for the quick picks: the first two have the right province but the wrong name, and
 * "Tangerang Baru" has the right name but the wrong province.
 */
const others = [city(6, 6, "Kepulauan Seribu"), city(7, 3, "Serang"), city(8, 9, "Tangerang Baru")];
const used = ConditionModel({ id: 2, name: "Bekas" });

// The reset also drops call counts and queued one-time results, so the count of `getCities` calls
// in one test doesn't include another's.
beforeEach(() => {
  vi.mocked(getCities)
    .mockReset()
    .mockResolvedValue([bandung, bogor, west, south, tangerang, ...others]);
  vi.mocked(getConditionList).mockReset().mockResolvedValue([used]);
});

/**
 * Returns a bloc whose first load has ended, whether it succeeded or failed. The short interval
 * keeps the polling from slowing the tests.
 */
async function openFilter() {
  const bloc = new FilterBloc();
  await vi.waitUntil(() => !bloc.state.isLoadingLocation, { interval: 1 });
  return bloc;
}
const namesIn = (cities: readonly CityModel[]) => cities.map(({ name }) => name);

test("chosen cities move to the front of the quick picks, which never grow", async () => {
  const bloc = await openFilter();
  const quickPicks = () => namesIn(bloc.state.defaultLocations);
  expect(quickPicks()).toEqual(["JAKARTA BARAT", "Jakarta Selatan", "Tangerang"]);

  // Jakarta Selatan is a quick pick already, so only Bandung and Bogor are put in front. With
  // three places in total, Jakarta Selatan and Tangerang drop off the end.
  await bloc.add(FilterEvent.setSelectedLocations({ selectedLocations: [bandung, south, bogor] }));
  expect(quickPicks()).toEqual(["Bandung", "Bogor", "JAKARTA BARAT"]);
  // Deselecting the cities leaves the chips where they are; the next event, which marks the list
  // as unfiltered, brings back the usual three.
  await bloc.add(FilterEvent.setSelectedLocations({ selectedLocations: [] }));
  expect(quickPicks()).toEqual(["Bandung", "Bogor", "JAKARTA BARAT"]);
  await bloc.add(FilterEvent.setIsFiltered({ isFiltered: false, isSorted: false }));
  expect(quickPicks()).toEqual(["JAKARTA BARAT", "Jakarta Selatan", "Tangerang"]);
});

test("another kind of page clears sort and prices at once, and keeps what is typed afterwards", async () => {
  const bloc = new FilterBloc();
  await bloc.add(FilterEvent.setSorting({ sorting: "lowest", shippingFilter: "cargo" }));
  await bloc.add(FilterEvent.setMaxPrice({ maxPrice: 500_000 }));
  // Not awaited, so the next event is added while this one may still be in progress. The sort
  // order and price set earlier must survive both.
  bloc.add(FilterEvent.setFilterPageEnum({ filterPageEnum: "feeds" }));
  await bloc.add(FilterEvent.setIsFiltered({ isFiltered: true, isSorted: false }));
  expect(bloc.state).toMatchObject({ sorting: "lowest", maxPrice: 500_000, isFiltered: true });

  // The move from "feeds" to "search" resets sort and price but keeps the shipping choice. A price
  // typed right after it must not be overwritten when the lists arrive.
  await bloc.add(FilterEvent.setFilterPageEnum({ filterPageEnum: "search" }));
  expect(bloc.state).toMatchObject({ sorting: "newest", maxPrice: null, isFiltered: false, shippingFilter: "cargo" });
  await bloc.add(FilterEvent.setMinPrice({ minPrice: 10_000 }));
  await vi.waitUntil(() => !bloc.state.isLoadingLocation, { interval: 1 });
  expect(bloc.state).toMatchObject({ minPrice: 10_000, conditions: [used] });
  expect(getCities).toHaveBeenCalledTimes(1);
});

test("lists that failed to load are asked for when a sheet opens again", async () => {
  // Fails the first call only; later calls return the default from `beforeEach`. The cities stay
  // empty too, although their own call succeeds.
  vi.mocked(getConditionList).mockRejectedValueOnce(new Error("mati"));
  const bloc = await openFilter();
  expect(bloc.state.locations).toEqual([]);
  await bloc.add(FilterEvent.setFilterPageEnum({ filterPageEnum: "feeds" }));
  await vi.waitUntil(() => bloc.state.conditions.length, { interval: 1 });
  expect(bloc.state.locations).toHaveLength(8);
});

test("a page is narrowed only by what its own sheet shows", async () => {
  const bloc = await openFilter();
  // These three belong to sections that the first `choiceOf` call doesn't name, so they must come
  // out as null there and appear in the second call.
  const pickedElsewhere = { shippingFilter: "cargo", storeTypeFilter: "registered", rating: "4" } as const;
  await bloc.add(FilterEvent.setSorting({ sorting: "highest", ...pickedElsewhere }));
  await bloc.add(FilterEvent.setCondition({ condition: used }));
  await bloc.add(FilterEvent.setSelectedLocations({ selectedLocations: [bandung] }));

  expect(choiceOf(bloc.state, ["condition", "sort", "location", "price"])).toEqual({
    sort: "highprice",
    cityIds: [1],
    minPrice: null,
    maxPrice: null,
    conditionId: 2,
    shipping: null,
    storeType: null,
    rating: null,
  });
  expect(choiceOf(bloc.state, ["shipping", "storeType", "rating"])).toMatchObject({
    conditionId: null,
    cityIds: null,
    shipping: "cargo",
    storeType: "registered",
    rating: "4",
  });
});
