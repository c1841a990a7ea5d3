/*
 * Checks that `changeInList` shows no snack bar once another session has begun, whether the change
 * succeeds or fails.
 */
import { expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { showSnackBar } from "../popups/snackBar";
import { changeInList } from "./changeInList";

vi.mock("../popups/snackBar");

test.each([
  ["success", async () => "Rekening berhasil dihapus."],
  ["failure", () => Promise.reject(new Error("Offline"))],
])("tells a member who has just signed in nothing about the %s of another member's change", async (_, end) => {
  await session.begin("token-1");
  const change = async () => {
    await null; // a response never comes at once
    await session.begin("token-2");
    return end();
  };
  // The failing case throws its error again, which would otherwise end the test before the check
  // below.
  await changeInList(change(), () => {}).catch(() => {});
  expect(showSnackBar).not.toHaveBeenCalled();
});
