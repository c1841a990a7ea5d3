/*
 * Checks which keys `children` returns for objects, arrays and values without children, and in
 * which order.
 */
import { expect, test } from "vitest";
import { children } from "./liveData";

// As plain texts, "20000000000" would come before "3"; here "3" sorts as a number and goes first.
test.each([
  ["an object", { b: 1, "10": 2, "9": 3, a: 4, "-1": 5 }, ["-1", "9", "10", "a", "b"]],
  ["an array with holes, as small numbers for keys give", [null, "x", undefined, "y"], ["1", "3"]],
  ["keys made in order of time", { "-Nb": 1, "-NZ": 2, "-Na": 3 }, ["-NZ", "-Na", "-Nb"]],
  ["numbers that are too long to count as such", { "20000000000": 1, "3": 2 }, ["3", "20000000000"]],
  ["nothing", null, []],
  ["a text", "abc", []],
])("the children of %s", (_, value, keys) => {
  expect(children(value).map(([key]) => key)).toEqual(keys);
});
