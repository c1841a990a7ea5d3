import { fileFromBlob, type PickedFile } from "./files";

/**
 * Returns the video without the place where it was filmed, which phones write into the file. Metadata that may contain
 * the place is replaced by empty space of the same size, so that the video's other parts keep their positions.
 */
export async function stripVideoLocation(video: PickedFile): Promise<PickedFile> {
  const content = await video.blob();
  const boxes = await tellingBoxes(content, 0, content.size);
  if (!boxes.length) return video;
  const pieces: BlobPart[] = [];
  let copied = 0;
  for (const { type, inside, end } of boxes) {
    pieces.push(content.slice(copied, type), "free", content.slice(type + 4, inside), new Uint8Array(end - inside));
    copied = end;
  }
  return fileFromBlob(new Blob([...pieces, content.slice(copied)], { type: video.mimeType }), video.name);
}

/**
 * A box of an MP4 file. It consists of its size, its type in four letters and its content, which may be further boxes.
 */
interface Box {
  /** The positions where the type begins, where the content begins, and where the box ends. */
  readonly type: number;
  readonly inside: number;
  readonly end: number;
}
const telling = ["udta", "meta"];
const holders = ["moov", "trak"];

async function tellingBoxes(content: Blob, start: number, end: number): Promise<Box[]> {
  const found: Box[] = [];
  for (let place = start; place < end; ) {
    const head = new DataView(await content.slice(place, place + 16).arrayBuffer());
    if (head.byteLength < 8) break;
    const name = String.fromCharCode(...new Uint8Array(head.buffer, 4, 4));
    // a size of 1 means that the real size follows the type; a size of 0 means that the box is the last one
    const isLarge = head.getUint32(0) === 1 && head.byteLength === 16;
    const size = isLarge ? Number(head.getBigUint64(8)) : head.getUint32(0) || end - place;
    const box = { type: place + 4, inside: place + (isLarge ? 16 : 8), end: Math.min(place + size, end) };
    if (box.end < box.inside) break;
    if (telling.includes(name)) found.push(box);
    if (holders.includes(name)) found.push(...(await tellingBoxes(content, box.inside, box.end)));
    place = box.end;
  }
  return found;
}
