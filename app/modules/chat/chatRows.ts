import { jakartaTime, nowDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";
import type { ChatMessage, UnsentMessage } from "./chatMessage";
import { arrivalOf } from "./serverCopies";

/** A row in a chat room: a day, a note or a message. */
export type ChatRow<R> =
  | { readonly kind: "day" | "note"; readonly key: string; readonly text: string }
  | {
      readonly kind: "message";
      readonly key: string | number;
      readonly message: ChatMessage<R>;
      /** Whether the sender's name is shown: only for other people, where the sender changes or below a marker. */
      readonly isNamed: boolean;
      readonly unsent: UnsentMessage<R> | null;
    };

interface Room<R> {
  /** Newest first. */
  readonly messages: readonly ChatMessage<R>[];
  readonly unsent: readonly UnsentMessage<R>[];
  readonly firstUnread: number | null;
  readonly isForThree?: boolean;
}

/** Returns the rows from the oldest to the newest, with the days between them. */
export function chatRows<R>({ messages, unsent, firstUnread, isForThree = false }: Room<R>): readonly ChatRow<R>[] {
  const rows: ChatRow<R>[] = [];
  let lastDay = 0;
  /** Adds a message; called for the oldest message first. A marker without text is left out. */
  const put = (
    message: ChatMessage<R>,
    row: { key: string | number; isNamed: boolean; unsent: UnsentMessage<R> | null },
  ) => {
    if (message.kind === "marker" && !message.text) return;
    const day = dayNumber(message.sentAt);
    // an unsent message from yesterday may stand below today's messages: it then gets no heading with its day
    if (day > lastDay) rows.push({ kind: "day", key: `day-${day}`, text: dayName(message.sentAt) });
    lastDay = Math.max(day, lastDay);
    if (message.id !== null && message.id === firstUnread)
      rows.push({ kind: "note", key: "unread", text: "Pesan Baru" });
    rows.push({ kind: "message", message, ...row });
  };
  for (let index = messages.length - 1; index >= 0; index--) {
    const message = messages[index]!;
    const older = messages[index + 1];
    const isFirst = !!older && (older.kind === "marker" || older.sender.key !== message.sender.key);
    const isNamed = !message.isOwn && isFirst && (isForThree || index > 0);
    put(message, { key: message.id ?? index, isNamed, unsent: null });
  }
  for (const one of unsent) {
    // the chat may show the server's copy of a picture before the response to the upload arrives
    const isCopied =
      one.media && one.state.status !== "failed" && !one.hasTwin && arrivalOf(one, messages) !== "unlikely";
    if (!isCopied) put(one.message, { key: one.key, isNamed: false, unsent: one });
  }
  return rows;
}

/** A number that is unique for each day. It must be cheap to calculate: a long chat needs it thousands of times. */
function dayNumber(date: Date): number {
  const { year, month, day } = jakartaTime(date);
  return (year * 12 + month) * 31 + day;
}

function dayName(date: Date): string {
  const now = nowDateTime();
  if (dayNumber(date) === dayNumber(now)) return "Hari Ini";
  if (dayNumber(date) === dayNumber(new Date(now.getTime() - 86_400_000))) return "Kemarin";
  return formatDate(date, "short");
}
