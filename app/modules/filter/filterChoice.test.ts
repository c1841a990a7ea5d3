/*
 * Checks the pure functions between a product request and the filter controls: which buttons are
 * marked, which choice a sheet opens with, and which city chips are offered. The functions need no
 * bloc or network, so plain requests and a small list of cities are enough.
 */
import { expect, test } from "vitest";
import { CityModel } from "@/modules/region/region.model";
import { choiceIn, isNarrowed, isReordered } from "./filterChoice";
import type { FeedRequest } from "./productQuery";
import { quickPicks } from "./quickPicks";

// A zero price, an empty city list, search words and ids of a category or store mark nothing.
// "desc" matches no key in `feedFilters`, so it counts as the default order.
test.each<[FeedRequest | null, string]>([
  [null, ""],
  [{ words: "kartu", categoryId: 7, storeId: 5, minPrice: 0, maxPrice: null, cityIds: [], sort: "newest" }, ""],
  [{ maxPrice: 500_000 }, "filter"],
  [{ cityIds: [12] }, "filter"],
  [{ conditionId: 2, sort: "lowprice" }, "filter sort"],
  [{ sort: "highprice" }, "sort"],
  [{ filter: "lowest" }, "sort"],
  [{ sort: "desc" }, ""],
])("for the request %o, marks the buttons '%s'", (request, marks) => {
  expect([isNarrowed(request) && "filter", isReordered(request) && "sort"].filter(Boolean).join(" ")).toBe(marks);
});

// The sort key makes a round trip: "lowprice" is looked up as "lowest" and turned back into
// "lowprice".
test("returns the filters and sort order of a request unchanged", () => {
  const choice = {
    sort: "lowprice",
    cityIds: [12, 7],
    minPrice: 1000,
    maxPrice: 500_000,
    conditionId: 2,
    shipping: "cargo",
    storeType: "registered",
    rating: "4",
  } as const;
  expect(choiceIn({ words: "kartu", ...choice })).toEqual(choice);
});

const city = (id: number, provinceId: number, name: string) => CityModel({ id, provinceId, name });
/**
 * Three of these are default cities, so the chips below number three whatever is picked.
 */
const cities = [
  city(1, 9, "Bandung"),
  city(2, 9, "Bogor"),
  city(3, 6, "JAKARTA BARAT"),
  city(4, 6, "Jakarta Selatan"),
  city(5, 3, "Tangerang"),
  city(6, 6, "Kepulauan Seribu"),
  city(7, 3, "Serang"),
  city(8, 9, "Tangerang Baru"),
];
// City 4 is a default city, so picking it adds nothing in front; the others keep the order of
// picking. With four other cities picked, the fourth is cut off.
test.each([
  [[], ["JAKARTA BARAT", "Jakarta Selatan", "Tangerang"]],
  [
    [2, 4, 1],
    ["Bogor", "Bandung", "JAKARTA BARAT"],
  ],
  [
    [1, 2, 7, 8],
    ["Bandung", "Bogor", "Serang"],
  ],
])("when the cities %j are picked, offers the chips %j", (picked, names) => {
  expect(quickPicks(cities, picked).map(({ name }) => name)).toEqual(names);
});
