/*
 * Checks the words and buttons under a message that failed to send, by rendering UnsentNote to a
 * static HTML string. The first table varies canWrite and mayBeThere for an unknown outcome, while
 * the second keeps both true and varies the reason.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { ApiError, ApiResponse, UnknownOutcomeError, UserFacingError } from "@/core/api";
import { failed } from "@/core/loaded";
import { unsentMessage } from "../../chatMessage";
import { UnsentNote } from "./UnsentNote";

test.each([
  ["it may have arrived", true, true, "Mungkin sudah terkirim."],
  ["there is no sign of it", true, false, "Pesan belum terkirim."],
  ["the chat has ended", false, false, "Pesan belum terkirim."],
])(
  "under a message without a response, offers to send it again only while the chat is open: %s",
  (_, canWrite, mayBeThere, words) => {
    const unsent = unsentMessage({ text: "Halo?" }, { state: failed(new UnknownOutcomeError()) });
    const note = renderToStaticMarkup(
      <UnsentNote unsent={unsent} room={{ add: async () => {} }} canWrite={canWrite} mayBeThere={mayBeThere} />,
    );
    for (const part of [words, "Hapus"]) expect(note).toContain(part);
    // Comparing with canWrite tests both directions: the button has to be there in an open chat
    // and absent in an ended one.
    expect(note.includes("Kirim Lagi")).toBe(canWrite);
  },
);

// A refusal keeps the server's own words even though mayBeThere is true. The other reason is no
// refusal, so the warning replaces its text.
test.each([
  ["a refused video", new ApiError(new ApiResponse(422, '{"message":"Terlalu besar."}')), "Terlalu besar."],
  ["a video from before a restart", new UserFacingError("Videomu belum terkirim."), "Mungkin sudah terkirim."],
])("shows the reason or a warning under %s if an earlier attempt may have arrived", (_, reason, words) => {
  const unsent = unsentMessage({ kind: "video" }, { state: failed(reason) });
  const note = renderToStaticMarkup(<UnsentNote unsent={unsent} room={{ add: async () => {} }} canWrite mayBeThere />);
  expect(note).toContain(words);
});
