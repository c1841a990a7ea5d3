/*
 * Runs a barcode scanner on its own page and turns the code it yields into the page's result. One
 * effect waits for the scanner's code and closes the page with it; another passes the torch state
 * on. Until useCamera supplies a scanner, the frame and the hint are missing and the torch button
 * is disabled.
 */
import TorchOffIcon from "icon:flashlight";
import TorchOnIcon from "icon:flashlight-fill";
import { useEffect, useState } from "react";
import { logError } from "@/core/log";
import { usePage } from "@/core/page";
import { CameraPreview } from "@/modules/media/CameraPreview";
import { useCamera } from "@/modules/media/useCamera";
import { openScanner } from "@/platform/scanner";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { showSnackBar } from "@/ui/popups/snackBar";

/** Scans the barcode on a parcel's label, and closes with the receipt number as its result. */
export default function ReceiptScanView() {
  const page = usePage();
  const scanner = useCamera(openScanner);
  useEffect(() => {
    // The catch follows the then, so it also handles an error thrown while closing. After a
    // failure the page stays open, with a message that asks for the number to be typed.
    scanner?.code
      .then((code) => page.close(code))
      .catch((error) => {
        logError("scanReceipt", error);
        showSnackBar("Barcode tidak bisa dibaca di ponsel ini. Ketik nomor resinya ya.", { kind: "error" });
      });
  }, [scanner, page]);
  const [isTorchOn, setTorchOn] = useState(false);
  // The void matters: React would take a returned value for a cleanup function. The effect also
  // runs when the scanner arrives or changes, so a new one gets the current torch state.
  useEffect(() => void scanner?.setTorch(isTorchOn), [scanner, isTorchOn]);

  // Strictly null: without a scanner the comparison gives false and the area stays black. With a
  // null preview there is no stream to draw, and the black is dropped so that it can't cover a
  // picture behind the page.
  const isBehindPage = scanner?.preview === null;
  const TorchIcon = isTorchOn ? TorchOnIcon : TorchOffIcon;
  return (
    <>
      <AppTopBar
        title="Scan Resi"
        color="white"
        background="black"
        actions={
          <button
            type="button"
            aria-label="Senter"
            aria-pressed={isTorchOn}
            disabled={!scanner?.hasTorch}
            onClick={() => setTorchOn(!isTorchOn)}
            className="-m-10 p-10 disabled:opacity-50"
          >
            <TorchIcon className="size-24" />
          </button>
        }
      />
      <div className={`relative min-h-0 flex-1 ${isBehindPage ? "" : "bg-black"}`}>
        {scanner?.preview && <CameraPreview stream={scanner.preview} />}
        {scanner && (
          <>
            <div className="pointer-events-none absolute inset-x-32 top-1/2 h-140 -translate-y-1/2 rounded-8 border-2 border-white shadow-[0_0_0_100vh_#0006]" />
            <p className="absolute inset-x-0 bottom-[calc(32*var(--u)+var(--safe-bottom))] px-32 text-center text-12 text-white">
              Arahkan kamera ke barcode di resi.
            </p>
          </>
        )}
      </div>
    </>
  );
}
