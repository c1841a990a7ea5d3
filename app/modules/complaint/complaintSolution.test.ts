import { expect, test } from "vitest";
import { effectiveComplainAction, solutionCodes } from "./complaintSolution";

const approved = "2026-01-02 10:00:00";

test.each([
  // first wish, agreed at, changed wish → counts now, can be accepted, on the complaint's page, on the order's
  [2, null, null, [2, 2, 2, 2]],
  [1, null, null, [1, 1, 1, 1]],
  [2, null, 2, [2, 2, 2, 2]],
  [1, null, 2, [2, 2, 2, 2]],
  [2, null, 1, [1, 0, 2, 2]],
  [1, null, 1, [1, 0, 0, 0]],
  [1, approved, null, [1, 1, 1, 1]],
  [1, approved, 2, [1, 1, 1, 1]],
  [2, approved, 2, [2, 0, 2, 0]],
  [2, approved, null, [2, 0, 0, 0]],
  [2, approved, 1, [2, 0, 0, 0]],
  [8, null, null, [8, 8, 8, 0]],
  [5, null, 2, [2, 2, 2, 0]],
  [5, null, 1, [1, 0, 0, 0]],
  [5, approved, 1, [5, 1, 1, 0]],
  [8, approved, null, [8, 8, 8, 0]],
  [5, null, 8, [8, 0, 0, 0]],
  [null, null, null, [null, 0, 0, 0]],
])("wished %s, agreed %s, changed to %s", (complainAction, recomplainApprovedAt, complainActionChange, expected) => {
  const order = { complainAction, recomplainApprovedAt, complainActionChange };
  const { accepted, detailSolutionCode, statusDetailSolutionCode } = solutionCodes(order);
  expect([effectiveComplainAction(order), accepted, detailSolutionCode, statusDetailSolutionCode]).toEqual(expected);
});
