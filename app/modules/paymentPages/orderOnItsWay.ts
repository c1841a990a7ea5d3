import { ApiError, UnknownOutcomeError } from "@/core/api";
import { memberStore } from "@/core/member";
import { type Entry, whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { sessionSignal } from "@/core/session";
import type { Purchase } from "@/modules/payment/beginPayment";
import { showSnackBar } from "@/ui/popups/snackBar";

/**
 * The key of the stored note about an order. Its value is the kind of the purchase. The note is removed when the buyer
 * learns the order's outcome, or has read that the outcome is unknown.
 */
const note = "order-on-its-way";
let isWaiting = false;
/** The last message that `tellOfOrder` has opened. */
let message: Entry | undefined;

/** Stores a note, then places an order: the app or the member's session may end before the response arrives. */
export async function placeNotedOrder<T>(kind: Purchase["kind"], order: () => Promise<T>): Promise<T> {
  const sessionIsOver = sessionSignal();
  let isUnknown = false;
  isWaiting = true;
  await memberStore.write(note, kind);
  try {
    // otherwise, the order could be placed for another member, who has signed in meanwhile
    sessionIsOver.throwIfAborted();
    const made = await order();
    isUnknown = sessionIsOver.aborted;
    return made;
  } catch (error) {
    // if the server refuses, also because of an expired session, nothing is ordered, and the buyer can continue with
    // the payment
    const mayExist = !(error instanceof ApiError) && error !== sessionIsOver.reason;
    isUnknown = error instanceof UnknownOutcomeError || (sessionIsOver.aborted && mayExist);
    throw error;
  } finally {
    isWaiting = false;
    if (!isUnknown) await memberStore.remove(note);
  }
}

/**
 * Opens the list of purchases and says that the order may exist. After closing this message, the buyer may order again.
 * For the fine of a complaint, opens the list of complaints.
 */
export async function tellOfOrder(): Promise<void> {
  if (message?.isOnTop) return;
  const { showUnknownFine, showUnknownOrder } = await import("./orderSheets");
  const opened = (await memberStore.read(note)) === "complaint" ? showUnknownFine() : showUnknownOrder();
  message = opened.entry;
  await opened;
  // the message may have opened while the buyer was in another app, and a link from there may have replaced it unread
  if (!isWaiting && !opened.entry.wasReplaced) await memberStore.remove(note);
}

/**
 * Call this before the next order. If the outcome of the last order is unknown, it tells the buyer and returns true.
 */
export async function warnOfOrder(): Promise<boolean> {
  const isNoted = (await memberStore.read(note)) !== undefined;
  // the response may still arrive, so the buyer can stay on this page
  if (isNoted && isWaiting) showSnackBar("Pesananmu yang tadi masih diproses. Tunggu sebentar ya.");
  else if (isNoted) await tellOfOrder();
  return isNoted;
}

/**
 * Tells the member about an order with an unknown outcome, after the app has started or after signing in. It waits for
 * the main screen, so that it doesn't interrupt another page.
 */
export async function remindOfOrder(main: Page) {
  if (isWaiting || (await memberStore.read(note)) === undefined) return;
  // `warnOfOrder` reads the note again, because another member may have signed in by then
  whenVisible(main, () => void warnOfOrder());
}
