import { sessionSignal } from "@/core/session";
import { isAbortError } from "@/platform/http";
import { showFailure } from "../popups/showFailure";

/**
 * Tells the user about a failed change after its page was left, for requests that go on without their page. While the
 * page is open, the page itself shows the failure.
 *
 *     submit(this, "saving", reportIfLeft(editAddress(id, correction, sessionSignal()), work.signal), work);
 */
export async function reportIfLeft<T>(request: Promise<T>, left: AbortSignal): Promise<T> {
  const session = sessionSignal();
  try {
    return await request;
  } catch (error) {
    // not if the session has ended since, or if the request was cancelled together with its page
    if (left.aborted && !session.aborted && !isAbortError(error)) showFailure(error);
    throw error;
  }
}
