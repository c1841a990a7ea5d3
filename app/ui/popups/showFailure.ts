import { ApiError, isGlobalRefusal, messageOf, reportRefusal } from "@/core/api";
import { showSnackBar } from "./snackBar";

/** Shows the user why something has failed, unless the API client has already shown it. */
export function showFailure(error: unknown) {
  if (isGlobalRefusal(error)) return void reportRefusal(error);
  if (error instanceof ApiError && error.isShown) return;
  showSnackBar(messageOf(error), { kind: "error" });
}
