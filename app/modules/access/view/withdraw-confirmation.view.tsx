import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { PinQuestion, requests } from "../askForPin";

/** The page of `askForPin`. A reloaded one has lost what it was for: that begins again. */
export default function PinVerificationScreen({ used_for }: { used_for: string | null }) {
  const request = requests.at(usePage());
  useEffect(() => {
    if (!request) goToNamedRoute(used_for === "profile" ? "close-account" : "withdraw");
  }, [request, used_for]);
  return request && <PinQuestion {...request} />;
}
