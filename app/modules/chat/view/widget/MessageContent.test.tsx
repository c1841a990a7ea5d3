/*
 * Renders a read message of each kind, once as itself and once as a quote, and checks that only
 * the former says so.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { chatMessage } from "../../chatMessage";
import { MessageContent } from "./MessageContent";

test.each(["text", "image", "video"] as const)(
  "shows that a message of the type %s was read, but not in a quote",
  (kind) => {
    const message = chatMessage({ kind, text: "Halo", isOwn: true, isRead: true });
    // The order of the flags matters: false gives the message itself and true gives the quote,
    // matching the two names on the left.
    const [said, quoted] = [false, true].map((isQuoted) =>
      renderToStaticMarkup(<MessageContent message={message} isQuoted={isQuoted} withDay="never" />),
    );
    expect(said).toContain("Read");
    expect(quoted).not.toContain("Read");
  },
);
