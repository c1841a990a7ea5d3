import { hasSameWords } from "@/ui/format/texts";
import type { ChatMessage, UnsentMessage } from "./chatMessage";

/** Whether two messages have the same content. Any two pictures count as alike, and so do any two videos. */
export const isAlike = (one: ChatMessage, other: ChatMessage) =>
  one.kind === other.kind && (one.kind !== "text" || hasSameWords(one.text, other.text));

/**
 * Returns whether an unsent message has arrived, judging by the messages in the chat. The server doesn't say which of
 * them is the copy. Only a text can be recognised, by its words, and only if this phone has not sent them twice.
 */
export function arrivalOf<R>(
  { message, sentAfter, hasTwin }: UnsentMessage<R>,
  messages: readonly ChatMessage<R>[],
): "certain" | "possible" | "unlikely" {
  if (sentAfter === null) return "unlikely";
  const newer = messages.filter(({ id, isOwn, kind }) => isOwn && kind === message.kind && (id ?? 0) > sentAfter);
  const isCopied = newer.some((one) => isAlike(one, message));
  if (isCopied && message.kind === "text" && !hasTwin) return "certain";
  // a censored text hides its words
  return isCopied || newer.some(({ isCensored }) => isCensored) ? "possible" : "unlikely";
}
