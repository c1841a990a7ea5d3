/*
 * Shows the camera's picture with buttons for going back, the shutter and the torch. `useCamera`
 * opens the device and gives null while there is none, so the preview, the torch and the shutter
 * each allow for that. A photo closes the page with the file as its result, while the back button
 * leaves without one.
 */
import BackIcon from "icon:arrow-left";
import ShutterIcon from "icon:camera-fill";
import TorchOffIcon from "icon:flashlight";
import TorchOnIcon from "icon:flashlight-fill";
import { useEffect, useState } from "react";
import { logError } from "@/core/log";
import { usePage } from "@/core/page";
import { openCamera } from "@/platform/camera";
import { showLoadingOverlay } from "@/ui/popups/LoadingOverlay";
import { CameraPreview } from "../CameraPreview";
import { useCamera } from "../useCamera";

/** Takes a photo, and closes with the file. */
export default function CameraPage() {
  const page = usePage();
  // Becomes null when the page is covered or the app goes to the background, and a newly opened
  // device afterwards.
  const camera = useCamera(openCamera);
  const [isTorchOn, setTorchOn] = useState(false);
  // `camera` is a dependency so that a reopened camera gets the torch setting that the button
  // still shows. `void` keeps the effect from returning a promise, which React would take for a
  // cleanup function.
  useEffect(() => void camera?.setTorch(isTorchOn), [camera, isTorchOn]);

  const capture = async () => {
    // The shutter button is on the screen even before the camera is open, and a tap then does
    // nothing.
    if (!camera) return;
    const hideOverlay = showLoadingOverlay("Loading");
    try {
      // Closes only once the picture exists. If taking it fails, the error is logged and the page
      // stays open for another try.
      page.close(await camera.takePicture());
    } catch (error) {
      logError("takePicture", error);
    } finally {
      // Runs after success and failure alike, or the overlay would go on covering the page.
      hideOverlay();
    }
  };

  // The icon shows the torch's present state, not what a tap will do.
  const TorchIcon = isTorchOn ? TorchOnIcon : TorchOffIcon;
  return (
    <div className="relative size-full bg-ink">
      <h1 className="sr-only">Kamera</h1>
      {camera && <CameraPreview stream={camera.preview} />}
      <div className="absolute inset-0 bg-[#e5e5e5]/40" />
      <button type="button" aria-label="Kembali" onClick={() => page.back()} className="absolute top-84 left-20">
        <BackIcon className="size-24 text-ink" />
      </button>
      <div className="absolute inset-x-0 bottom-[calc(16px+var(--safe-bottom))] flex justify-center text-white">
        <button type="button" aria-label="Ambil foto" onClick={capture} className="rounded-full bg-[#595959]">
          <ShutterIcon className="size-[80px] p-[16px]" />
        </button>
        <button
          type="button"
          aria-label="Senter"
          aria-pressed={isTorchOn}
          onClick={() => setTorchOn(!isTorchOn)}
          className="absolute right-30 bottom-[calc(32*var(--u)-16px)] rounded-full bg-[#595959] p-8"
        >
          <TorchIcon className="size-48" />
        </button>
      </div>
    </div>
  );
}
