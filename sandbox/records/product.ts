/*
 * Turns products, their variants and their bids into the plain records that the API sends.
 * `productRow` works in two stages: it gathers the viewer's wishes once, then returns a function
 * that can be mapped over many products, and `productDetail` builds on one such row. Auction
 * fields are merged into the row only when the product has a bidding, and their codes for the
 * viewer's turn come from the same table that `queueJson` uses. Reading has a side effect in one
 * place: `queueJson` records in the bidding that the viewer has seen it.
 */
import { placeIn, type TurnStatus } from "../world/bidding";
import { type Bidding, needsInsurance, needsWoodPacking, type Product, type Variants } from "../world/products";
import { cityLabel } from "../world/regions";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { World } from "../world/world";
import { storeJson } from "./store";

/** Returns a function that writes a product as a row of a list. */
export function productRow(world: World, viewer?: User) {
  // A wish for one particular variant doesn't mark the product itself as wished. `count_favorite`
  // below does count such wishes, so the two numbers can differ.
  const ownWishes = world.wishes.filter(({ user, variant }) => user === viewer && !variant);
  // Built once per call of `productRow`, so that a long list doesn't search the wishes again for
  // this flag. A row function that is kept while wishes change would go on giving the old
  // `is_wishlist`.
  const wished = new Set(ownWishes.map(({ product }) => product));
  return (product: Product) => {
    const { id, store, game, price, discount } = product;
    const approvedAt = timeText(product.approvedAt);
    // `price` is already the reduced price, so the earlier one is calculated back from it and
    // rounded to the nearest 500. For 99,000 at 30 percent, 99,000 / 0.7 is about 141,429, which
    // becomes 141,500, and `price_down_change` is 42,500. The discount must stay below 100, or
    // this divides by zero. No discount gives null and a change of 0.
    const priceBefore = discount ? Math.round(price / (1 - discount / 100) / 500) * 500 : null;
    return {
      id,
      store_id: store?.id ?? null,
      category_id: product.category.id,
      code: `VL-${String(id).padStart(6, "0")}`,
      name: product.title,
      description: product.description,
      price,
      price_down: priceBefore,
      price_down_change: priceBefore ? priceBefore - price : 0,
      discount,
      fee: 0,
      stock: product.stock,
      minimum_buy: product.minimumBuy,
      condition: product.condition ?? null,
      is_warranty: Number(!!product.warranty),
      warranty_terms: product.warranty ?? null,
      weight: product.weight,
      weight_unit: "gram",
      is_wood_packing: Number(needsWoodPacking(product)),
      is_insurance: Number(needsInsurance(product)),
      count_view: product.views,
      count_order: product.sold,
      count_sale: product.sold,
      count_favorite: world.wishes.filter((wish) => wish.product === product).length,
      total_rating: product.rating,
      total_review: product.reviews,
      status: 1,
      st_review: "approved",
      approved_at: approvedAt,
      created_at: approvedAt,
      updated_at: approvedAt,
      store_name: store?.name ?? null,
      seller: store?.owner.name ?? null,
      created_userid: store?.owner.id ?? null,
      is_certified: Number(!!store?.isCertified),
      is_vl_store: Number(!!store?.isOwn),
      is_curated: Number(product.isCurated),
      region_name: product.city.province.name,
      city_name: cityLabel(product.city),
      category: product.category.name,
      imageable: product.pictures.map((picture) => ({ id: picture.id, imageable_path: picture.path })),
      imageable_path: product.pictures[0]?.path ?? null,
      is_wishlist: Number(wished.has(product)),
      pokemon_card_type: product.cardType ?? null,
      type: game ? "account_item" : "product",
      game_id: game ? product.category.id : null,
      game_name: game?.name ?? null,
      sales_type_id: game ? (game.sells === "Akun" ? 1 : 2) : null,
      sales_type_name: game?.sells ?? null,
      ...(product.bidding && biddingJson(product.bidding, viewer)),
    };
  };
}

/** A product with its store and further details, for the product's own page, for example. */
export function productDetail(world: World, product: Product, viewer?: User) {
  // Only curated products get a comparison price, 15 percent above their own and rounded to the
  // nearest thousand: 99,000 gives 113,850 and then 114,000.
  return {
    ...productRow(world, viewer)(product),
    store: product.store ? storeJson(world, product.store) : null,
    second_marketprice: product.isCurated ? Math.round((product.price * 1.15) / 1_000) * 1_000 : null,
    additional_data: questionsAbout(product),
  };
}

/**
 * `wished` holds the ids of combinations, not of products or options.
 */
export function variantsJson({ dimensions, combinations }: Variants, title: string, wished: ReadonlySet<number>) {
  // Searches the options of all dimensions as one list, so an option's id must be unique across
  // dimensions, not just within its own. An unknown id gives undefined, which `join` writes as an
  // empty string.
  const nameOf = (option: number) => dimensions.flatMap(({ options }) => options).find(({ id }) => id === option)?.name;
  // An option's stock is the total of the combinations that contain it: with 2 of red/small and 3
  // of red/large, red has 5. The same goods count again under each dimension, so these numbers
  // must not be added across dimensions.
  const stockOf = (option: number) =>
    combinations.filter(({ options }) => options.includes(option)).reduce((sum, { stock }) => sum + stock, 0);
  // A combination lists its options in the order of `dimensions`, because `variant_id` is found by
  // position. Unlike in `productRow`, `price` is the amount before the discount here: 100,000 at
  // 10 percent gives a `discount_price` of 90,000.
  return {
    variants: dimensions.map(({ id, name, options }) => ({
      id,
      name,
      options: options.map((option) => ({ ...option, stock: stockOf(option.id), selected: false })),
    })),
    product_variants: combinations.map(({ id, options, price, discount, stock, picture }) => ({
      id,
      name: `${title} - ${options.map(nameOf).join(", ")}`,
      variant_options: options.map((option, index) => ({ option_id: option, variant_id: dimensions[index]?.id })),
      price,
      stock,
      status: stock ? "ready" : "soldout",
      discount_price: discount ? price * (1 - discount / 100) : null,
      discount_percentage: discount || null,
      is_wishlist: Number(wished.has(id)),
      image_id: picture ?? null,
    })),
  };
}

/** The questions that a buyer answers about an item of a game, to say which player gets it. */
export const questionsAbout = ({ game }: Product) => (game?.sells === "Item" ? buyerData : []);
/**
 * Built once when the module loads, and products share the same entries, so a change to one of
 * them would show up in later answers too.
 */
const buyerData = [
  { key: "user_id", type: "number", label: "ID Pemain", notes: "Lihat di profil game", regex: "^\\d{5,12}$" },
  { key: "server", type: "text", label: "Server", notes: "Contoh: Asia 2", regex: ".+" },
].map((entry) => ({ ...entry, placeholder: `Masukkan ${entry.label}`, value: "" }));

export function bidJson({ bidder, amount, at }: Bidding["bids"][number]) {
  return {
    buyer_id: bidder.id,
    amount: String(amount),
    name: bidder.name,
    profile_picture_path: bidder.picture ?? "",
    updated_at: timeText(at),
  };
}

/** The API's numbers for `TurnStatus`. */
const turnCodes: Record<TurnStatus, number> = { waiting: 1, toPay: 2, bought: 3, missed: 5, sold: 6 };

/**
 * A product that the viewer has bid for, with their place among the winners who may pay. Also marks this place as seen.
 */
export function queueJson(product: Product, viewer: User) {
  const { bidding } = product;
  const place = bidding && placeIn(bidding, viewer);
  const seenBy = bidding?.seenBy ?? new Set();
  // Must be read before the next line adds the viewer. The first call therefore reports 0 and
  // later calls report 1.
  const hasRead = seenBy.has(viewer);
  // `add` returns the set itself, so this also stores the new set when the bidding had none yet.
  if (bidding) bidding.seenBy = seenBy.add(viewer);
  return {
    id: product.id,
    product_id: product.id,
    name: product.title,
    price: product.price.toFixed(2),
    image_path: product.pictures[0]?.path ?? null,
    qty: 1,
    type: "snatch",
    has_read: Number(hasRead),
    created_at: timeText(bidding?.startsAt ?? 0),
    amount_bid: place ? place.bid.amount.toFixed(2) : null,
    payment_status: place ? turnCodes[place.status] : null,
    rank: place?.rank ?? null,
    exp_date: place ? timeText(place.changesAt) : null,
    is_topup: Number(bidding?.buyer === viewer),
  };
}

/**
 * Relies on `bids` being sorted from the highest down, since `bids[0]` supplies both the highest
 * bid and the final price.
 */
function biddingJson(bidding: Bidding, viewer?: User) {
  const { buyer, bids, startsAt, endsAt } = bidding;
  const isRunning = endsAt > Date.now();
  const place = placeIn(bidding, viewer);
  // `snatch_duration` holds the moment of the end, not a length of time, and becomes null once the
  // bidding is over. `product_sale` does the reverse: it is null until then, and stays null if
  // nobody has bid.
  return {
    is_auction: true,
    snatch_start_at: timeText(startsAt),
    snatch_duration: isRunning ? timeText(endsAt) : null,
    marksold_at: timeText(startsAt),
    highest_bid: bids[0]?.amount ?? 0,
    product_sale: isRunning ? null : (bids[0]?.amount ?? null),
    is_first_buyer: buyer === viewer,
    data_bidders: bids.map(bidJson),
    your_bid: place && {
      rank: place.rank,
      amount: String(place.bid.amount),
      payment_status: turnCodes[place.status],
      exp_date: timeText(place.changesAt),
    },
  };
}
