import { hasSameWords } from "@/ui/format/texts";
import type { ChatMessage, UnsentMessage } from "./chatMessage";

type Unsent<R> = readonly UnsentMessage<R>[];
/** The server's messages, newest first, without those that are known as the copy of another message. */
type Candidates<R> = readonly ChatMessage<R>[];

/**
 * Returns the id of the server's copy of an unsent message, or null. The server doesn't say which message is the copy:
 * it is recognised by its sender, its age and its kind, and a text also by its words. A censored copy has other words
 * than the text, and counts only if no copy has the same words.
 */
function findCopy<R>({ message, sentAfter }: UnsentMessage<R>, candidates: Candidates<R>): number | null {
  const copies = candidates.filter(
    ({ id, isOwn, kind }) => isOwn && kind === message.kind && (id ?? 0) > (sentAfter ?? 0),
  );
  const isSame = ({ kind, text }: ChatMessage<R>) => kind !== "text" || hasSameWords(text, message.text);
  const copy = copies.findLast(isSame) ?? copies.findLast(({ isCensored }) => isCensored);
  return copy?.id ?? null;
}

/** Finds the copies of several messages. The first messages choose first, and no copy belongs to two messages. */
function findCopies<R>(all: Unsent<R>, candidates: Candidates<R>): ReadonlyMap<UnsentMessage<R>, number> {
  const copies = new Map<UnsentMessage<R>, number>();
  let free = candidates;
  for (const unsent of all) {
    const copyId = findCopy(unsent, free);
    if (copyId === null) continue;
    copies.set(unsent, copyId);
    free = free.filter(({ id }) => id !== copyId);
  }
  return copies;
}

/**
 * Removes the unsent messages that the server's copies replace, including those that arrived without a response. A
 * confirmed message is removed even without a copy, once a later request for messages was answered. Returns the
 * messages that are left, and the ids of the copies found for the others. `lastAnswered` is the number of the latest
 * request for messages that was answered.
 */
export function replaceSent<R>(all: Unsent<R>, candidates: Candidates<R>, lastAnswered: number) {
  const confirmed = all.filter(({ state }) => state.status === "there");
  const lost = all.filter(({ state, sentAfter }) => state.status === "failed" && sentAfter !== null);
  // messages that are being sent, and that the server may have received already
  const out = all.filter(({ state, sentAfter }) => state.status === "waiting" && sentAfter !== null);
  // a censored copy doesn't tell which text it belongs to. Confirmed messages choose first because their copies exist
  // for certain. Of the others, the message that was sent last chooses first: the room looked for the copies of the
  // earlier ones before it sent the next message
  const unclear = [...out, ...lost.toReversed()].toSorted((one, other) => other.turn - one.turn);
  const copies = findCopies([...confirmed, ...unclear], candidates);

  const isReplaced = (unsent: UnsentMessage<R>) => {
    const { state } = unsent;
    // the response to an earlier request may not contain the message yet
    const isLoaded = state.status === "there" && state.value < lastAnswered;
    return isLoaded || (copies.has(unsent) && state.status !== "waiting");
  };
  return {
    left: all.filter((one) => !isReplaced(one)).map((one) => ({ ...one, copyId: copies.get(one) ?? null })),
    copyIds: [...copies].filter(([one]) => isReplaced(one)).map(([, copyId]) => copyId),
  };
}

/**
 * The copies of pictures can't be told apart. Therefore, before the next picture is sent, an earlier picture without a
 * response counts as not arrived if the server has no copy of it: any later copy belongs to another picture. The same
 * applies to videos.
 */
export const closeEarlier = <R>(all: Unsent<R>, kind: ChatMessage["kind"], candidates: Candidates<R>): Unsent<R> =>
  all.map((one) => {
    const isLost = one.media && one.message.kind === kind && one.state.status !== "there";
    return isLost && findCopy(one, candidates) === null ? { ...one, sentAfter: null } : one;
  });
