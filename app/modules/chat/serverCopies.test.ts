import { expect, test } from "vitest";
import { chatMessage, unsentMessage } from "./chatMessage";
import { hasArrived, mayHaveArrived } from "./serverCopies";

const own = { id: 6, text: "Sampai jam berapa?", isOwn: true };

test.each([
  ["the same words", own, {}, "certain"],
  ["the same words with other spaces", { ...own, text: "Sampai  jam berapa? " }, {}, "certain"],
  ["other words", { ...own, text: "Halo" }, {}, "no"],
  ["an older message", { ...own, id: 5 }, {}, "no"],
  ["another person's message", { ...own, isOwn: false }, {}, "no"],
  ["a picture", { ...own, kind: "image" }, {}, "no"],
  ["a censored text", { ...own, isCensored: true }, {}, "possible"],
  ["the same words, which were also sent in another message", own, { hasTwin: true }, "possible"],
  ["the same words, although the text was never sent", own, { sentAfter: null }, "no"],
] as const)("recognises the server's copy of a text: %s", (_, shown, about, expected) => {
  const text = unsentMessage({ text: own.text }, { sentAfter: 5, ...about });
  const messages = [chatMessage(shown)];
  const found = hasArrived(text, messages) ? "certain" : mayHaveArrived(text, messages) ? "possible" : "no";
  expect(found).toBe(expected);
});
