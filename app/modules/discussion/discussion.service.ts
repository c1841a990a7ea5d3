import { apiGet, apiPost, nullIfGone } from "@/core/api";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import { list } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import { CenterDiscussionModel, DiscussionModel, ReportCategoryModel } from "./discussion.model";

/**
 * Loads the discussion about a product. Before the first question, the server may respond as if the list didn't exist.
 */
export async function fetchDiscussions(productId: number, signal: AbortSignal) {
  const response = await nullIfGone(apiGet(`/feed/discuss/${productId}`, { signal }));
  return response?.data(list(DiscussionModel, { or: [] })) ?? [];
}

/** Loads the threads that the member has started, or those about products that the member sells. */
export async function fetchCenterDiscussions(
  side: "buy" | "sell",
  page: number,
  signal: AbortSignal,
): Promise<ListPage<CenterDiscussionModel>> {
  const query = { page, paginate: 20 };
  return centrePageOf(await apiGet(`/feed/discuss_centre/${side}`, { query, signal }), page);
}
const centrePageOf = pageReader(BaseListModel(CenterDiscussionModel));

export interface Message {
  /** For a picture, its caption. */
  readonly message: string;
  /** The id of the question that this message answers; null for a new question. */
  readonly discussId: number | null;
  readonly image?: PickedFile;
}

export async function postDiscussion(productId: number, { message, discussId, image }: Message): Promise<string> {
  const response = await apiPost(`/feed/discuss/${productId}${discussId === null ? "" : `/${discussId}`}`, {
    fields: { message, type: image ? "image" : "text" },
    files: image && [{ fieldName: "image_path", files: [image] }],
  });
  return response.confirm();
}

export async function markDiscussionRead(productId: number): Promise<void> {
  (await apiPost(`/inbox/read/product_discussion/${productId}`, { isRepeatable: true })).confirm();
}

export async function fetchReportCategories(signal: AbortSignal) {
  const response = await apiGet("/ref_report_category", { signal });
  return response.data(list(ReportCategoryModel, { required: true }));
}

/** The id of the reason that the member has to explain in their own words. */
export const otherReason = 3;

export async function postReport(discussionId: number, category: ReportCategoryModel, reason: string): Promise<string> {
  const response = await apiPost("/reportable", {
    isRepeatable: true,
    fields: {
      reportable_type: "discussion",
      reportable_id: String(discussionId),
      report_category_id: String(category.id),
      ...(category.id === otherReason && { description: reason }),
    },
  });
  return response.confirm();
}
