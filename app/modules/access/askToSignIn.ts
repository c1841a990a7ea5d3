import { discardBlocs, read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute, topPage } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import { ProfileBloc } from "@/modules/profile/profile.bloc";

/** Why the user is asked to sign in. */
interface Occasion {
  /** Shown on the sign-in page. */
  readonly reason: string;
  /**
   * The id of the member whose session has expired; null if it is unknown. The open pages stay below the sign-in page,
   * and only this member can return to them. Any other user gets to the main screen. Missing if a guest is asked.
   */
  readonly endedSessionOf?: number | null;
}

const occasions = pageData<Occasion>();

/** Opens the sign-in page above the current page, unless an open sign-in page can be used. */
export function askToSignIn(occasion: Occasion) {
  const isGuest = occasion.endedSessionOf === undefined;
  const top = topPage();
  // one sign-in page is enough, unless another page lies above it, for example after a tap on a push message
  if (isGuest && top?.place.location.startsWith("/auth")) return;
  const open = top?.name === "auth" ? top : undefined;
  if (open && occasionOf(open)) return;
  const entry = open ?? pushNamedRoute("auth").entry;
  occasions.to(entry, occasion);
  entry.hidesBeneath = !isGuest;
  // after an expired session, discards the blocs that have waited for the member, unless the same member is back;
  // `core/member.ts` looks after the stored data
  entry.result.then(() => mayGoOnBeneath(entry) || discardBlocs("member-gone"));
}

/** Returns why `askToSignIn` has led to this sign-in page; undefined if it hasn't. */
export const occasionOf = (page: Pick<Page, "id">) => occasions.at(page);

/** Whether the user may return to the pages below. After an expired session, only the same member may. */
export function mayGoOnBeneath(page: Pick<Page, "id">): boolean {
  const endedSessionOf = occasionOf(page)?.endedSessionOf;
  if (endedSessionOf === undefined) return true;
  return endedSessionOf !== null && endedSessionOf === valueIn(read(ProfileBloc).state.user)?.id;
}
