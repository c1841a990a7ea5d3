import { fileFromBlob, type PickedFile } from "./files";

interface Size {
  width: number;
  height: number;
}

/** Draws a picture, or the current frame of a video, at the given size into a JPEG file. */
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
    // JPEG has no transparency: without a white background, transparent places would turn black.
    drawing.fillStyle = "white";
    drawing.fillRect(0, 0, width, height);
    drawing.drawImage(source, 0, 0, width, height);
  }
  return toFile(canvas, `${Date.now()}.jpg`, "image/jpeg", quality / 100);
}

/** The chosen file is not a picture, or this device can't open it. */
export class UnreadablePicture extends Error {
  override name = "UnreadablePicture";
}

/**
 * Returns the picture upright and within the limits. The browser scales it while decoding, outside the page's thread,
 * and its memory is freed at once: otherwise, a dozen photos from a good camera would fill the memory.
 */
export async function shrinkPicture(file: PickedFile, limit: Size & { quality: number }): Promise<PickedFile> {
  try {
    const size = fitInto(await sizeOf(file), limit);
    const picture = await createImageBitmap(await file.blob(), {
      resizeWidth: size.width,
      resizeHeight: size.height,
      resizeQuality: "medium",
    });
    return await drawJpeg(picture, size, limit.quality).finally(() => picture.close());
  } catch (cause) {
    throw new UnreadablePicture("The picture can't be opened", { cause });
  }
}

function sizeOf({ url }: PickedFile): Promise<Size> {
  const image = new Image();
  return new Promise((done, fail) => {
    image.onload = () => done({ width: image.naturalWidth, height: image.naturalHeight });
    image.onerror = fail;
    image.src = url;
  });
}

/** Draws black and white squares, such as those of a QR code, into a PNG file. */
export async function drawSquares(rows: readonly (readonly boolean[])[], name: string): Promise<PickedFile> {
  const side = Math.ceil(1000 / rows.length);
  const canvas = document.createElement("canvas");
  canvas.width = canvas.height = side * rows.length;
  const drawing = canvas.getContext("2d");
  rows.forEach((row, y) => {
    row.forEach((isBlack, x) => {
      if (drawing) drawing.fillStyle = isBlack ? "black" : "white";
      drawing?.fillRect(x * side, y * side, side, side);
    });
  });
  return toFile(canvas, name, "image/png");
}

/**
 * Encodes the canvas at once, because the user is waiting. Some browsers delay `toBlob` until the page is idle, which
 * can take seconds on a busy phone.
 */
function toFile(canvas: HTMLCanvasElement, name: string, type: string, quality?: number): PickedFile {
  const content = canvas.toDataURL(type, quality).split(",")[1];
  // frees the canvas's memory: otherwise, some phones keep it until they run out of memory
  canvas.width = canvas.height = 0;
  if (!content) throw new Error("The picture can't be drawn");
  const bytes = Uint8Array.from(atob(content), (letter) => letter.charCodeAt(0));
  return fileFromBlob(new Blob([bytes], { type }), name);
}

/** Returns the size of the whole picture when scaled to fit into the limits. A smaller picture keeps its size. */
export function fitInto({ width, height }: Size, limit: Size): Size {
  const scale = Math.min(1, limit.width / width, limit.height / height);
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}
