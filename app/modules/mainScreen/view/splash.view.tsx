import { useEffect } from "react";
import { read } from "@/core/blocs";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { goToNamedRoute, whenVisible } from "@/core/navigator";
import { type Page, usePage } from "@/core/page";
import { session } from "@/core/session";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { AssetImage } from "@/ui/pictures/AssetImage";

/**
 * The end of the greeting, in milliseconds since the web page began to load: `index.html` shows the logo before the
 * app's code is there.
 */
const greetingEnd = 2000;

/** Shows the logo for two seconds. Then members get to the main screen, and guests to the sign-in page. */
export default function SplashPage() {
  const page = usePage();
  useEffect(() => {
    if (session.isLoggedIn) prepareHome(page).catch((error) => logError("prepareHome", error));
    const end = new AbortController();
    const goOn = () => {
      if (!end.signal.aborted) goToNamedRoute(session.isLoggedIn ? "navigation" : "auth");
    };
    // the push message that started the app may have opened a page above this page: wait until the user leaves it
    delay(greetingEnd - performance.now(), end.signal).then(() => whenVisible(page, goOn));
    return () => end.abort();
  }, [page]);
  return (
    <div className="m-auto">
      <AssetImage path="icon/logo.svg" width={180} />
    </div>
  );
}

/** Loads the data for the top of the home page while the logo shows. */
async function prepareHome(page: Page) {
  const [{ ExploreBloc, ExploreEvent }, { NotificationBloc }] = await Promise.all([
    import("@/modules/explore/explore.bloc"),
    import("@/modules/notification/notification.bloc"),
  ]);
  read(ExploreBloc);
  read(ProfileBloc);
  read(NotificationBloc);
  // the member may have dealt with one of the home page's tasks on the page that covered this page
  page.onUncover(() => read(ExploreBloc).add(ExploreEvent.getSection({ section: "needResponse" })));
}
