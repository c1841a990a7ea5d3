import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { apiFailures } from "./apiFailures";
import { reportFailuresTo } from "./core/api";
import { read } from "./core/blocs";
import { isReload, joinBrowserHistory, leaveBrowserPage } from "./core/history";
import { logError } from "./core/log";
import { identifyMembersBy, onClearMemberData } from "./core/member";
import { goBack, goToLocation, setUpNavigator } from "./core/navigator";
import { routeTable } from "./core/route";
import { session } from "./core/session";
import { firebaseOptions } from "./core/settings";
import { ProfileBloc } from "./modules/profile/profile.bloc";
import { signedInMember } from "./modules/profile/signedInMember";
import { hideLaunchScreen, ignoreSystemTextSize, onBack, preventInputZoom } from "./platform/appState";
import { initFirebase } from "./platform/firebase";
import { exitApp, launchLink, onLink } from "./platform/links";
import { isNative } from "./platform/runtime";
import { routes, sandboxRoutes } from "./routes";
import { fetchPagesAhead, screenOf } from "./screens";
import { AppBloc } from "./services/app.bloc";
import { watchConnectivity } from "./services/connection";
import { locationOfLink, openLink } from "./services/links";
import { watchKeyboard } from "./ui/fields/keyboard";
import { AppRoot } from "./ui/pages/AppRoot";
import { StartFailure } from "./ui/pages/StartFailure";
import { UnreadablePage } from "./ui/pages/UnreadablePage";
import "./ui/theme.css";

const app = createRoot(document.getElementById("root")!);

start()
  .catch((error) => {
    logError("start", error);
    app.render(<StartFailure />);
  })
  .finally(hideLaunchScreen);

async function start() {
  preventInputZoom();
  await ignoreSystemTextSize();
  initFirebase(firebaseOptions);
  reportFailuresTo(apiFailures);
  identifyMembersBy(async () => (await signedInMember())?.id ?? null);
  onClearMemberData(async () => (await import("./platform/webView")).clearWebCookies());
  // the cache may have copies of pictures that the member has picked, such as a photo of their identity card
  onClearMemberData(async () => (await import("./platform/cache")).clearCache());
  await session.restore();

  setUpNavigator({
    routes: routeTable({ ...routes, ...sandboxRoutes }, screenOf, UnreadablePage),
    leaveApp: isNative ? exitApp : leaveBrowserPage,
  });
  const first = await firstLocation();
  const isLink = !isReload();
  goToLocation(first, { isLink });
  if (isNative) onBack(goBack);
  else joinBrowserHistory();
  watchKeyboard();
  // draws the first page at once, before the rest of the start
  flushSync(() => app.render(<AppRoot />));

  fetchPagesAhead();
  // push messages can concern any part of the app, so their code is loaded after the first screen
  import("./push").then(({ setUpPush }) => setUpPush()).catch((error) => logError("setUpPush", error));
  import("./services/accounts.service")
    .then(({ renewPushToken }) => renewPushToken())
    .catch((error) => logError("renewPushToken", error));
  watchConnectivity();
  onLink(openLink);
  read(AppBloc);
  // loads the profile now: when the session expires, the app must know the member to let them continue afterwards
  read(ProfileBloc);
}

/**
 * Returns the first location: the target of the link that opened the app, the browser's address, or the splash screen.
 */
async function firstLocation(): Promise<string> {
  const link = await launchLink();
  const first = link ? await locationOfLink(link) : isNative ? "/" : location.pathname + location.search;
  return first.split("?")[0] === "/" ? "/splash" : first;
}
