import { expect, test } from "vitest";
import { productStatusKey, productStatusLabel, productStatusOf } from "./productStatus";

test.each([
  ["approve", "live", "approve", "Active"],
  ["live", "live", "approve", "Active"],
  ["change", "adminRequest", "change", "Under Review"],
  ["return", "requestReturn", "return", "Under Review"],
  ["decline", "rejected", "decline", "Ditolak"],
  ["appeal", "inReview", "request", "Under Review"],
  ["Approve", "inReview", "request", "Under Review"],
  [null, "inReview", "request", "Under Review"],
] as const)("reads the server's status %s as %s, with the key %s and the label %s", (stReview, status, key, label) => {
  expect(productStatusOf({ stReview })).toBe(status);
  expect([productStatusKey(status), productStatusLabel(status)]).toEqual([key, label]);
});

test("returns a price appeal as its own status when knowsAppeal is set", () => {
  expect(productStatusOf({ stReview: "appeal" }, { knowsAppeal: true })).toBe("appeal");
});
