import { hasSameWords } from "@/ui/format/texts";
import type { ChatMessage, UnsentMessage } from "./chatMessage";

/** Whether two messages have the same content. Any two pictures count as alike, and so do any two videos. */
export const isAlike = (one: ChatMessage, other: ChatMessage) =>
  one.kind === other.kind && (one.kind !== "text" || hasSameWords(one.text, other.text));

/**
 * Returns the messages among which the server's copy of an unsent message must be: the member's own messages that are
 * newer and have the same kind. The server doesn't say which of them is the copy.
 */
const candidates = <R>({ message, sentAfter }: UnsentMessage<R>, messages: readonly ChatMessage<R>[]) =>
  messages.filter(({ id, isOwn, kind }) => {
    const isNewer = sentAfter !== null && (id ?? 0) > sentAfter;
    return isNewer && isOwn && kind === message.kind;
  });

/** Whether the server's copy of an unsent message is certainly among the messages. */
export const hasArrived = <R>(unsent: UnsentMessage<R>, messages: readonly ChatMessage<R>[]) =>
  !unsent.hasTwin && candidates(unsent, messages).some((one) => isAlike(one, unsent.message));

/** Whether one of the messages may be the server's copy of an unsent message. A censored text hides its words. */
export const mayHaveArrived = <R>(unsent: UnsentMessage<R>, messages: readonly ChatMessage<R>[]) =>
  candidates(unsent, messages).some((one) => one.isCensored || isAlike(one, unsent.message));
