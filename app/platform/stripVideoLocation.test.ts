/*
 * Builds small MP4 files as strings, one character per byte, and compares what stripVideoLocation
 * returns with the expected bytes. The same builder makes the input and the expected output, so a
 * box that moved or changed its length would show up as a difference. Files with nothing to
 * remove, or with a broken header, must come back as the very same object.
 */
import { expect, test } from "vitest";
import { fileFromBlob } from "./files";
import { stripVideoLocation } from "./stripVideoLocation";

/** A box of an MP4 file. Large boxes have their size after their type, and the last box may have no size. */
function box(type: string, content: string, { isLarge = false, isLast = false } = {}): string {
  // The size includes the header: the 18 characters of `place` give a box of 26 bytes, or of 34 if
  // it is large.
  const size = isLast ? 0 : content.length + (isLarge ? 16 : 8);
  return isLarge ? `${bytes(1)}${type}${bytes(0)}${bytes(size)}${content}` : bytes(size) + type + content;
}
const bytes = (value: number) => String.fromCharCode(0, 0, value >> 8, value & 255);

const place = "+06.1754+106.8272/";
function film({ isLarge, isEmptied = false }: { isLarge: boolean; isEmptied?: boolean }): string {
  const hidden = (type: string, content: string) =>
    isEmptied ? box("free", "\0".repeat(content.length), { isLarge }) : box(type, content, { isLarge });
  // The content of mdia, like that of mdat below, spells the names of telling boxes. It must
  // survive, because only real boxes inside moov and trak are searched.
  const track = box("trak", box("tkhd", "track") + hidden("meta", place) + box("mdia", "udta meta"), { isLarge });
  const moov = box("moov", box("mvhd", "head") + track + hidden("udta", box("\xa9xyz", place)), { isLarge });
  return box("ftyp", "qt  ") + hidden("meta", place) + moov + box("mdat", "meta udta", { isLast: !isLarge });
}
const fileOf = (text: string) =>
  fileFromBlob(new Blob([Uint8Array.from(text, (letter) => letter.charCodeAt(0))], { type: "video/mp4" }), "film.mp4");

test.each([false, true])("removes the place where a video was filmed (large boxes: %s)", async (isLarge) => {
  const sent = await stripVideoLocation(fileOf(film({ isLarge })));
  const text = String.fromCharCode(...new Uint8Array(await (await sent.blob()).arrayBuffer()));
  expect(text).toBe(film({ isLarge, isEmptied: true }));
  expect(sent).toMatchObject({ name: "film.mp4", mimeType: "video/mp4" });
});

// The last two give sizes of 1 and 3, less than the 8 bytes of a header, so the search stops
// instead of emptying a box.
test.each(["", "no video", box("moov", ""), box("ftyp", "").slice(0, 6), "\0\0\0\x01moov", "\0\0\0\x03udta"])(
  "returns a file with the content %j unchanged",
  async (content) => {
    const file = fileOf(content);
    expect(await stripVideoLocation(file)).toBe(file);
  },
);
