/*
 * Picks a gallery photo as on a phone, with the camera plugin and `shrinkPicture` replaced, and
 * checks what is passed between them.
 */
import { expect, test, vi } from "vitest";
import { shrinkPicture } from "./canvas";
import { fileFromBlob } from "./files";
import { pickImage } from "./mediaPicker";

vi.mock("./runtime", () => ({ isNative: true }));
vi.mock("./canvas");
const photo = { uri: "file:///photo.jpg" };
vi.mock("@capacitor/camera", () => ({
  Camera: {
    // Android can read the metadata of a photo only if it can open the photo
    async chooseFromGallery({ includeMetadata = false }) {
      // The error has no `code`, so `pickImage` would throw it on and the test would fail.
      if (includeMetadata) throw new Error("There was an issue processing the image.");
      return { results: [photo] };
    },
  },
  CameraErrorCode: {},
}));

const limits = { width: 1920, height: 1080, quality: 75 };

test("shrinks a photo from the phone's gallery to the limits, without asking Android for its metadata", async () => {
  const small = fileFromBlob(new Blob(["small"]), "small.jpg");
  vi.mocked(shrinkPicture).mockResolvedValue(small);
  // `toBe` compares identity: the result must be the shrunk file itself, not the photo from the
  // gallery.
  expect(await pickImage("gallery", limits)).toBe(small);
  expect(shrinkPicture).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ path: photo.uri }), limits);
});
