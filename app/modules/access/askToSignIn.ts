import { discardBlocs, read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute, readStack, topPage } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import { ProfileBloc } from "@/modules/profile/profile.bloc";

/** Why the user is asked to sign in. */
interface Occasion {
  /** Shown on the sign-in page. */
  readonly reason: string;
  /**
   * The id of the member whose session has expired; null if it is unknown. The member's pages stay open below the
   * sign-in page, with everything that was typed, and no other user gets to see them.
   */
  readonly endedSessionOf?: number | null;
}

const occasions = pageData<Occasion>();

/** Opens the sign-in page above the current page. */
export function askToSignIn(occasion: Occasion) {
  const isGuest = occasion.endedSessionOf === undefined;
  // one sign-in page is enough, unless a tapped push message has opened another page above it
  if (isGuest && topPage()?.place.location.startsWith("/auth")) return;
  // if the session expires below an open sign-in page, that page now hides the member's pages
  const open = isGuest ? undefined : readStack().find(({ name }) => name === "auth");
  if (open && occasionOf(open)) return;
  const entry = open ?? pushNamedRoute("auth").entry;
  occasions.to(entry, occasion);
  entry.hidesBeneath = !isGuest;
  // for a guest or another member, discards what is kept in memory; stored data still waits for its owner
  entry.result.then(() => mayGoOnBeneath(entry) || discardBlocs("member-gone"));
}

/** Returns why a sign-in page was opened; undefined if the user opened it. */
export const occasionOf = (page: Pick<Page, "id">) => occasions.at(page);

/** Only the member whose session has expired may see the pages that were open then. */
export function mayGoOnBeneath(page: Pick<Page, "id">): boolean {
  const endedSessionOf = occasionOf(page)?.endedSessionOf;
  if (endedSessionOf === undefined) return true;
  return endedSessionOf !== null && endedSessionOf === valueIn(read(ProfileBloc).state.user)?.id;
}
