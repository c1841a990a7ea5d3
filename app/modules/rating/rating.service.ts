import { type ApiResponse, apiGet, apiPost, ownList, UserFacingError } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { list, model, record } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import { certifiedSortKeyOf, type FeedFilter, sortKeyOf } from "../feed/feedQuery";
import { knownMember } from "../profile/knownMember";
import { ProductRatingModel, RatedUserModel, RatingModel } from "./rating.model";

/** How a list of ratings is narrowed and ordered. */
export interface RatingQuery {
  /** In stars; 0 for all. */
  readonly rate: number;
  readonly sort: FeedFilter;
}

/** A page of ratings, and whom they are about. */
export interface RatingPage extends ListPage<RatingModel> {
  readonly about: RatedUserModel | null;
}

/** What others said of the member, as a buyer or as a seller. */
export async function getOwnRatings(
  role: "buyer" | "seller",
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: sortKeyOf(sort) };
  return ratingPageOf(await apiGet(`/rating-user/${role}`, { headers: authorizedHeaders, query, signal }));
}

/** What others said of somebody: of the seller where the member buys, else of the buyer. */
export async function getPublicRatings(
  { userId, isPurchase }: { userId: number; isPurchase: boolean },
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: sortKeyOf(sort), is_purchase: Number(isPurchase) };
  return ratingPageOf(await apiGet(`/rating-user/public/${userId}`, { headers: authorizedHeaders, query, signal }));
}

export async function getStoreRatings(
  storeId: number,
  { page, rate, sort }: RatingQuery & { page: number },
  signal: AbortSignal,
): Promise<RatingPage> {
  const query = { rate: rate || "", page, sort: certifiedSortKeyOf(sort) };
  return ratingPageOf(await apiGet(`/feed/certified/rating/${storeId}`, { headers: authorizedHeaders, query, signal }));
}

/** The orders that the member has rated or still can: what he bought, or what his store sold. */
export async function getRatingHistory(
  role: "buyer" | "store",
  page: number,
  signal: AbortSignal,
): Promise<ListPage<ProductRatingModel>> {
  const options = { headers: authorizedHeaders, query: { page }, signal };
  return { items: await ownList(apiGet(`/feed/review/history/${role}`, options), ProductRatingModel), isLast: false };
}

/** No call gives a single review: it stands among those of the other side, the newest first. */
export async function findOwnReview(
  { store, buyer, product, rate }: ProductRatingModel,
  isBuyer: boolean,
  signal: AbortSignal,
): Promise<RatingModel> {
  const userId = isBuyer ? store?.userId : buyer?.id;
  const author = await knownMember();
  for (let page = 1; userId && page <= mostPagesSearched; page++) {
    const query = { page, rate, sort: "newest" } as const;
    const { items } = await getPublicRatings({ userId, isPurchase: isBuyer }, query, signal);
    const own = items.find((review) => review.reviewer?.id === author.id && review.product?.id === product?.id);
    if (own) return own;
    if (!items.length) break;
  }
  throw new UserFacingError(reviewNotFound);
}
const mostPagesSearched = 10;
export const reviewNotFound = "Ulasan tidak ditemukan atau sudah kadaluarsa.";

interface Review {
  /** The order's number. */
  readonly orderId: number;
  /** Who writes it. */
  readonly role: "buyer" | "seller";
  readonly rate: number;
  readonly message: string;
  readonly photos: readonly PickedFile[];
}

/** Promises the server's confirmation. */
export async function sendReview({ orderId, role, rate, message, photos }: Review): Promise<string> {
  const answer = await apiPost(`/rating-user/${role}`, {
    headers: authorizedHeaders,
    handleError: true,
    fields: { rate: String(Math.trunc(rate)), message, invoice_store_id: String(orderId) },
    files: [{ fieldName: "image_path[]", files: photos }].filter(({ files }) => files.length),
  });
  return answer.confirm();
}

/** The member finds a review helpful, or no longer. */
export async function toggleHelpful(reviewId: number): Promise<void> {
  const options = { headers: authorizedHeaders, fields: { action: "help" }, handleError: true, asSnackBar: true };
  (await apiPost(`/action/review/${reviewId}`, options)).confirm();
}

/** The server doesn't say which page is the last. */
function ratingPageOf(answer: ApiResponse): RatingPage {
  const { data, subData } = answer.data(RatingsAnswer);
  return { items: data, about: subData, isLast: false };
}
const RatingsAnswer = record("RatingsAnswer", {
  data: list(RatingModel, { required: true }),
  subData: model(RatedUserModel),
});
