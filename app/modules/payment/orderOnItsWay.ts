import { ApiError } from "@/core/api";
import { memberStore } from "@/core/member";
import { untilSessionEnds } from "@/core/session";

const note = "order-on-its-way";
let isWaiting = false;

/** Notes an order from the tap to the answer. The app can end before that, or the member's session. */
export async function untilAnswered<T>(order: () => Promise<T>): Promise<T> {
  const sessionIsOver = untilSessionEnds();
  let isRefused = false;
  isWaiting = true;
  await memberStore.write(note, true);
  try {
    return await order();
  } catch (error) {
    // also because the session is over: then nothing has been ordered, and he goes on where he was
    isRefused = error instanceof ApiError;
    throw error;
  } finally {
    isWaiting = false;
    if (isRefused || !sessionIsOver.aborted) await memberStore.remove(note);
  }
}

/** For the next start, and for whoever signs in again: an order whose answer he has never heard may have been made. */
export async function remindOfOrder() {
  if (isWaiting || (await memberStore.read(note)) === undefined) return;
  const { showUnknownOrder } = await import("./orderSheets");
  showUnknownOrder();
  await memberStore.remove(note);
}
