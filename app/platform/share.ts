import { copyText } from "./clipboard";
import { saveToCache } from "./files";
import { isNative } from "./runtime";

/** Lets the user share a text through another app. If the system can't share, the text is copied. */
export async function shareText(text: string): Promise<"shared" | "copied"> {
  const { Share } = await import("@capacitor/share");
  const { value: canShare } = await Share.canShare();
  if (!canShare) {
    await copyText(text);
    return "copied";
  }
  // Rejects when the user closes the sheet without a choice, which is no failure.
  await Share.share({ text }).catch(() => {});
  return "shared";
}

/** Whether files can be shared through other apps. All phones can do this, but only some browsers. */
export const canShareFiles = (): boolean =>
  isNative || Boolean(navigator.canShare?.({ files: [new File([], "dokumen.pdf", { type: "application/pdf" })] }));

/** Lets the user share a file through another app. */
export async function shareFile(content: Blob, name: string): Promise<void> {
  // Both calls reject when the user closes the sheet without a choice, which is no failure.
  if (!isNative) return navigator.share({ files: [new File([content], name, { type: content.type })] }).catch(() => {});
  const { Share } = await import("@capacitor/share");
  const uri = await saveToCache(content, name);
  await Share.share({ files: [uri] }).catch(() => {});
}
