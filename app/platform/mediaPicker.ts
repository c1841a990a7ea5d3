import { App } from "@capacitor/app";
import { shrinkPicture } from "./canvas";
import { fileFromBlob, fileFromDisk, type PickedFile, releaseFile } from "./files";
import { PermissionDenied } from "./permissions";
import { isIos, isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export type ImageSource = "gallery" | "camera";

/** The largest size of a picture. The quality goes from 0 to 100. */
export interface ImageLimits {
  width: number;
  height: number;
  quality: number;
}

/** Lets the user choose or take a picture. Returns null if the user cancels. */
export async function pickImage(source: ImageSource, limits: ImageLimits): Promise<PickedFile | null> {
  const permission = source === "camera" ? "camera" : "photos";
  if (simulatedDevice.permissions[permission] === "denied") throw new PermissionDenied(permission);
  return isNative ? pickImageOnPhone(source, limits) : pickImageInBrowser(source, limits);
}

/** Lets the user choose a video. Returns null if the user cancels. */
export async function pickVideo(): Promise<PickedFile | null> {
  if (!isNative) return chooseFile({ accept: ".mp4,.mov" });
  const { FilePicker } = await import("@capawesome/capacitor-file-picker");
  // iPhones keep videos among the photos, which `pickFiles` doesn't offer there
  const picking = isIos
    ? FilePicker.pickVideos({ limit: 1 })
    : FilePicker.pickFiles({ types: ["video/mp4", "video/quicktime"], limit: 1 });
  const picked = await picking.catch((error) => {
    if (error.message === "pickFiles canceled.") return { files: [] };
    throw error;
  });
  const [file] = picked.files;
  return file?.path ? fileFromDisk(file.path, file) : null;
}

async function pickImageOnPhone(source: ImageSource, limits: ImageLimits): Promise<PickedFile | null> {
  const { Camera, CameraErrorCode } = await import("@capacitor/camera");
  const wanted = {
    targetWidth: limits.width,
    targetHeight: limits.height,
    quality: limits.quality,
    // to read the metadata of a gallery photo, Android opens the whole photo, and fails if it can't
    includeMetadata: source === "camera",
  };
  try {
    if (source === "camera" && isIos) await askForCamera();
    const picture =
      source === "camera" ? await Camera.takePhoto(wanted) : (await Camera.chooseFromGallery(wanted)).results[0];
    if (!picture?.uri) return null;
    const { size = 0, format = "jpeg" } = picture.metadata ?? {};
    const file = fileFromDisk(picture.uri, { size, mimeType: `image/${format}` });
    // Android returns a gallery photo unchanged, even if it is too large or can't be opened
    return source === "gallery" ? await shrinkPicture(file, limits) : file;
  } catch (error) {
    switch (error instanceof Error && "code" in error && error.code) {
      case CameraErrorCode.TakePhotoCancelled:
      case CameraErrorCode.ChooseMediaCancelled:
        return null;
      case CameraErrorCode.CameraPermissionDenied:
        throw new PermissionDenied("camera");
      case CameraErrorCode.GalleryPermissionDenied:
        throw new PermissionDenied("photos");
      default:
        throw error;
    }
  }
}

/**
 * Asks for the camera before it is opened. While iOS asks, the privacy screen may cover the app, and iOS can't open the
 * camera above it.
 */
async function askForCamera() {
  const { Camera } = await import("@capacitor/camera");
  await Camera.requestPermissions({ permissions: ["camera"] });
  while (!(await App.getState()).isActive) await new Promise((done) => setTimeout(done, 100));
}

async function pickImageInBrowser(source: ImageSource, limits: ImageLimits): Promise<PickedFile | null> {
  const file = await chooseFile({ accept: "image/*", ...(source === "camera" && { capture: "environment" }) });
  return file && shrinkPicture(file, limits).finally(() => releaseFile(file));
}

function chooseFile(settings: { accept: string; capture?: string }): Promise<PickedFile | null> {
  const input = Object.assign(document.createElement("input"), { type: "file", ...settings });
  return new Promise((done) => {
    input.addEventListener("change", () => {
      const file = input.files?.[0];
      done(file ? fileFromBlob(file, file.name) : null);
    });
    input.addEventListener("cancel", () => done(null));
    input.click();
  });
}
