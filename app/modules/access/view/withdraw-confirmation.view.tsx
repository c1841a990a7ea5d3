import { useEffect } from "react";
import { goToNamedRoute } from "@/core/navigator";
import { usePage } from "@/core/page";
import { PinQuestion, questions } from "../askForPin";

/** Shows a question of `askForPin`. After a reload, the question is lost and the member has to start again. */
export default function PinVerificationScreen({ used_for }: { used_for: string | null }) {
  const question = questions.at(usePage());
  useEffect(() => {
    if (!question) goToNamedRoute(used_for === "profile" ? "close-account" : "withdraw");
  }, [question, used_for]);
  return question && <PinQuestion {...question} />;
}
