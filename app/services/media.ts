import { UserFacingError } from "@/core/api";
import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { adviceOnDenied } from "@/core/permissions";
import { type PickedFile, releaseFile } from "@/platform/files";
import { type ImageLimits, type ImageSource, pickImage, pickVideo } from "@/platform/mediaPicker";
import { stripVideoLocation } from "@/platform/stripVideoLocation";
import { CompressionError, compressVideo, UnreadableVideo, type VideoWork, videoThumbnail } from "@/platform/video";
import { cropImage } from "@/ui/pictures/cropImage";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showMediaPickerSheet } from "@/ui/popups/showMediaPickerSheet";
import { showSnackBar } from "@/ui/popups/snackBar";

const preparing = "Mohon Tunggu ...";
const imageLimits: ImageLimits = { width: 1920, height: 1080, quality: 75 };

/** Lets the user take or choose a picture and crop it. Returns null if there is no usable picture. */
export async function pickCroppedImage(source: ImageSource, limits?: Partial<ImageLimits>): Promise<PickedFile | null> {
  const picture = await pickReadyImage(source, { ...imageLimits, ...limits });
  return picture && cropImage(picture).finally(() => releaseFile(picture));
}

/** Asks whether to take or to choose a photo, and passes the cropped photo to `onPicked`. */
export function openMediaPickerSheet(onPicked: (photo: PickedFile) => void, limits?: Partial<ImageLimits>) {
  const pick = async (source: ImageSource) => {
    const photo = await pickCroppedImage(source, limits);
    if (photo) onPicked(photo);
  };
  return showMediaPickerSheet({ onCamera: () => pick("camera"), onGallery: () => pick("gallery") });
}

/** The width of an identity card divided by its height. */
export const identityCardRatio = 8.56 / 5.398;

/** Like `pickCroppedImage`, for an identity card: with the app's own camera page, and with less compression. */
export async function pickIdentityCardPhoto(source: ImageSource, lockedRatio?: number): Promise<PickedFile | null> {
  const photo =
    source === "camera"
      ? await pushNamedRoute<PickedFile>("camera-view")
      : await pickReadyImage("gallery", { ...imageLimits, quality: 100 });
  return photo ? cropImage(photo, lockedRatio) : null;
}

/**
 * Covers the screen until the picture is ready. The phone needs a moment to prepare a large picture, even after its
 * picker has closed.
 */
const pickReadyImage = (source: ImageSource, limits: ImageLimits) =>
  whileWaiting(() => pickImage(source, limits), preparing).catch(tellWhyNot);

interface VideoUpload {
  readonly video: PickedFile;
  readonly thumbnail: PickedFile;
}

/**
 * Lets the user choose a video, without preparing it: a chat first shows the video. Covers the app until the video is
 * there, because an iPhone may have to load it from iCloud.
 */
export const pickChatVideo = () =>
  whileWaiting(pickVideo, preparing).catch((error) => {
    logError("pickChatVideo", error);
    showSnackBar(unreadableVideo, { kind: "error" });
    return null;
  });

/** Makes a video small enough to send, if necessary, and creates its thumbnail. */
export async function prepareVideo(picked: PickedFile, work: VideoWork = {}): Promise<VideoUpload> {
  try {
    // compressing a video also removes the place where it was filmed
    const isTooLarge = picked.size > largestVideo;
    const video = await (isTooLarge ? compressVideo(picked, largestVideo, work) : stripVideoLocation(picked));
    return { video, thumbnail: await videoThumbnail(video) };
  } catch (error) {
    if (work.signal?.aborted) throw error;
    logError("prepareVideo", error);
    if (error instanceof CompressionError) {
      throw new UserFacingError("Videonya terlalu besar. Pilih yang lebih pendek ya.");
    }
    throw error instanceof UnreadableVideo ? new UserFacingError(unreadableVideo) : error;
  }
}

const largestVideo = 100_000_000;
const unreadableVideo = "Video ini tidak bisa dibuka. Pilih video lain ya.";

/** Phones have many errors for a photo that can't be taken or opened, for example if it is only in the cloud. */
function tellWhyNot(error: unknown): null {
  logError("pickReadyImage", error);
  showSnackBar(adviceOnDenied(error) ?? "Fotonya gagal diambil. Coba lagi atau pilih foto lain ya.", { kind: "error" });
  return null;
}

/** Tells the user which permission is missing. Any other error is thrown again. */
export function tellDenied(error: unknown): null {
  const advice = adviceOnDenied(error);
  if (!advice) throw error;
  showSnackBar(advice, { kind: "error" });
  return null;
}
