import type { ReactNode } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { TextLink } from "../buttons/TextLink";
import { CheckboxRow } from "../fields/CheckboxRow";

type TermsChapter = "akun-pengguna" | "diskusi" | "komplain" | "membership" | "penjualan" | "sanksi" | "tikung";

/** Opens the terms and conditions, at the given chapter if there is one. */
export function openTerms(chapter?: TermsChapter) {
  pushNamedRoute("web-app", { title: "Terms & Conditions", path: "terms", tag: chapter && `#${chapter}` });
}

/** A link to the terms and conditions, inside a text. */
export function TermsLink({ chapter, children }: { chapter?: TermsChapter; children: ReactNode }) {
  return (
    <span className="text-brand">
      <TextLink onPress={() => openTerms(chapter)}>{children}</TextLink>
    </span>
  );
}

interface TermsCheckboxProps {
  chapter?: TermsChapter;
  value: boolean;
  onChange: (accepts: boolean) => void;
}

/** A check box to accept the terms and conditions. */
export function TermsCheckbox({ chapter, value, onChange }: TermsCheckboxProps) {
  return (
    <CheckboxRow value={value} onChange={onChange}>
      Saya setuju bahwa saya telah membaca dan menerima <TermsLink chapter={chapter}>Syarat dan Ketentuan</TermsLink>{" "}
      Velunda
    </CheckboxRow>
  );
}
