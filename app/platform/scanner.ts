import { openCamera } from "./camera";
import { PermissionDenied } from "./permissions";
import { isAndroid } from "./runtime";

/** A camera that looks for a barcode or QR code, and stays on until `release` is called. */
interface OpenScanner {
  /**
   * The picture for a `video` element. Null on Android, where the system draws the picture behind the transparent page.
   */
  preview: MediaStream | null;
  hasTorch: boolean;
  setTorch(isOn: boolean): Promise<void>;
  /** Resolves with the text of the first code that the camera sees. */
  code: Promise<string>;
  release(): void;
}

/** Returns null on a device without cameras. */
export const openScanner = (): Promise<OpenScanner | null> => (isAndroid ? openOnAndroid() : openInPage());

/**
 * Uses Google's scanner, which finds codes faster and in worse light. There is no version for our kind of iOS project.
 */
async function openOnAndroid(): Promise<OpenScanner | null> {
  const { BarcodeScanner } = await import("@capacitor-mlkit/barcode-scanning");
  if (!(await BarcodeScanner.isSupported()).supported) return null;
  if ((await BarcodeScanner.requestPermissions()).camera !== "granted") throw new PermissionDenied("camera");

  let tell: (text: string) => void;
  const code = new Promise<string>((done) => {
    tell = done;
  });
  const listener = await BarcodeScanner.addListener("barcodesScanned", ({ barcodes: [first] }) => {
    if (first?.rawValue) tell(first.rawValue);
  });
  const letThrough = (isOn: boolean) => document.documentElement.toggleAttribute("data-see-through", isOn);
  const release = () => {
    letThrough(false);
    void listener.remove();
    void BarcodeScanner.stopScan();
  };
  try {
    await BarcodeScanner.startScan();
    letThrough(true);
  } catch (error) {
    release();
    throw error;
  }
  return {
    preview: null,
    hasTorch: (await BarcodeScanner.isTorchAvailable()).available,
    setTorch: (isOn) => (isOn ? BarcodeScanner.enableTorch() : BarcodeScanner.disableTorch()),
    code,
    release,
  };
}

async function openInPage(): Promise<OpenScanner | null> {
  const camera = await openCamera();
  if (!camera) return null;
  const { preview, hasTorch, setTorch, release } = camera;
  return { preview, hasTorch, setTorch, code: readCode(preview), release };
}

/**
 * Looks for a code in one frame after the other. If the camera is turned off before a code is found, the promise never
 * resolves.
 */
async function readCode(preview: MediaStream): Promise<string> {
  const [{ BarcodeDetector, prepareZXingModule }, { default: reader }] = await Promise.all([
    import("barcode-detector/ponyfill"),
    import("zxing-wasm/reader/zxing_reader.wasm?url"),
  ]);
  // by default, the library would load its reader from another company's server
  prepareZXingModule({ overrides: { locateFile: () => reader } });
  const detector = new BarcodeDetector();

  const video = Object.assign(document.createElement("video"), { muted: true, playsInline: true, srcObject: preview });
  await video.play();
  while (preview.active) {
    const [first] = await detector.detect(video);
    if (first) return first.rawValue;
    await new Promise((done) => setTimeout(done, 100));
  }
  return new Promise(() => {});
}
