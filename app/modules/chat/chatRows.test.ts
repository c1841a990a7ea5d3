import { expect, test } from "vitest";
import { chatMessage } from "./chatMessage";
import { chatRows } from "./chatRows";

const sender = (key: number) => ({ ...chatMessage({}).sender, key });
const messages = [3, 2, 2, 1].map((key, index) =>
  chatMessage<null>({ id: 9 - index, text: "Halo", sender: sender(key) }),
);

test.each([
  // two know each other's newest message; where the staff talk, too, it needs a name
  [false, [false, true, false, false]],
  [true, [false, true, false, true]],
])("a name stands above the first of several in a row; for three: %s", (isForThree, named) => {
  const rows = chatRows({ messages, unsent: [], firstUnread: null, isForThree });
  expect(rows.flatMap((row) => (row.kind === "message" ? [row.isNamed] : []))).toEqual(named);
});
