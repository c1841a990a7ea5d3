/*
 * Runs the download code as on an Android phone, with a set of paths in place of the disk.
 * `keepDownload` looks for a free name through `stat` and then calls `copy`, so both work on the
 * same set.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { fetchFile, keepDownload } from "./downloads";
import { PermissionDenied } from "./permissions";

vi.stubGlobal("location", { href: "https://app.test/" });
vi.mock("./runtime", () => ({ isNative: true, isAndroid: true, isIos: false }));

/**
 * Simulates Android 11 and 12: they ask for permission to the user's photos if a shared file is named by its full path.
 */
const phone = vi.hoisted(() => {
  const files = new Set(["EXTERNAL_STORAGE/Download/resi.pdf"]);
  const place = (directory: string | undefined, path: string) => {
    if (!directory) throw new Error("asks for photos");
    return `${directory}/${path}`;
  };
  return {
    files,
    requestPermissions: vi.fn(),
    // `freePlace` takes any rejection as a sign that the name is free. A missing directory
    // therefore goes unnoticed here, but makes `copy` throw and the test fail.
    stat: async (file: { directory?: string; path: string }) => {
      if (!files.has(place(file.directory, file.path))) throw new Error("none");
    },
    copy: async ({ to, toDirectory }: { to: string; toDirectory?: string }) => {
      files.add(place(toDirectory, to));
      return { uri: `file:///${to}` };
    },
  };
});
vi.mock("@capacitor/filesystem", () => ({
  Directory: { Documents: "DOCUMENTS", ExternalStorage: "EXTERNAL_STORAGE" },
  Filesystem: phone,
}));
// Granted again before each test, since an answer set by `mockResolvedValue` would otherwise last
// into the next one.
beforeEach(() => phone.requestPermissions.mockResolvedValue({ publicStorage: "granted" }));

test("saves a file among the downloads, overwrites no other file, and asks for no permission to photos", async () => {
  expect(await keepDownload("file:///cache/resi.pdf", "resi.pdf")).toBe("file:///Download/resi-1.pdf");
  expect(phone.files).toContain("EXTERNAL_STORAGE/Download/resi-1.pdf");
});

test("names the missing permission when the user has denied access to files", async () => {
  phone.requestPermissions.mockResolvedValue({ publicStorage: "denied" });
  await expect(fetchFile({ url: "https://www.test/invoice/7", headers: {} })).rejects.toEqual(
    new PermissionDenied("files"),
  );
});
