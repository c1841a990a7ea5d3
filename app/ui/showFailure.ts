import { ApiError, messageOf } from "@/core/api";
import { showSnackBar } from "./snackBar";

/** Tells the user why something failed, unless the API client has told him already. */
export function showFailure(error: unknown) {
  if (error instanceof ApiError && error.isShown) return;
  showSnackBar(messageOf(error), { kind: "error" });
}
