import { useEffect } from "react";
import { read } from "@/core/blocs";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { session } from "@/core/session";
import { AssetImage } from "@/ui/AssetImage";

/** Greets for two seconds; members go on to the main screen, guests to the sign-in page. */
export default function SplashView() {
  const page = usePage();
  useEffect(() => {
    if (session.isLoggedIn) prepareHome().catch((error) => logError("prepareHome", error));
    const end = new AbortController();
    const goOn = () => {
      if (!end.signal.aborted && page.isOpen) goToNamedRoute(session.isLoggedIn ? "navigation" : "auth");
    };
    // the message that started the app may have opened its own page above, which stays until the user leaves it
    delay(2000, end.signal).then(() => (page.isCovered ? page.onUncover(goOn) : goOn()));
    return () => end.abort();
  }, [page]);
  return (
    <div className="m-auto">
      <AssetImage path="icon/logo.svg" width={180} />
    </div>
  );
}

/** The main screen and the first sections of the home page are fetched while the logo shows. */
async function prepareHome() {
  const [{ ExploreBloc }] = await Promise.all([
    import("@/modules/explore/explore.bloc"),
    import("@/modules/navigation/view/navigation.view"),
  ]);
  read(ExploreBloc);
}
