import type { Work } from "@/core/bloc";
import { type Holder, loadAnew } from "@/core/loaded";
import { sessionSignal } from "@/core/session";
import { showFailure } from "../popups/showFailure";

/**
 * Shows the progress of a change on the server in a field of the bloc's state. If the change fails, the page shows why,
 * with `useFormResult` for example. If the bloc has ended with its page, a snack bar tells the user. Requests that the
 * user can simply repeat, such as the request for a code, use `loadAnew` instead.
 *
 * `afterwards` reloads the other places that show the changed data. It is called after success, refusal and no response
 * alike, and the user can try again without waiting for it.
 */
export async function submit<F extends string, T, S extends Holder<F, T, S>>(
  bloc: { readonly state: S },
  field: F,
  request: Promise<T>,
  work: Work<S>,
  afterwards?: () => void,
) {
  const session = sessionSignal();
  const result = async () => {
    try {
      return await request;
    } catch (error) {
      // now, because the page may close as soon as it shows the failure
      if (work.signal.aborted && !session.aborted) showFailure(error);
      throw error;
    }
  };
  try {
    await loadAnew(bloc, field, result(), work);
  } finally {
    afterwards?.();
  }
}
