import { goBack, onStackChange, topPage } from "./navigator";

/**
 * The number of extra history entries below the app's own entry. "Back" leads to the first of them, and the app returns
 * from there at once. The second entry catches another press before the app has returned.
 */
const guards = 2;

/**
 * Whether the browser is reloading an address that the app has shown, or has returned to it. Anybody may have written
 * any other address.
 */
export const isReload = () => history.state === guards;

/** Connects the browser's history with the navigator, which handles "back". The address shows the page on top. */
export function joinBrowserHistory() {
  history.replaceState(0, "");
  climbBack();
  addEventListener("popstate", () => {
    if (history.state === guards) return;
    climbBack();
    goBack();
  });
  addEventListener("keydown", (event) => {
    if (event.key === "Escape" && !event.defaultPrevented) goBack();
  });
  // the new page is drawn first, since its address can wait
  onStackChange(() => requestAnimationFrame(() => setTimeout(showTop)));
}

/** Leaves the app for the page that the browser showed before. */
export function leaveBrowserPage() {
  history.go(-guards - 1);
}

/**
 * Returns to the app's own history entry, above the guards. The entry gets the address of the page on top, so that the
 * address of an untrusted link does not stay.
 */
function climbBack() {
  for (let level = Number(history.state) + 1; level <= guards; level++) history.pushState(level, "");
  showTop();
}

function showTop() {
  const place = topPage()?.place;
  if (!place) return;
  history.replaceState(guards, "", place.location);
  document.title = place.title;
}
