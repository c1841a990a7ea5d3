import { untilSessionEnds } from "@/core/session";
import { isGivenUp } from "@/platform/http";
import { showFailure } from "./showFailure";

/**
 * For a change that goes on when its page is left. The page shows a failure by itself; who has left it hears of it here:
 *
 *     submit(this, "saving", tellWhoLeft(editAddress(id, correction, untilSessionEnds()), work.signal), work);
 */
export async function tellWhoLeft<T>(request: Promise<T>, left: AbortSignal): Promise<T> {
  const session = untilSessionEnds();
  try {
    return await request;
  } catch (error) {
    // whoever has signed in since has nothing to do with it, and what is given up with its page hasn't failed
    if (left.aborted && !session.aborted && !isGivenUp(error)) showFailure(error);
    throw error;
  }
}
