/*
 * Checks how pictures and videos are picked and prepared, with the pickers, the video tools and
 * the cropping page mocked. The navigator and the waiting overlay are real, so a test can look in
 * the stack to see whether the screen is still covered. Each test sets how the picker or the
 * compression ends, then checks the result, the message and whether cropping was reached.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { UnreadablePicture } from "@/platform/canvas";
import { fileFromBlob } from "@/platform/files";
import { pickImage, pickVideo } from "@/platform/mediaPicker";
import { PermissionDenied } from "@/platform/permissions";
import { CompressionError, compressVideo, videoThumbnail } from "@/platform/video";
import { cropImage } from "@/ui/pictures/cropImage";
import { showSnackBar } from "@/ui/popups/snackBar";
import { pickChatVideo, pickCroppedImage, prepareVideo } from "./media";

vi.mock("@/platform/mediaPicker");
// The error classes stay the original ones, because `prepareVideo` tells failures apart with
// `instanceof`.
vi.mock("@/platform/video", async (original) => ({
  ...(await original<object>()),
  compressVideo: vi.fn(),
  videoThumbnail: vi.fn(),
}));
vi.mock("@/ui/pictures/cropImage");
vi.mock("@/ui/popups/snackBar");

/**
 * The blob is empty and the size is merely claimed, so a test can have a video of 2 GB without the
 * memory for it.
 */
const fileOf = (name: string, size = 1) => ({ ...fileFromBlob(new Blob(), name), size });
const small = fileOf("small.mp4");
const thumbnail = fileOf("thumbnail.jpg");
const cart = { name: "cart", location: "/cart", title: "Keranjang", content: () => null };
// Every location finds the cart, which is enough for the overlay to have a page to lie on.
setUpNavigator({ routes: { find: () => [cart], nameAt: () => undefined }, leaveApp: () => {} });
const isCovered = () => readStack().some(({ name }) => name === "loading");
beforeEach(() => {
  vi.resetAllMocks();
  vi.mocked(compressVideo).mockResolvedValue(small);
  vi.mocked(videoThumbnail).mockResolvedValue(thumbnail);
});

/**
 * The limit itself is still allowed: 100,000,000 bytes are not more than `largestVideo`, while one
 * byte more leads to `compressVideo`.
 */
const borderline = fileOf("borderline.mov", 100_000_000);
const tooLarge = fileOf("too-large.mov", 100_000_001);
test.each([
  ["stays as it is", borderline, borderline],
  ["is made smaller", tooLarge, small],
])("takes the thumbnail from the video that is sent, when the video %s", async (_, picked, video) => {
  expect(await prepareVideo(picked)).toEqual({ video, thumbnail });
  expect(videoThumbnail).toHaveBeenCalledWith(video);
});

test("says that a video is too large if it can't be made small enough", async () => {
  // `prepareVideo` turns this error into one with a text for the user, which the next line looks
  // for.
  vi.mocked(compressVideo).mockRejectedValue(new CompressionError());
  await expect(prepareVideo(fileOf("film.mp4", 2e9))).rejects.toThrow("terlalu besar");
});

test("says that a video can't be opened, and uncovers the screen", async () => {
  vi.mocked(pickVideo).mockRejectedValue(new Error("not in iCloud any more"));
  expect(await pickChatVideo()).toBeNull();
  expect(showSnackBar).toHaveBeenCalledWith(expect.stringContaining("tidak bisa dibuka"), { kind: "error" });
  expect(isCovered()).toBe(false);
});

test("uncovers the screen, but opens no page for cropping, if the user leaves while a photo is prepared", async () => {
  // The check and the push happen inside the picker, since the overlay is there just while it
  // works. The picker still delivers a photo, but the user is on another page by then, so the
  // result is null.
  vi.mocked(pickImage).mockImplementation(async () => {
    expect(isCovered()).toBe(true);
    pushNamedRoute("cart"); // for example, the user has tapped a notification
    return fileOf("photo.jpg");
  });
  expect(await pickCroppedImage("gallery")).toBeNull();
  expect(isCovered()).toBe(false);
  expect(cropImage).not.toHaveBeenCalled();
});

test("opens no page for cropping if there is no picture, and tells the user why a picture can't be used", async () => {
  vi.mocked(pickImage).mockResolvedValue(null);
  expect(await pickCroppedImage("gallery")).toBeNull();
  for (const [why, told] of [
    [new PermissionDenied("camera"), "Izinkan akses kamera"],
    [new UnreadablePicture(), "gagal diambil"],
    [new Error("not in iCloud any more"), "gagal diambil"],
  ] as const) {
    vi.mocked(pickImage).mockRejectedValue(why);
    expect(await pickCroppedImage("camera")).toBeNull();
    // The calls add up over the rounds of the loop, so the last one is the one that belongs to
    // this error.
    expect(showSnackBar).toHaveBeenLastCalledWith(expect.stringContaining(told), { kind: "error" });
  }
  expect(cropImage).not.toHaveBeenCalled();
});
