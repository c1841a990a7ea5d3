import { goBack, onStackChange, readStack } from "./navigator";

/**
 * Joins the browser's history to the stack: one guard entry below the app's own catches "back", and the address shows
 * the page on top.
 */
export function joinBrowserHistory() {
  history.replaceState("guard", "");
  history.pushState("app", "");
  addEventListener("popstate", ({ state }) => {
    if (state !== "guard") return;
    history.pushState("app", "");
    showTop();
    goBack();
  });
  addEventListener("keydown", (event) => {
    if (event.key === "Escape" && !event.defaultPrevented) goBack();
  });
  onStackChange(showTop);
}

/** Leaves the app for whatever the browser showed before. */
export function leaveBrowserPage() {
  history.go(-2);
}

function showTop() {
  const place = readStack().at(-1)?.place;
  if (!place) return;
  history.replaceState("app", "", place.location);
  document.title = place.title;
}
