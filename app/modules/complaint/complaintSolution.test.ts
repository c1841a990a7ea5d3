/*
 * Checks, for combinations of first solution, agreement and changed solution, which solution
 * counts now and which one can be accepted. Both functions get the same order, so each row also
 * shows where their answers differ.
 */
import { expect, test } from "vitest";
import { acceptableSolution, effectiveComplainAction } from "./complaintSolution";

/**
 * Both functions only compare the time with null, so one value serves all agreed rows.
 */
const approved = "2026-01-02 10:00:00";

test.each([
  // first solution, agreed at, changed solution → solution that counts now, solution that can be accepted
  [2, null, null, [2, 2]],
  [1, null, null, [1, 1]],
  [2, null, 2, [2, 2]],
  [1, null, 2, [2, 2]],
  [2, null, 1, [1, null]],
  [1, null, 1, [1, null]],
  [1, approved, null, [1, 1]],
  [1, approved, 2, [1, 1]],
  [2, approved, 2, [2, null]],
  [2, approved, null, [2, null]],
  [2, approved, 1, [2, null]],
  [8, null, null, [8, 8]],
  [5, null, 2, [2, 2]],
  [5, null, 1, [1, null]],
  [5, approved, 1, [5, 1]],
  [8, approved, null, [8, 8]],
  [8, approved, 8, [8, 8]],
  [5, null, 8, [8, null]],
  [null, null, null, [null, null]],
])(
  "with the solution %s (approved at: %s, changed to: %s), the current and the acceptable solution are $3",
  (complainAction, recomplainApprovedAt, complainActionChange, expected) => {
    // For 5, agreed, changed to 1, the agreement keeps 5 as the current solution, while the change
    // to 1 is what can be accepted.
    const order = { complainAction, recomplainApprovedAt, complainActionChange };
    expect([effectiveComplainAction(order), acceptableSolution(order)]).toEqual(expected);
  },
);
