/*
 * Pins down how sure `arrivalOf` is that a loaded message is the server's copy of an unsent one.
 * Texts can be certain, because their words can be compared; pictures are at most possible.
 */
import { expect, test } from "vitest";
import { chatMessage, unsentMessage } from "./chatMessage";
import { arrivalOf } from "./serverCopies";

/**
 * The id is just above the `sentAfter` of 5 used below. The row with id 5 shows that the bound
 * itself no longer counts as newer.
 */
const own = { id: 6, text: "Sampai jam berapa?", isOwn: true };

test.each([
  ["the same words", own, {}, "certain"],
  ["the same words with other spaces", { ...own, text: "Sampai  jam berapa? " }, {}, "certain"],
  ["other words", { ...own, text: "Halo" }, {}, "unlikely"],
  ["an older message", { ...own, id: 5 }, {}, "unlikely"],
  ["another person's message", { ...own, isOwn: false }, {}, "unlikely"],
  ["a picture", { ...own, kind: "image" }, {}, "unlikely"],
  ["a censored text", { ...own, isCensored: true }, {}, "possible"],
  ["the same words, which were also sent in another message", own, { hasTwin: true }, "possible"],
  ["the same words, although the text was never sent", own, { sentAfter: null }, "unlikely"],
] as const)("recognises the server's copy of a text: %s", (_, shown, about, expected) => {
  // `about` is spread last, so a row's `sentAfter: null` replaces the 5.
  const text = unsentMessage({ text: own.text }, { sentAfter: 5, ...about });
  expect(arrivalOf(text, [chatMessage(shown)])).toBe(expected);
});

test.each([
  ["another picture", { kind: "image" }, "possible"],
  ["a video", { kind: "video" }, "unlikely"],
] as const)("never takes a message for the certain copy of a picture: %s", (_, shown, expected) => {
  const picture = unsentMessage({ kind: "image" }, { sentAfter: 5 });
  // `shown` overrides only the kind, so id and ownership fit in both rows and the kind alone
  // decides.
  expect(arrivalOf(picture, [chatMessage({ ...own, ...shown })])).toBe(expected);
});
