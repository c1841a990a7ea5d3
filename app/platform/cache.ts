import { isNative } from "./runtime";

/** Empties the folder for files that can be made or fetched again. Browsers look after theirs themselves. */
export async function clearCache(): Promise<void> {
  if (!isNative) return;
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const directory = Directory.Cache;
  const { files } = await Filesystem.readdir({ directory, path: "" });
  await Promise.allSettled(
    files.map(({ name: path, type }) =>
      type === "directory"
        ? Filesystem.rmdir({ directory, path, recursive: true })
        : Filesystem.deleteFile({ directory, path }),
    ),
  );
}
