import { pushNamedRoute, readStack } from "@/core/navigator";
import type { Page } from "@/core/page";
import type { Submission } from "../consign.bloc";

/** Closes the form, and shows the drafts or the submitted products, unless the form was opened from that list. */
export function showAmongProducts(page: Page, submission: Submission) {
  const stack = readStack();
  const beneath = stack[stack.findIndex(({ id }) => id === page.id) - 1]?.name;
  if (submission.isDraft) {
    if (beneath !== "draft-product") pushNamedRoute("draft-product");
  } else if (beneath !== "status-product") pushNamedRoute("status-product", { status: "inReview" });
  page.close(submission);
}
