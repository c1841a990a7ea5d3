import { showMessageSheet } from "@/ui/popups/showMessageSheet";

/** Tells the buyer that the form is incomplete, and then scrolls to the first missing field. */
export async function leadToMissing(
  missing: Readonly<Record<string, string | undefined>>,
  { goToWrongField }: { goToWrongField: () => void },
  title: string,
) {
  if (!Object.values(missing).some(Boolean)) return;
  await showMessageSheet({ title, message: "Semua form wajib diisi.", align: "center" });
  goToWrongField();
}
