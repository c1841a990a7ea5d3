import { showMessageSheet } from "@/ui/showMessageSheet";

/** Says that the form isn't complete, and leads to the first thing that is missing. */
export async function leadToMissing(
  missing: Readonly<Record<string, string | undefined>>,
  { goToWrongField }: { goToWrongField: () => void },
  title: string,
) {
  if (!Object.values(missing).some(Boolean)) return;
  await showMessageSheet({ title, message: "Semua form wajib diisi.", align: "center" });
  goToWrongField();
}
