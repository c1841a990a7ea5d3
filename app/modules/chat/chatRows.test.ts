/*
 * Checks the rows built from a newest-first list of messages: which ones carry a sender's name,
 * and whether row keys stay unique once unsent messages follow.
 */
import { expect, test } from "vitest";
import { chatMessage, unsentMessage } from "./chatMessage";
import { chatRows } from "./chatRows";

const sender = (key: number) => ({ ...chatMessage({}).sender, key });
const messages = [3, 2, 2, 1].map((key, index) =>
  chatMessage<null>({ id: 9 - index, text: "Halo", sender: sender(key) }),
);

test("shows the sender's name below a marker, and gives each row a unique key", () => {
  const day = (days: number) => new Date(Date.now() - days * 86_400_000);
  const marker = chatMessage<null>({ id: 2, kind: "marker", text: "Admin diminta", sender: sender(1), sentAt: day(0) });
  // Sender 1 wrote on both sides of the marker, so only the marker can make message 3 show a name.
  const talk = [chatMessage<null>({ id: 3, sender: sender(1), sentAt: day(0) }), marker, messages[3]!];
  // Yesterday's message comes first: if it lowered the last day, today's would add a second
  // heading with the same key.
  const unsent = [1, 0].map((days) => unsentMessage<null>({ text: "Halo", sentAt: day(days) }, {}));
  const rows = chatRows({ messages: talk, unsent, firstUnread: null, isForThree: true });
  expect(rows.find(({ key }) => key === 3)).toMatchObject({ isNamed: true });
  expect(new Set(rows.map(({ key }) => key)).size).toBe(rows.length);
});

test.each([
  // between two people, the newest message shows no name; with staff in the chat, it can
  [false, [false, true, false, false]],
  [true, [false, true, false, true]],
])("shows a sender's name only where the sender changes (with staff: %s)", (isForThree, named) => {
  const rows = chatRows({ messages, unsent: [], firstUnread: null, isForThree });
  // Rows run oldest first, so the senders read 1, 2, 2, 3; the oldest has no predecessor to differ
  // from.
  expect(rows.flatMap((row) => (row.kind === "message" ? [row.isNamed] : []))).toEqual(named);
});
