import { copyText } from "@/platform/clipboard";
import { showSnackBar } from "./snackBar";

/** Copies a text to the clipboard, and shows the message in a snack bar. */
export async function copyWithNotice(text: string, message: string): Promise<void> {
  try {
    await copyText(text);
    showSnackBar(message);
  } catch {
    showSnackBar("Gagal disalin. Coba lagi ya.", { kind: "error" });
  }
}
