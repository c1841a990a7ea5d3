import { equal } from "@/core/equal";
import { hasSameWords } from "@/ui/format/texts";
import type { ChatMessage, UnsentMessage } from "./chatMessage";

type Messages<R> = readonly ChatMessage<R>[];

/**
 * Replaces the newest loaded messages with the newest page of results. Messages missing from that page were deleted.
 * Older messages stay if the page reaches back to them. Otherwise there is a gap, and only the page is kept.
 */
export function withNewest<R>(held: Messages<R>, newest: Messages<R>, { isAll }: { isAll: boolean }): Messages<R> {
  const known = new Map(held.map((message) => [message.id, message]));
  // an unchanged message stays the same object, and is not rendered again
  const fresh = newest.map((message) => {
    const before = known.get(message.id);
    return before && equal(before, message) ? before : message;
  });
  const oldest = newest.at(-1);
  const place = held.findIndex(({ id }) => id === oldest?.id);
  const isConnected = !isAll && place >= 0;
  return isConnected ? [...fresh, ...held.slice(place + 1)] : fresh;
}

/**
 * Finds the server's copy of a message that got no response. `others` are the ids of copies that belong to other
 * messages.
 */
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
