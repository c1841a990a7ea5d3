import { fileFromBlob, type PickedFile } from "./files";

type Size = { width: number; height: number };

/** Draws a picture, or the present frame of a video, at the given size into a JPEG file. */
export async function drawJpeg(
  source: CanvasImageSource,
  { width, height }: Size,
  quality: number,
): Promise<PickedFile> {
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  const drawing = canvas.getContext("2d");
  if (drawing) {
    // JPEG has no transparency: without paper, clear places would turn black.
    drawing.fillStyle = "white";
    drawing.fillRect(0, 0, width, height);
    drawing.drawImage(source, 0, 0, width, height);
  }
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, "image/jpeg", quality / 100));
  if (!blob) throw new Error("The picture can't be drawn");
  return fileFromBlob(blob, `${Date.now()}.jpg`);
}

/** The size of the whole picture within the limits. A smaller one stays as it is. */
export function fitInto({ width, height }: Size, limit: Size): Size {
  const scale = Math.min(1, limit.width / width, limit.height / height);
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}
