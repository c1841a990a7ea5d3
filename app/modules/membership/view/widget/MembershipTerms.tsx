/*
 * Centred line of small print that links to the membership chapter of the terms.
 */
import { TermsLink } from "@/ui/forms/terms";

export const MembershipTerms = () => (
  <p className="text-center text-12 leading-135">
    Benefit dan perolehan poin yang diterima sesuai dengan{" "}
    <TermsLink chapter="membership">Syarat dan Ketentuan Membership.</TermsLink>
  </p>
);
