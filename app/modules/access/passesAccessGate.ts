import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { withCompleteProfile } from "./needsCompleteProfile";

/**
 * Calls `goOn` for members with a complete profile: only they may buy, bid or sell. Leads all others to sign in, or to
 * complete the profile.
 */
export function passesAccessGate(goOn: () => void) {
  if (session.isLoggedIn) withCompleteProfile(goOn);
  else pushNamedRoute("auth");
}
