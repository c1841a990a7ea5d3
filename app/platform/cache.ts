import type { Directory } from "@capacitor/filesystem";
import { isIos, isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

/** Returns how many bytes the app has stored in its cache and data folders. Browsers manage these themselves. */
export async function measureCache(): Promise<number> {
  if (!isNative) return simulatedDevice.cacheSize;
  const { Directory } = await import("@capacitor/filesystem");
  const places = isIos
    ? [sizeOf(Directory.Cache), sizeOf(Directory.Library, "Application Support")]
    : [sizeOf(Directory.Cache), sizeOf(Directory.Data)];
  return sum(await Promise.all(places));
}

/** Returns the size of all files below a folder, or 0 if the folder doesn't exist. */
async function sizeOf(directory: Directory, path = ""): Promise<number> {
  const { Filesystem } = await import("@capacitor/filesystem");
  const { files } = await Filesystem.readdir({ directory, path }).catch(() => ({ files: [] }));
  const sizes = files.map(({ name, type, size }) =>
    type === "directory" ? sizeOf(directory, path ? `${path}/${name}` : name) : size,
  );
  return sum(await Promise.all(sizes));
}
const sum = (sizes: readonly number[]) => sizes.reduce((total, size) => total + size, 0);

/** Deletes what can be created or loaded again, and the copies of picked photos and videos. */
export async function clearCache(): Promise<void> {
  simulatedDevice.cacheSize = 0;
  if (!isNative) return;
  const { Directory } = await import("@capacitor/filesystem");
  await Promise.all([empty(Directory.Cache), isIos && empty(Directory.Temporary)]);
}

async function empty(directory: Directory) {
  const { Filesystem } = await import("@capacitor/filesystem");
  const { files } = await Filesystem.readdir({ directory, path: "" });
  await Promise.allSettled(
    files.map(({ name: path, type }) =>
      type === "directory"
        ? Filesystem.rmdir({ directory, path, recursive: true })
        : Filesystem.deleteFile({ directory, path }),
    ),
  );
}
