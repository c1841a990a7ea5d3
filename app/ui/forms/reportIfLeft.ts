import { sessionSignal } from "@/core/session";
import { isAbortError } from "@/platform/http";
import { showFailure } from "../popups/showFailure";

/**
 * Reports a failed change after its page was left, for requests that continue then. As long as the page is open, it
 * shows the failure by itself.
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
