import { read } from "@/core/blocs";
import { delay, nowDateTime } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, readStack } from "@/core/navigator";
import { readSecureText, StorageKey, storedDateText, writeSecureText } from "@/core/storage";
import { HomeBloc } from "@/modules/explore/home.bloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { signedInMember } from "@/modules/profile/signedInMember";
import { mayGoOnBeneath, occasionOf } from "../access/askToSignIn";
import { uploadPushToken } from "./accounts.service";

const patience = 1000;
/** For what a member has typed when his session ended: it can't come back before he is known, so he is asked for twice. */
const longPatience = 8000;
const aMonth = 30 * 86_400_000;

/**
 * What follows every sign-in and registration, once the session has begun. That beginning has renewed all that the app
 * shows of a user: the profile, the home page, the badges. Here the next page gets a moment to know the member, and then
 * he is led out of the account pages: back to the page that he came from, or to the main screen. Nothing that fails or
 * hangs on the way keeps him out.
 */
export async function enterApp() {
  read(HomeBloc); // asks for its first products
  scheduleRatingPrompt().catch((error) => logError("scheduleRatingPrompt", error));
  await Promise.race([Promise.all([memberIsKnown(), uploadPushToken()]), delay(patience)]);
  if (accountPages().some((page) => occasionOf(page)?.endedSessionOf)) {
    const asked = signedInMember().then((member) => member ?? signedInMember());
    await Promise.race([asked, delay(longPatience)]);
  }
  leaveAccountPages();
}

const memberIsKnown = () => read(ProfileBloc).until(({ user }) => Boolean(valueIn(user)));

/** Members are asked to rate the app a month after they first signed in. */
async function scheduleRatingPrompt() {
  const [isShown, due] = await Promise.all([
    readSecureText(StorageKey.isShowRated),
    readSecureText(StorageKey.expiredRating),
  ]);
  const inAMonth = new Date(nowDateTime().getTime() + aMonth);
  if (isShown === null) await writeSecureText(StorageKey.isShowRated, "true");
  if (due === null) await writeSecureText(StorageKey.expiredRating, storedDateText(inAMonth));
}

/** Whoever has left the account pages in the meantime stays where he is. */
function leaveAccountPages() {
  const own = accountPages();
  if (!own.length) return;
  const cameFrom = readStack().findLast((entry) => !own.includes(entry));
  if (cameFrom && cameFrom.name !== "splash" && own.every(mayGoOnBeneath)) for (const entry of own) entry.close();
  else goToNamedRoute("navigation");
}

/** Where people sign in and register, as far as it is open. Sheets lie at the location of the page below them. */
export const accountPages = () => readStack().filter(({ place }) => place.location.startsWith("/auth"));
