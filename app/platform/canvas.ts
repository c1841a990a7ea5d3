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
  return toFile(canvas, `${Date.now()}.jpg`, "image/jpeg", quality / 100);
}

/** What was chosen is no picture, or one that this device can't open. */
export class UnreadablePicture extends Error {
  override name = "UnreadablePicture";
}

/**
 * The picture upright and within the limits. It is made smaller while it is opened, away from the page's own work, and
 * let go at once: a dozen photos of a good camera would else fill the memory.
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

/** Draws black and white squares, as codes are made of them, into a PNG file. */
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
 * Encodes at once, while the user waits for it: browsers put `toBlob` off until the page has nothing else to do, which on
 * a busy phone takes seconds.
 */
function toFile(canvas: HTMLCanvasElement, name: string, type: string, quality?: number): PickedFile {
  const content = canvas.toDataURL(type, quality).split(",")[1];
  // some phones keep what was drawn until there is no room for more
  canvas.width = canvas.height = 0;
  if (!content) throw new Error("The picture can't be drawn");
  const bytes = Uint8Array.from(atob(content), (letter) => letter.charCodeAt(0));
  return fileFromBlob(new Blob([bytes], { type }), name);
}

/** The size of the whole picture within the limits. A smaller one stays as it is. */
export function fitInto({ width, height }: Size, limit: Size): Size {
  const scale = Math.min(1, limit.width / width, limit.height / height);
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}
