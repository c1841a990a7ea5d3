import { renderToStaticMarkup } from "react-dom/server";
import { expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { failed } from "@/core/loaded";
import { unsentMessage } from "../../chatMessage";
import { UnsentNote } from "./UnsentNote";

vi.mock("@/core/settings", () => ({ settings: {} }));

test.each([
  [true, "Mungkin sudah terkirim."],
  [false, "Pesan belum terkirim."],
])(
  "says whether a message without a response may have arrived (%s), and lets the member decide",
  (mayBeThere, words) => {
    const unsent = unsentMessage({ text: "Halo?" }, { state: failed(new UnknownOutcomeError()) });
    const note = renderToStaticMarkup(
      <UnsentNote unsent={unsent} room={{ add: async () => {} }} canWrite mayBeThere={mayBeThere} />,
    );
    for (const part of [words, "Kirim Lagi", "Hapus"]) expect(note).toContain(part);
  },
);
