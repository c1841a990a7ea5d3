import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { withCompleteProfile } from "./needsCompleteProfile";

/** Whoever buys, bids or sells is a member with a complete profile. Anybody else is led there in place of going on. */
export function passesAccessGate(goOn: () => void) {
  if (session.isLoggedIn) withCompleteProfile(goOn);
  else pushNamedRoute("auth");
}
