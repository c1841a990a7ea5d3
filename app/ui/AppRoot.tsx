import { NavigatorView } from "./NavigatorView";
import { SnackBarHost } from "./snackBar";

/** Draws all open pages and sheets, and the snack bar above them. */
export function AppRoot() {
  return (
    <>
      <NavigatorView />
      <SnackBarHost />
    </>
  );
}
