import { expect, test } from "vitest";
import { failed, there, waiting } from "@/core/loaded";
import { chatMessage, type UnsentMessage, unsentMessage } from "./chatMessage";
import { replaceSent } from "./serverCopies";

const written = (state: UnsentMessage["state"]) => (text: string) => unsentMessage({ text }, { sentAfter: 5, state });
const confirmed = written(there(1));
const lost = written(failed(new Error("no response")));
const out = written(waiting);

const copy = (id: number, text: string) => chatMessage({ id, text, isOwn: true });
const foreign = (id: number, text: string) => chatMessage({ id, text });
const censored = (id: number) => chatMessage({ id, isOwn: true, isCensored: true });

test.each([
  ["removes texts that have arrived", [confirmed("Satu"), lost("Dua ")], [copy(7, "Dua"), copy(6, "Satu")], []],
  [
    "doesn't match an unsent text with an older message or another person's message",
    [lost("Ok")],
    [foreign(6, "Ok"), copy(5, "Ok")],
    ["Ok"],
  ],
  ["matches each server copy with only one text", [lost("Ok"), lost("Ok")], [copy(6, "Ok")], ["Ok"]],
  [
    "prefers a copy with the same words to a censored copy",
    [lost("Dua"), lost("Satu")],
    [copy(7, "Satu"), censored(6)],
    [],
  ],
  [
    "matches a censored copy with a confirmed text before a failed text",
    [lost("Satu"), confirmed("Dua")],
    [censored(6)],
    ["Satu"],
  ],
  [
    "matches a censored copy with a text that is being sent before a failed text",
    [lost("Satu"), out("Dua")],
    [censored(6)],
    ["Satu", "Dua = 6"],
  ],
  ["notes the server copy of a text that is being sent", [out("Ok"), out("Ok")], [copy(6, "Ok")], ["Ok = 6", "Ok"]],
])("%s", (_, unsent, messages, expected) => {
  const { left } = replaceSent(unsent, messages, 1);
  expect(left.map(({ message, copyId }) => (copyId ? `${message.text} = ${copyId}` : message.text))).toEqual(expected);
});

test("removes a confirmed text without a copy only after the response to a later request", () => {
  const left = [1, 2].map((lastAnswered) => replaceSent([confirmed("Satu")], [], lastAnswered).left.length);
  expect(left).toEqual([1, 0]);
});
