import { ApiError, concernsEverything, messageOf, reportRefusal } from "@/core/api";
import { showSnackBar } from "./snackBar";

/** Tells the user why something failed, unless the API client has told him already. */
export function showFailure(error: unknown) {
  if (concernsEverything(error)) return void reportRefusal(error);
  if (error instanceof ApiError && error.isShown) return;
  showSnackBar(messageOf(error), { kind: "error" });
}
