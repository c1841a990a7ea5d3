import { isGone, needsSignIn, nullIfRefused, resolveOutcome, UnknownOutcomeError } from "./api";
import { equal } from "./equal";
import { sessionSignal } from "./session";

/** Looks for the change on the server. Returns undefined if there is no sign of it. */
type Find<T> = () => Promise<T | undefined>;

/**
 * The items that exist before a new one is created. If there is no response, the new item is the one that is not among
 * them. A refusal counts as an empty list, because the server may refuse a member who has no items yet.
 */
export const existingItems = async <T>(request: Promise<readonly T[]>): Promise<readonly T[]> =>
  (await nullIfRefused(request)) ?? [];

/**
 * Finds out whether a new PIN or password was set, by trying it out with `check`. The server counts wrong tries, and a
 * few of them lock the PIN. Once the server has refused the new PIN or password, it is therefore not tried out again.
 */
export function tryOut(check: () => Promise<void>, confirmation: string): Find<string> {
  let isRefused = false;
  return async () => {
    if (isRefused) return undefined;
    const found = await nullIfRefused(check().then(() => confirmation));
    isRefused = found === null;
    return found ?? undefined;
  };
}

/**
 * Sends a change that must not be made twice, however often the user tries. If there is no response, it looks for the
 * change on the server. If the change is not found, the outcome is unknown, and the next try begins by looking again.
 */
export class IdempotentSender<T> {
  #contents: unknown;
  #lookAgain: Find<T> | null;

  /** Pass `lookAgain` if the change may already have been sent before the app was restarted. */
  constructor(lookAgain: Find<T> | null = null) {
    this.#lookAgain = lookAgain;
  }

  /**
   * Pass `contents` if the user can correct them between two tries. An earlier try with other contents is then ignored.
   */
  async send(request: () => Promise<T>, find: Find<T>, contents?: unknown): Promise<T> {
    if (!equal(contents, this.#contents)) this.#lookAgain = null;
    this.#contents = contents;
    const earlier = await this.findEarlier();
    if (earlier !== undefined) return earlier;
    try {
      return await resolveOutcome(request(), find);
    } catch (error) {
      if (error instanceof UnknownOutcomeError) this.#lookAgain = find;
      throw error;
    }
  }

  /** Returns the result of an earlier try that got no response, if that try has worked after all. */
  async findEarlier(): Promise<T | undefined> {
    if (!this.#lookAgain) return undefined;
    const session = sessionSignal();
    const found = await this.#lookAgain().catch((error) => {
      throw isGone(error) || needsSignIn(error) ? error : new UnknownOutcomeError();
    });
    // otherwise, the next try could be sent for another member, who has signed in meanwhile
    session.throwIfAborted();
    this.#lookAgain = null;
    return found;
  }
}
