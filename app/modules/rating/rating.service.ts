import { type ApiResponse, apiGet, apiPost, ownList, UserFacingError } from "@/core/api";
import type { ListPage } from "@/core/paging";
import { list, model, record } from "@/core/record";
import { certifiedSortKeyOf, type FeedFilter, sortKeyOf } from "@/modules/filter/productQuery";
import { requireMember } from "@/modules/profile/requireMember";
import type { PickedFile } from "@/platform/files";
import { ProductRatingModel, RatedUserModel, RatingModel } from "./rating.model";

/** The filter and the sort order of a list of ratings. */
export interface RatingQuery {
  /** The number of stars; 0 for all ratings. */
  readonly rate: number;
  readonly sort: FeedFilter;
}

/** A page of results, and the person that the ratings are about. */
export interface RatingPage extends ListPage<RatingModel> {
  readonly about: RatedUserModel | null;
}

/** Loads the ratings that the member has received as a buyer or as a seller. */
export async function getOwnRatings(
  role: "buyer" | "seller",
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: sortKeyOf(sort) };
  return ratingPageOf(await apiGet(`/rating-user/${role}`, { query, signal }));
}

/** Loads the ratings that a person has received: as a seller if `isPurchase` is true, otherwise as a buyer. */
export async function getPublicRatings(
  { userId, isPurchase }: { userId: number; isPurchase: boolean },
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: sortKeyOf(sort), is_purchase: Number(isPurchase) };
  return ratingPageOf(await apiGet(`/rating-user/public/${userId}`, { query, signal }));
}

export async function getStoreRatings(
  storeId: number,
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: certifiedSortKeyOf(sort) };
  return ratingPageOf(await apiGet(`/feed/certified/rating/${storeId}`, { query, signal }));
}

/** Loads the member's finished orders with their ratings: the purchases, or the sales of the member's store. */
export async function getRatingHistory(
  role: "buyer" | "store",
  page: number,
  signal?: AbortSignal,
): Promise<ListPage<ProductRatingModel>> {
  const options = { query: { page }, signal };
  return { items: await ownList(apiGet(`/feed/review/history/${role}`, options), ProductRatingModel), isLast: false };
}

/**
 * Finds the member's own review of an order. The server can't send a single review, so this searches the reviews that
 * the other side has received, newest first.
 */
export async function findOwnReview(
  { store, buyer, product, rate }: ProductRatingModel,
  isBuyer: boolean,
  signal: AbortSignal,
): Promise<RatingModel> {
  const userId = isBuyer ? store?.userId : buyer?.id;
  const author = await requireMember();
  for (let page = 1; userId && page <= maxPagesSearched; page++) {
    const query = { page, rate, sort: "newest" } as const;
    const { items } = await getPublicRatings({ userId, isPurchase: isBuyer }, query, signal);
    const own = items.find((review) => review.reviewer?.id === author.id && review.product?.id === product?.id);
    if (own) return own;
    if (!items.length) break;
  }
  throw new UserFacingError(reviewNotFound);
}
const maxPagesSearched = 10;
export const reviewNotFound = "Ulasan tidak ditemukan atau sudah kadaluarsa.";

interface Review {
  /** The id of the order. */
  readonly orderId: number;
  /** The member's role in the order. */
  readonly role: "buyer" | "seller";
  readonly rate: number;
  readonly message: string;
  readonly photos: readonly PickedFile[];
}

/** Sends a review. Resolves to the server's confirmation. */
export async function sendReview({ orderId, role, rate, message, photos }: Review): Promise<string> {
  const response = await apiPost(`/rating-user/${role}`, {
    handleError: true,
    fields: { rate: String(Math.trunc(rate)), message, invoice_store_id: String(orderId) },
    files: [{ fieldName: "image_path[]", files: photos }].filter(({ files }) => files.length),
  });
  return response.confirm();
}

/** Marks a review as helpful, or removes that mark. */
export async function toggleHelpful(reviewId: number): Promise<void> {
  const options = { fields: { action: "help" }, handleError: true, asSnackBar: true };
  (await apiPost(`/action/review/${reviewId}`, options)).confirm();
}

/** If there are no ratings, the server may send null. `isLast` is always false: the first empty page ends the list. */
function ratingPageOf(response: ApiResponse): RatingPage {
  const { data = [], subData = null } = response.data(model(RatingsAnswer)) ?? {};
  return { items: data, about: subData, isLast: false };
}
const RatingsAnswer = record("RatingsAnswer", {
  data: list(RatingModel, { required: true }),
  subData: model(RatedUserModel),
});
