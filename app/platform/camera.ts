import { drawJpeg } from "./canvas";
import type { PickedFile } from "./files";
import { PermissionDenied } from "./permissions";
import { isSandbox } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

/** A camera that stays on until `release` is called. */
interface OpenCamera {
  /** The picture for a `video` element. */
  preview: MediaStream;
  /** Whether the camera has a light. Without a light, `setTorch` does nothing. */
  hasTorch: boolean;
  setTorch(isOn: boolean): Promise<void>;
  takePicture(): Promise<PickedFile>;
  release(): void;
}

/** Turns on the rear camera or, if there is none, another camera. Returns null on a device without cameras. */
export async function openCamera(): Promise<OpenCamera | null> {
  const preview = await startPreview();
  if (!preview) return null;
  const [track] = preview.getVideoTracks();
  return {
    preview,
    hasTorch: "torch" in (track?.getCapabilities?.() ?? {}),
    setTorch: async (isOn) => {
      const light: MediaTrackConstraintSet & { torch: boolean } = { torch: isOn };
      await track?.applyConstraints({ advanced: [light] }).catch(() => {});
    },
    takePicture: () => takePicture(preview),
    release: () => {
      for (const running of preview.getTracks()) running.stop();
    },
  };
}

async function startPreview(): Promise<MediaStream | null> {
  if (simulatedDevice.permissions.camera === "denied") throw new PermissionDenied("camera");
  try {
    return await navigator.mediaDevices.getUserMedia({
      video: { facingMode: "environment", width: { ideal: 1920 }, height: { ideal: 1080 } },
    });
  } catch (error) {
    if (isSandbox) return drawnPreview();
    if (error instanceof DOMException && error.name === "NotAllowedError") throw new PermissionDenied("camera");
    if (error instanceof DOMException && error.name === "NotFoundError") return null;
    throw error;
  }
}

async function takePicture(preview: MediaStream): Promise<PickedFile> {
  const video = document.createElement("video");
  video.muted = true;
  video.playsInline = true;
  video.srcObject = preview;
  await video.play();
  const picture = await drawJpeg(video, { width: video.videoWidth, height: video.videoHeight }, 95);
  video.srcObject = null;
  return picture;
}

/** Draws a picture for testers without a camera: the barcode that they have set, or an identity card. */
function drawnPreview(): MediaStream {
  const canvas = document.createElement("canvas");
  canvas.width = 1080;
  canvas.height = 1920;
  const drawing = canvas.getContext("2d");
  const draw = () => {
    if (!drawing) return;
    drawing.fillStyle = "#8d7b68";
    drawing.fillRect(0, 0, 1080, 1920);
    if (simulatedDevice.barcode) drawLabel(drawing, simulatedDevice.barcode);
    else drawCard(drawing);
  };
  draw();
  const preview = canvas.captureStream();
  // The stream gets a new frame only when the canvas is drawn.
  const timer = setInterval(() => (preview.active ? draw() : clearInterval(timer)), 100);
  return preview;
}

function drawCard(drawing: CanvasRenderingContext2D) {
  drawing.fillStyle = "#a9d3e8";
  drawing.fillRect(112, 690, 856, 540);
  drawing.fillStyle = "#1f3b4d";
  drawing.font = "bold 52px sans-serif";
  drawing.fillText("KARTU CONTOH", 160, 780);
  drawing.fillRect(700, 850, 210, 270);
  for (const line of [860, 930, 1000, 1070]) drawing.fillRect(160, line, 420, 24);
}

function drawLabel(drawing: CanvasRenderingContext2D, barcode: string) {
  drawing.fillStyle = "white";
  drawing.fillRect(60, 690, 960, 540);
  drawing.fillStyle = "black";
  const stripe = Math.floor(800 / barcode.length);
  const left = (1080 - stripe * barcode.length) / 2;
  for (const [index, bar] of [...barcode].entries()) {
    if (bar === "1") drawing.fillRect(left + index * stripe, 780, stripe, 360);
  }
}
