import { showMessageSheet } from "@/ui/popups/showMessageSheet";

/** If something is missing, tells the buyer that the form is incomplete, and then leads to the first wrong field. */
export async function leadToMissing(
  missing: Readonly<Record<string, string | undefined>>,
  { goToWrongField }: { goToWrongField: () => void },
  title: string,
) {
  if (!Object.values(missing).some(Boolean)) return;
  await showMessageSheet({ title, message: "Semua form wajib diisi." });
  goToWrongField();
}
