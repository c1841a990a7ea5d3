import { read } from "@/core/blocs";
import { delay, nowDateTime } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, readStack } from "@/core/navigator";
import { readSecureText, StorageKey, storedDateText, writeSecureText } from "@/core/storage";
import { HomeBloc } from "@/modules/explore/home.bloc";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { occasionOf } from "../access/askToSignIn";
import { uploadPushToken } from "./accounts.service";

const patience = 1000;
const aMonth = 30 * 86_400_000;

/**
 * What follows every sign-in and registration, once the session has begun. That beginning has renewed all that the app
 * shows of a user: the profile, the home page, the badges. Here the next page gets a moment to know the member, and then
 * he is led out of the account pages: to the main screen, or back to the page that sent him to sign in. Nothing that
 * fails or hangs on the way keeps him out.
 */
export async function enterApp({ returnsTo = () => false }: { returnsTo?: (route: string) => boolean } = {}) {
  scheduleRatingPrompt().catch((error) => logError("scheduleRatingPrompt", error));
  await Promise.race([Promise.all([memberIsKnown(), homeIsOnItsWay(), uploadPushToken()]), delay(patience)]);
  leaveAccountPages(returnsTo);
}

async function memberIsKnown() {
  const profile = read(ProfileBloc);
  while (!valueIn(profile.state.user)) await profile.nextState();
}

const homeIsOnItsWay = () => read(HomeBloc).nextState();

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
function leaveAccountPages(returnsTo: (route: string) => boolean) {
  const own = accountPages();
  if (!own.length) return;
  const asking = readStack().findLast((entry) => !own.includes(entry));
  const occasion = own.map(occasionOf).find((known) => known !== undefined);
  const member = valueIn(read(ProfileBloc).state.user)?.id;
  const isBack = (route: string) => {
    if (occasion?.endedSessionOf === undefined) return occasion?.isForPage || returnsTo(route);
    return Boolean(member) && occasion.endedSessionOf === member;
  };
  if (asking && asking.name !== "splash" && isBack(asking.name)) for (const entry of own) entry.close();
  else goToNamedRoute("navigation");
}

/** Where people sign in and register, as far as it is open. Sheets lie at the location of the page below them. */
export const accountPages = () => readStack().filter(({ place }) => place.location.startsWith("/auth"));
