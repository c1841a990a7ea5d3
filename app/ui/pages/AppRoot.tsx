import { SnackBarHost } from "../popups/snackBar";
import { NavigatorView } from "./NavigatorView";

/** Draws all open pages and sheets, and the snack bar above them. */
export function AppRoot() {
  return (
    <>
      <NavigatorView />
      <SnackBarHost />
    </>
  );
}
