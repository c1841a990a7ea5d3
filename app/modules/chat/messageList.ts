import { equal } from "@/core/equal";
import { hasSameWords } from "@/ui/format/texts";
import type { ChatMessage, UnsentMessage } from "./chatMessage";

type Messages<R> = readonly ChatMessage<R>[];

/**
 * Puts the newest page in the place of the newest messages so far: those that it lacks were deleted. Older ones stay if
 * the page reaches down to them. Otherwise messages are missing in between, and only the page remains.
 */
export function withNewest<R>(held: Messages<R>, newest: Messages<R>, { isAll }: { isAll: boolean }): Messages<R> {
  const known = new Map(held.map((message) => [message.id, message]));
  // a message that is as it was stays the same object, and is not drawn again
  const fresh = newest.map((message) => {
    const before = known.get(message.id);
    return before && equal(before, message) ? before : message;
  });
  const oldest = newest.at(-1);
  const place = held.findIndex(({ id }) => id === oldest?.id);
  const isConnected = !isAll && place >= 0;
  return isConnected ? [...fresh, ...held.slice(place + 1)] : fresh;
}

/** The server's copy of a message whose answer got lost, unless that is known to be another's. */
export function arrived<R>(
  messages: Messages<R>,
  { message, sentAfter }: UnsentMessage<R>,
  others: ReadonlySet<number | null>,
): ChatMessage<R> | undefined {
  return messages.findLast(
    ({ id, isOwn, kind, text, isCensored }) =>
      isOwn &&
      kind === message.kind &&
      (id ?? 0) > (sentAfter ?? 0) &&
      !others.has(id) &&
      (kind !== "text" || isCensored || hasSameWords(text, message.text)),
  );
}
