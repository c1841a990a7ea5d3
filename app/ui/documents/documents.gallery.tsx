/*
 * Shows a sample barcode in a fixed-size box, because the drawing fills its container.
 */
import { Piece } from "../gallery/GalleryPage";
import { Barcode } from "./Barcode";

export default function Documents() {
  return (
    <Piece name="Barcode">
      <div className="h-56 w-200">
        <Barcode text="SP-7730-1182" label="SP-7730-1182" />
      </div>
    </Piece>
  );
}
