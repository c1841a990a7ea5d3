/*
 * Checks that complete addresses stay as they are, that the placeholders for no picture give
 * undefined, and that other paths are joined to the right storage with a single slash.
 */
import { expect, test, vi } from "vitest";
import { marketplacePictureUrl, pictureUrl } from "./pictureUrl";

// One storage ends with a slash and the other doesn't, so joining is tested for both. Vitest moves
// this call above the imports, so `pictureUrl` already sees these settings.
vi.mock("@/core/settings", () => ({
  settings: { storageUrl: "https://storage.test/files", masterStorageUrl: "https://storage.test/" },
}));

test.each([
  ["/produk/1.jpg", "https://storage.test/files/produk/1.jpg"],
  ["produk/1.jpg", "https://storage.test/files/produk/1.jpg"],
  ["https://elsewhere.test/1.jpg", "https://elsewhere.test/1.jpg"],
  ["capacitor://localhost/_capacitor_file_/film.mov", "capacitor://localhost/_capacitor_file_/film.mov"],
  ["", undefined],
  ["-", undefined],
  [null, undefined],
  ["https://storage.test/files/null", undefined],
])("turns the picture path %o into %o", (path, url) => expect(pictureUrl(path)).toBe(url));

test("takes the marketplace's own pictures from another storage", () => {
  expect(marketplacePictureUrl("bank/BCA.png")).toBe("https://storage.test/bank/BCA.png");
  expect(marketplacePictureUrl(null)).toBeUndefined();
});
