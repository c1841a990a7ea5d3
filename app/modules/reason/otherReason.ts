import { containsEmoji } from "@/ui/format/texts";

/** Returns why a typed reason is invalid; undefined if it is valid. */
export function otherReasonProblem(text: string): string | undefined {
  const words = text.trim();
  if (!words) return "Alasan masih kosong";
  if (words.length < 15) return "Alasan Lainnya Minimal 15 Karakter";
  return containsEmoji(text) ? "Alasan tidak boleh mengandung emoji" : undefined;
}
