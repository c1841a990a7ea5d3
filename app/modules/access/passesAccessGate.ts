import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { withCompleteProfile } from "./needsCompleteProfile";

/**
 * For actions that need an account, such as buying or bidding. Leads a guest to the sign-in page, and does for members
 * what `withCompleteProfile` does.
 */
export function passesAccessGate(goOn: () => void) {
  if (session.isLoggedIn) withCompleteProfile(goOn);
  else pushNamedRoute("auth");
}
