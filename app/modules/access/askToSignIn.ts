import { pushNamedRoute, readStack } from "@/core/navigator";
import { handedOver, type Page } from "@/core/page";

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
  if (readStack().some(({ name }) => name === "auth")) return;
  const { entry } = pushNamedRoute("auth");
  occasions.to(entry, occasion);
  entry.hidesBeneath = occasion.endedSessionOf !== undefined;
}

/** What a sign-in page was opened for; nothing when the user came by himself. */
export const occasionOf = (page: Page) => occasions.at(page);
