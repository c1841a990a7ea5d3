import { NavigatorView } from "./NavigatorView";
import { SnackBarHost } from "./snackBar";

/** The stack of pages and sheets, and above them what belongs to the whole app. */
export function AppRoot() {
  return (
    <>
      <NavigatorView />
      <SnackBarHost />
    </>
  );
}
