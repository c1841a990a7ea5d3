/*
 * Renders the line to static HTML for each wording and checks that an enabled button appears only
 * once no seconds are left.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { secondsFromNow } from "../countdown";
import { ResendCodeLine } from "./ResendCodeLine";

test.each(["link", "pin", "contact"] as const)(
  "with the wording %s, offers another code after the countdown",
  (wording) => {
    // False covers both a disabled button and, for "pin" and "contact", a waiting text without a
    // button.
    const canResendIn = (seconds: number) => {
      const line = (
        <ResendCodeLine availableAt={secondsFromNow(seconds)} loading={false} onResend={() => {}} wording={wording} />
      );
      return renderToStaticMarkup(line).includes('aria-disabled="false"');
    };
    expect([60, 1, 0].map(canResendIn)).toEqual([false, false, true]);
  },
);
