/*
 * Checks that task names are unique and stable.
 */
import { expect, test } from "vitest";
import { NeedResponseModel, namesOf } from "./needResponse.model";

test("gives identical tasks different names, and keeps these names when a different task above them is done", () => {
  const [above, card] = [7, 8].map((id) => NeedResponseModel({ id, status: "shipping", name: "Kartu" }));
  const names = namesOf([above!, card!, card!]);
  expect(new Set(names).size).toBe(3);
  // Equal tasks are counted towards the end of the list, so the two cards end in 2 and 1 both
  // times.
  expect(namesOf([card!, card!])).toEqual(names.slice(1));
});
