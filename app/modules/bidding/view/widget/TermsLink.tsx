/*
 * Wraps its children in a brand-coloured link that opens the terms in the `web-app` route, with
 * `#tikung` as the tag.
 */
import type { ReactNode } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { TextLink } from "@/ui/TextLink";

/** Leads to the rules of the bidding. */
export function TermsLink({ children }: { children: ReactNode }) {
  const open = () => void pushNamedRoute("web-app", { title: "Terms & Conditions", path: "terms", tag: "#tikung" });
  return (
    <span className="text-brand">
      <TextLink onPress={open}>{children}</TextLink>
    </span>
  );
}
