import BackIcon from "icon:arrow-left";
import ShutterIcon from "icon:camera-fill";
import TorchOffIcon from "icon:flashlight";
import TorchOnIcon from "icon:flashlight-fill";
import { useEffect, useRef, useState } from "react";
import { logError } from "@/core/log";
import { usePage } from "@/core/page";
import { onActiveChange } from "@/platform/appState";
import { type OpenCamera, openCamera } from "@/platform/camera";
import { tellDenied } from "@/services/media";
import { showLoadingOverlay } from "@/ui/LoadingOverlay";
import { useIsCovered } from "@/ui/useIsCovered";

/** Takes one photo and closes with its file. */
export default function CameraView() {
  const page = usePage();
  const camera = useCamera();
  const [isTorchOn, setTorchOn] = useState(false);
  useEffect(() => void camera?.setTorch(isTorchOn), [camera, isTorchOn]);

  const capture = async () => {
    if (!camera) return;
    const hideOverlay = showLoadingOverlay("Loading");
    try {
      page.close(await camera.takePicture());
    } catch (error) {
      logError("takePicture", error);
    } finally {
      hideOverlay();
    }
  };

  const TorchIcon = isTorchOn ? TorchOnIcon : TorchOffIcon;
  return (
    <div className="relative size-full bg-ink">
      {camera && <Preview stream={camera.preview} />}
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
          aria-label="Lampu"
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

function Preview({ stream }: { stream: MediaStream }) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (video.current) video.current.srcObject = stream;
  }, [stream]);
  return <video ref={video} autoPlay muted playsInline className="size-full object-cover" />;
}

/** The camera is on while the user sees this page, and free for others as soon as they don't. */
function useCamera(): OpenCamera | null {
  const isCovered = useIsCovered();
  const isAppActive = useIsAppActive();
  const isNeeded = isAppActive && !isCovered;
  const [camera, setCamera] = useState<OpenCamera | null>(null);
  useEffect(() => {
    if (!isNeeded) return;
    let isOver = false;
    const opening = openCamera()
      .catch(tellDenied)
      .catch((error) => {
        logError("openCamera", error);
        return null;
      });
    void opening.then((opened) => !isOver && setCamera(opened));
    return () => {
      isOver = true;
      setCamera(null);
      void opening.then((opened) => opened?.release());
    };
  }, [isNeeded]);
  return camera;
}

function useIsAppActive(): boolean {
  const [isActive, setActive] = useState(true);
  useEffect(() => onActiveChange(setActive), []);
  return isActive;
}
