import { ApiError, isGlobalRefusal, messageOf, reportRefusal } from "@/core/api";
import { isAbortError } from "@/platform/http";
import { showSnackBar } from "./snackBar";

/** Shows the user why something has failed, unless it was cancelled or the API client has already shown it. */
export function showFailure(error: unknown) {
  if (isAbortError(error)) return;
  if (isGlobalRefusal(error)) return void reportRefusal(error);
  if (error instanceof ApiError && error.isShown) return;
  showSnackBar(messageOf(error), { kind: "error" });
}
