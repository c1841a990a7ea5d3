/*
 * Feeds server JSON through ProductModel into productCardProps and compares the props that the
 * card gets. The first test covers a full product, the table covers gaps, fallbacks and bidding
 * times.
 */
import { expect, test } from "vitest";
import { ProductModel } from "./product.model";
import { productCardProps } from "./productCardProps";

test("fills a product's card with the data from the server", () => {
  const product = ProductModel.fromJson({
    id: 7,
    name: "Kartu Naga Api",
    price: 90_000,
    price_down: 100_000,
    price_down_change: 10_000,
    discount: 10,
    stock: 3,
    condition: 3,
    is_curated: 1,
    city_name: "Kota Bandung",
    imageable: [{ imageable_path: "/a.jpg" }],
  });
  expect(productCardProps(product)).toMatchObject({
    name: "Kartu Naga Api",
    imageUrl: "/a.jpg",
    priceText: "Rp90.000",
    priceBeforeCut: 100_000,
    priceCutAmount: 10_000,
    condition: "VERY_GOOD",
    cityName: "Bandung",
    curated: true,
    certified: false,
    soldOut: false,
    isAccountItem: false,
    bidEndsAt: null,
  });
});

// A missing stock counts as sold out on a card, though isSoldOut treats it as available. An
// unknown condition code such as 7 gets the same name as 0, but a missing one stays undefined. An
// end in the past becomes null; the one in 2924 is kept, with 10:00 at UTC+7 being 03:00 UTC.
test.each([
  [{ condition: 1 }, { condition: "BNIB" }],
  [{ condition: 0 }, { condition: "JUDGE_BY_PICT" }],
  [{ condition: 7 }, { condition: "JUDGE_BY_PICT" }],
  [{}, { condition: undefined, soldOut: true, priceText: "-", imageUrl: null }],
  [{ type: "account_item" }, { isAccountItem: true }],
  [{ snatch_duration: "2024-05-01 10:00:00" }, { bidEndsAt: null, soldOut: true }],
  [{ snatch_duration: "2924-05-01 10:00:00" }, { bidEndsAt: new Date("2924-05-01T03:00:00Z") }],
  [{ imageable: [], imageable_path: "/b.jpg" }, { imageUrl: "/b.jpg" }],
])("shows a product with %o as %o", (fields, shown) => {
  expect(productCardProps(ProductModel.fromJson({ id: 1, ...fields }))).toMatchObject(shown);
});
