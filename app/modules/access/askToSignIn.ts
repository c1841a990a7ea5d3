import { discardBlocs, read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute, readStack, topPage } from "@/core/navigator";
import { handedOver, type Page } from "@/core/page";
import { ProfileBloc } from "@/modules/profile/profile.bloc";

/** Why somebody is asked to sign in. */
interface Occasion {
  /** Stands on the sign-in page. */
  readonly reason: string;
  /**
   * Whose session has ended; null when nobody knows. His pages wait beneath with all that he has typed, and nobody else
   * gets to see them.
   */
  readonly endedSessionOf?: number | null;
}

const occasions = handedOver<Occasion>();

/** Opens the sign-in page above what the user does. */
export function askToSignIn(occasion: Occasion) {
  const isGuest = occasion.endedSessionOf === undefined;
  // one is enough, unless a tapped message has led away from it
  if (isGuest && topPage()?.place.location.startsWith("/auth")) return;
  // a session that ends beneath an open one leaves as much behind as any other
  const open = isGuest ? undefined : readStack().find(({ name }) => name === "auth");
  if (open && occasionOf(open)) return;
  const entry = open ?? pushNamedRoute("auth").entry;
  occasions.to(entry, occasion);
  entry.hidesBeneath = !isGuest;
  // a guest, or somebody whom nobody knows yet: what waits in memory is not for him, what is stored still finds its owner
  entry.result.then(() => mayGoOnBeneath(entry) || discardBlocs("member-gone"));
}

/** What a sign-in page was opened for; nothing when the user came by himself. */
export const occasionOf = (page: Pick<Page, "id">) => occasions.at(page);

/** What was open when a session ended is for its own member alone. */
export function mayGoOnBeneath(page: Pick<Page, "id">): boolean {
  const endedSessionOf = occasionOf(page)?.endedSessionOf;
  if (endedSessionOf === undefined) return true;
  return endedSessionOf !== null && endedSessionOf === valueIn(read(ProfileBloc).state.user)?.id;
}
