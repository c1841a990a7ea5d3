import type { Work } from "@/core/bloc";
import { type Holder, loadAnew } from "@/core/loaded";
import { sessionSignal } from "@/core/session";
import { isAbortError } from "@/platform/http";
import { showFailure } from "../popups/showFailure";

/**
 * Shows the progress of a change on the server in a field of the bloc's state. If the change fails, the page shows why,
 * with `useFormResult` for example. A user who has left the page is told in a snack bar.
 *
 * `afterwards` reloads whatever else shows the changed thing. It is called after success, refusal and no response alike,
 * and the user can try again without waiting for it.
 */
export async function submit<F extends string, T, S extends Holder<F, T, S>>(
  bloc: { readonly state: S },
  field: F,
  request: Promise<T>,
  work: Work<S>,
  afterwards?: () => void,
) {
  const session = sessionSignal();
  try {
    await loadAnew(bloc, field, request, work);
  } catch (error) {
    // not if the session has ended since, or if the request was cancelled together with its page
    if (work.signal.aborted && !session.aborted && !isAbortError(error)) showFailure(error);
    throw error;
  } finally {
    afterwards?.();
  }
}
