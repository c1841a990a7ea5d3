import { ApiError, UnknownOutcomeError } from "@/core/api";
import { memberStore } from "@/core/member";
import { whenSeen } from "@/core/navigator";
import type { Page } from "@/core/page";
import { untilSessionEnds } from "@/core/session";
import { showSnackBar } from "@/ui/snackBar";

/** Stands from the tap until its buyer knows what has become of the order. */
const note = "order-on-its-way";
let isWaiting = false;
let isTelling = false;

/** Notes an order until it is answered. The app can end before that, or the member's session. */
export async function untilAnswered<T>(order: () => Promise<T>): Promise<T> {
  const sessionIsOver = untilSessionEnds();
  let isUnknown = false;
  isWaiting = true;
  await memberStore.write(note, true);
  try {
    const made = await order();
    isUnknown = sessionIsOver.aborted;
    return made;
  } catch (error) {
    // refused, also because the session is over: then nothing has been ordered, and he goes on where he was
    isUnknown = error instanceof UnknownOutcomeError || (sessionIsOver.aborted && !(error instanceof ApiError));
    throw error;
  } finally {
    isWaiting = false;
    if (!isUnknown) await memberStore.remove(note);
  }
}

/** Says that an order may have been made, where that can be found out. Once he has read it, he may order again. */
export async function tellOfOrder(): Promise<void> {
  if (isTelling) return;
  isTelling = true;
  try {
    const { showUnknownOrder } = await import("./orderSheets");
    await showUnknownOrder();
    if (!isWaiting) await memberStore.remove(note);
  } finally {
    isTelling = false;
  }
}

/** Before the next order: true when he has to look for the last one first. */
export async function warnOfOrder(): Promise<boolean> {
  const isNoted = (await memberStore.read(note)) !== undefined;
  // its answer is still to come: nothing is lost yet, and he can stay where he is
  if (isNoted && isWaiting) showSnackBar("Pesananmu yang tadi masih diproses. Tunggu sebentar ya.");
  else if (isNoted) await tellOfOrder();
  return isNoted;
}

/** For the next start, and for whoever signs in again. It waits for the main screen, and tears nobody from another. */
export async function remindOfOrder(main: Page) {
  if (isWaiting || (await memberStore.read(note)) === undefined) return;
  // this reads the note again, for somebody else may have signed in by then
  whenSeen(main, () => void warnOfOrder());
}
