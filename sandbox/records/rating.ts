/*
 * Writes reviews, the summary of a rated member, and finished orders that a viewer may rate.
 * `ratingJson` prepares the product rows and the list of candidate products once, then returns a
 * function to map over reviews. `ratedOrderJson` works on one store's part of an order and looks
 * up the viewer's own review of that part.
 */
import type { Deal } from "../world/orders";
import type { Review } from "../world/reviews";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import type { World } from "../world/world";
import { canStillRate, isRated } from "./order";
import { productRow } from "./product";

export function ratingJson(world: World, viewer?: User) {
  const toRow = productRow(world, viewer);
  const wares = [...world.products.values()].filter(({ pictures }) => pictures.length);
  return ({ id, author, store, order, rate, message, photos, at, helped }: Review) => {
    // Most reviews from before the sandbox started have no order. They show any product of the reviewed store, or any
    // product at all if a buyer was reviewed.
    const inStore = store ? wares.filter((product) => product.store === store) : wares;
    // The remainder keeps the choice stable: review 17 with 5 candidates gets the one at index 2
    // each time, as long as the list is unchanged. With no candidates the index is NaN, so the
    // product is undefined and its fields become null.
    const product = order?.items[0]?.product ?? inStore[id % inStore.length];
    // Photo ids derive from the review's id, so review 12 has photos 120, 121 and so on. They stay
    // distinct between reviews up to ten photos each.
    return {
      id,
      reviewable_type: "store",
      reviewable_id: store ? String(store.id) : null,
      user_id: author.id,
      product_id: product?.id ?? null,
      store_id: store?.id ?? null,
      rate,
      message,
      is_media: Number(photos.length > 0),
      is_read: 1,
      is_reply: 0,
      created_at: timeText(at),
      updated_at: timeText(at),
      helps: helped.size,
      is_help: Number(!!viewer && helped.has(viewer)),
      product: product ? toRow(product) : null,
      imageable: photos.map((imageable_path, index) => ({ id: id * 10 + index, imageable_path, imageable_id: id })),
      commentable: [],
      reviewer: {
        id: author.id,
        name: author.name,
        profile_picture_path: author.picture ?? null,
        verification_identity_status: author.identity,
      },
    };
  };
}

/** The member whom a list of ratings is about. */
export const ratedUserJson = (user: User, transactions: number) => ({
  user: {
    id: user.id,
    name: user.name,
    profile_picture_path: user.picture ?? null,
    verification_identity_status: user.identity,
  },
  total_rate: user.rating,
  total_rate_count: user.ratings,
  total_transaction: transactions,
});

/** A finished order, with the viewer's rating if there is one. */
export function ratedOrderJson(world: World, deal: Deal, viewer: User) {
  const { order, part } = deal;
  const { store, items } = part;
  // The part must contain at least one item; an empty one would throw here.
  const product = items[0]!.product;
  // A review refers to the part of one store, not to the whole order, so parts of the same order
  // are rated separately.
  const own = world.reviews.find((review) => review.order === part && review.author === viewer);
  const finishedAt = part.steps.at(-1)?.at ?? order.createdAt;
  // In `store`, the owner's fields are spread first and the store's own id and picture then
  // replace them. Only the identity status remains from the owner, so the spread must stay on top.
  return {
    id: part.id,
    product: {
      id: product.id,
      store_id: store.id,
      category_id: product.category.id,
      name: product.title,
      price: product.price,
      stock: product.stock,
      link: "",
      count_sale: product.sold,
      fee: 0,
      is_wood_packing: 0,
      is_insurance: 0,
      imageable_path: product.pictures[0]?.path ?? "",
    },
    is_rating: Number(isRated(world, deal, viewer)),
    rate: own?.rate ?? 0,
    is_can_rating: Number(!own && canStillRate(deal)),
    current_date: timeText(finishedAt),
    buyer: { ...party(order.buyer), name: order.buyer.name, total_rating: Math.round(order.buyer.rating) },
    store: {
      ...party(store.owner),
      id: store.id,
      name: store.name,
      user_id: store.owner.id,
      is_certified: Number(store.isCertified),
      total_rating: Math.round(store.rating),
      profile_picture_path: store.picture,
    },
  };
}

const party = (user: User) => ({
  id: user.id,
  profile_picture_path: user.picture ?? "",
  verification_identity_status: user.identity,
});
