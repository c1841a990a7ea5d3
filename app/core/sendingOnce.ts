import { isGone, orFindOut, UnknownOutcomeError, unlessRefused } from "./api";
import { equal } from "./equal";

/** Compares what there is now with what there was before. Nothing when there is no sign of the change. */
type Find<T> = () => Promise<T | undefined>;

/**
 * The items that exist before a new one is created. If the answer to that gets lost, the new one is the one that is not
 * among them. A refusal counts as an empty list, for the server may refuse whoever has none yet.
 */
export const thereBefore = async <T>(request: Promise<readonly T[]>): Promise<readonly T[]> =>
  (await unlessRefused(request)) ?? [];

/**
 * Something that must not reach the server twice, however often its user tries. When an answer gets lost, the change is
 * looked for. While even that can't be told, nobody knows, and the next try begins by looking again.
 */
export class SendingOnce<T> {
  #contents: unknown;
  #lookAgain: Find<T> | null;

  /** Pass `lookAgain` if an earlier run of the app may have sent it already. */
  constructor(lookAgain: Find<T> | null = null) {
    this.#lookAgain = lookAgain;
  }

  /** Give it the `contents` where they can be corrected: an earlier try with others says nothing about these. */
  async send(request: () => Promise<T>, find: Find<T>, contents?: unknown): Promise<T> {
    if (!equal(contents, this.#contents)) this.#lookAgain = null;
    this.#contents = contents;
    const earlier = await this.findEarlier();
    if (earlier !== undefined) return earlier;
    try {
      return await orFindOut(request(), find);
    } catch (error) {
      if (error instanceof UnknownOutcomeError) this.#lookAgain = find;
      throw error;
    }
  }

  /** What an earlier try without an answer has brought about after all. */
  async findEarlier(): Promise<T | undefined> {
    if (!this.#lookAgain) return undefined;
    const found = await this.#lookAgain().catch((error) => {
      throw isGone(error) ? error : new UnknownOutcomeError();
    });
    this.#lookAgain = null;
    return found;
  }
}
