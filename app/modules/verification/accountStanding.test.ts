/*
 * Checks the wording that standingOf and countersOf build from an account status. The table covers
 * the fallback to a safe account, the precedence of the two lock dates and a lock without a date.
 * The last test covers suspension and a counter with an unknown end.
 */
import { expect, test } from "vitest";
import { AccountStatus } from "@/modules/profile/profile.model";
import { countersOf, standingOf } from "./accountStanding";

const day = "2026-08-05 13:45:00";
// The lowercase "warning" row pins that status names are compared exactly, and the row with both
// dates pins that the cancelled orders win.
test.each([
  [{ status: "Safe" }, "Akun Kamu Aman", "Tetap patuhi"],
  [{ status: "warning" }, "Akun Kamu Aman", "Tetap patuhi"],
  [
    { status: "Warning", cancelOrderUntil: day, ducktapeUntil: day, cancelOrderCount: 3 },
    "Akun Kamu Terkunci",
    "05 Agustus 2026, 13:45 WIB karena telah membatalkan pesanan sebanyak 3x.",
  ],
  [
    { status: "Warning", cancelOrderUntil: "", ducktapeUntil: day, ducktapeCount: 2 },
    "Akun Kamu Terkunci",
    "melanggar diskusi sebanyak 2x.",
  ],
  [{ status: "Warning" }, "Akun Kamu Terkunci", "sampai dengan"],
])("describes the account status %j as %s", (status, title, message) => {
  const standing = standingOf(AccountStatus(status));
  expect(standing.title).toBe(title);
  expect(standing.message).toContain(message);
});

test("has no message for a suspended account, and names no date if the end of a lock is unknown", () => {
  expect(standingOf(AccountStatus({ status: "Suspended" })).message).toBeNull();
  expect(countersOf(AccountStatus({ cancelOrderLimit: 3, cancelOrderUntil: "" }))[0]?.text).toMatch(
    /selama periode yang ditentukan\.$/,
  );
});
