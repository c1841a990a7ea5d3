import { encode } from "uqr";
import { drawSquares } from "@/platform/canvas";
import type { PickedFile } from "@/platform/files";

/** A text as a QR code. */
export function QrCode({ text, label }: { text: string; label: string }) {
  const { size, data } = encode(text, { border: 0 });
  const squares = data.flatMap((row, y) => row.flatMap((isBlack, x) => (isBlack ? `M${x} ${y}h1v1h-1z` : [])));
  return (
    <svg viewBox={`0 0 ${size} ${size}`} shapeRendering="crispEdges" className="size-full">
      <title>{label}</title>
      <path d={squares.join("")} />
    </svg>
  );
}

/** Returns the QR code as a picture file, with the white border that scanners need. */
export const qrCodePicture = (text: string, name: string): Promise<PickedFile> =>
  drawSquares(encode(text, { border: 4 }).data, name);
