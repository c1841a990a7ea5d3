/*
 * Shows the server's message about a refused text, and adds a link if the error code has an entry
 * in a small table.
 */
import type { ApiError } from "@/core/api";
import { lookUp } from "@/core/record";
import { openIdentityVerification } from "@/modules/profile/verificationPrompts";
import { TextLink } from "@/ui/buttons/TextLink";
import { showDiscussionRules } from "./DiscussionRulesSheet";

/**
 * Keyed by the server's error code. The `undefined` in the type makes callers handle codes without
 * an entry.
 */
const waysOn: Readonly<Record<string, { label: string; open: () => void } | undefined>> = {
  "EDP-001": { label: "Lihat disini.", open: showDiscussionRules },
  "EDP-002": { label: "Verifikasi Identitas.", open: openIdentityVerification },
};

/** Why a message was not published. Some reasons have a link, for example to the rules. */
export function Refusal({ refusal: { message, errorCode } }: { refusal: ApiError }) {
  // Without an entry, the message stands alone, with no link.
  const wayOn = lookUp(waysOn, errorCode);
  return (
    <p role="alert" className="line-clamp-2 pt-8 text-10 text-danger leading-135">
      {message}{" "}
      {wayOn && (
        <span className="text-brand">
          <TextLink onPress={wayOn.open}>{wayOn.label}</TextLink>
        </span>
      )}
    </p>
  );
}
