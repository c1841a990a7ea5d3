import { copyText } from "./clipboard";

/** Lets the user send a text on with another app. Where the system can't, the text is copied. */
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
