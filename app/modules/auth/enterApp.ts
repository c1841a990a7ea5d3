import { read } from "@/core/blocs";
import { delay, nowDateTime } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, readStack } from "@/core/navigator";
import { readSecureText, StorageKey, storedDateText, writeSecureText } from "@/core/storage";
import { mayGoOnBeneath, occasionOf } from "@/modules/access/askToSignIn";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { signedInMember } from "@/modules/profile/signedInMember";
import { uploadPushToken } from "@/services/accounts.service";
import { HomeBloc } from "./home.bloc";

const maxWait = 1000;
/**
 * The longest further wait after an expired session. The member gets the open pages back only once the profile is
 * known, so a failed request for the profile is repeated.
 */
const longMaxWait = 8000;
const aMonth = 30 * 86_400_000;

/**
 * Runs after a sign-in or registration, once the session has begun. The open pages are already loading their data
 * again. This function waits a moment for the profile and the push token, and then closes the account pages. The member
 * returns to the page below them, or gets to the main screen. A request that fails or hangs doesn't prevent this.
 */
export async function enterApp() {
  read(HomeBloc); // starts to load the first products
  scheduleRatingPrompt().catch((error) => logError("scheduleRatingPrompt", error));
  await Promise.race([Promise.all([memberIsKnown(), uploadPushToken()]), delay(maxWait)]);
  if (accountPages().some((page) => occasionOf(page)?.endedSessionOf)) {
    const asked = signedInMember().then((member) => member ?? signedInMember());
    await Promise.race([asked, delay(longMaxWait)]);
  }
  leaveAccountPages();
}

const memberIsKnown = () => read(ProfileBloc).until(({ user }) => Boolean(valueIn(user)));

/**
 * Members are asked to rate the app a month after signing in. The end of a session deletes the stored date, and the
 * next sign-in stores a new date.
 */
async function scheduleRatingPrompt() {
  const [isShown, due] = await Promise.all([
    readSecureText(StorageKey.isShowRated),
    readSecureText(StorageKey.expiredRating),
  ]);
  const inAMonth = new Date(nowDateTime().getTime() + aMonth);
  if (isShown === null) await writeSecureText(StorageKey.isShowRated, "true");
  if (due === null) await writeSecureText(StorageKey.expiredRating, storedDateText(inAMonth));
}

/** Does nothing if the member has left the account pages in the meantime. */
function leaveAccountPages() {
  const own = accountPages();
  if (!own.length) return;
  const cameFrom = readStack().findLast((entry) => !own.includes(entry));
  if (cameFrom && cameFrom.name !== "splash" && own.every(mayGoOnBeneath)) for (const entry of own) entry.close();
  else goToNamedRoute("navigation");
}

/** The open pages whose address begins with /auth, and their sheets: a sheet has the location of the page below it. */
export const accountPages = () => readStack().filter(({ place }) => place.location.startsWith("/auth"));
