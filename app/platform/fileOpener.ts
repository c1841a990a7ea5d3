import { isNative } from "./runtime";

/** Opens a saved file in the system's viewer for its type. */
export async function openFile(path: string): Promise<void> {
  if (!isNative) return void window.open(path, "_blank");
  const { FileViewer } = await import("@capacitor/file-viewer");
  await FileViewer.openDocumentFromLocalPath({ path });
}
