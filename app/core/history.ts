import { goBack, onStackChange, topPage } from "./navigator";

/** Entries below the app's own. "Back" lands on one of them; a second one catches a press that follows at once. */
const guards = 2;

/** The address is one that the app has shown: the browser reloads it. Otherwise somebody else has written it. */
export const isReload = () => history.state === guards;

/** Joins the browser's history to the stack: "back" goes to the navigator, and the address shows the page on top. */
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
  // the new page is drawn first: nobody waits for its address
  onStackChange(() => requestAnimationFrame(() => setTimeout(showTop)));
}

/** Leaves the app for whatever the browser showed before. */
export function leaveBrowserPage() {
  history.go(-guards - 1);
}

/** Returns to the app's own entry, above all guards. No address that somebody else has written stays there. */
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
