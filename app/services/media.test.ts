import { beforeEach, expect, test, vi } from "vitest";
import { pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { UnreadablePicture } from "@/platform/canvas";
import { fileFromBlob } from "@/platform/files";
import { pickImage, pickVideo } from "@/platform/mediaPicker";
import { PermissionDenied } from "@/platform/steering";
import { CompressionError, compressVideo, videoThumbnail } from "@/platform/video";
import { cropImage } from "@/ui/cropImage";
import { showSnackBar } from "@/ui/snackBar";
import { pickCroppedImage, pickVideoUpload } from "./media";

vi.mock("@/core/log");
vi.mock("@/platform/mediaPicker");
vi.mock("@/platform/video", async (original) => ({
  ...(await original<object>()),
  compressVideo: vi.fn(),
  videoThumbnail: vi.fn(),
}));
vi.mock("@/ui/cropImage");
vi.mock("@/ui/snackBar");

const fileOf = (name: string, size = 1) => ({ ...fileFromBlob(new Blob(), name), size });
const small = fileOf("small.mp4");
const thumbnail = fileOf("thumbnail.jpg");
const cart = { name: "cart", location: "/cart", title: "Keranjang", content: () => null };
setUpNavigator({ routes: { find: () => [cart], nameAt: () => undefined }, leaveApp: () => {} });
const isCovered = () => readStack().some(({ name }) => name === "loading");
beforeEach(() => {
  vi.resetAllMocks();
  vi.mocked(compressVideo).mockResolvedValue(small);
  vi.mocked(videoThumbnail).mockResolvedValue(thumbnail);
});

const borderline = fileOf("borderline.mov", 100_000_000);
const tooLarge = fileOf("too-large.mov", 100_000_001);
test.each([
  ["stays as it is", borderline, borderline],
  ["is made smaller", tooLarge, small],
])("a video that %s has its picture taken as it will be sent", async (_, picked, video) => {
  vi.mocked(pickVideo).mockResolvedValue(picked);
  expect(await pickVideoUpload()).toEqual({ video, thumbnail });
  expect(videoThumbnail).toHaveBeenCalledWith(video);
});

test("a video that stays too large is not sent, and the screen is free again", async () => {
  vi.mocked(pickVideo).mockResolvedValue(fileOf("film.mp4", 2e9));
  vi.mocked(compressVideo).mockRejectedValue(new CompressionError());
  expect(await pickVideoUpload()).toBeNull();
  expect(showSnackBar).toHaveBeenCalledWith(expect.stringContaining("terlalu besar"), { kind: "error" });
  expect(isCovered()).toBe(false);
});

test("who has left while the phone prepares his photo gets no page for cutting it, and finds no cover", async () => {
  vi.mocked(pickImage).mockImplementation(async () => {
    expect(isCovered()).toBe(true);
    pushNamedRoute("cart"); // as a tapped message does
    return fileOf("photo.jpg");
  });
  expect(await pickCroppedImage("gallery")).toBeNull();
  expect(isCovered()).toBe(false);
  expect(cropImage).not.toHaveBeenCalled();
});

test("without a picture there is nothing to cut", async () => {
  vi.mocked(pickImage).mockResolvedValue(null);
  expect(await pickCroppedImage("gallery")).toBeNull();
  for (const [why, told] of [
    [new PermissionDenied("camera"), "Izinkan akses kamera"],
    [new UnreadablePicture(), "tidak bisa dibuka"],
  ] as const) {
    vi.mocked(pickImage).mockRejectedValue(why);
    expect(await pickCroppedImage("camera")).toBeNull();
    expect(showSnackBar).toHaveBeenLastCalledWith(expect.stringContaining(told), { kind: "error" });
  }
  expect(cropImage).not.toHaveBeenCalled();
});
