/*
 * Shows a question in a sheet and turns the way the sheet closes into a boolean.
 */
import type { Opened } from "@/core/navigator";
import { ButtonPair } from "@/ui/Button";
import { showMessageSheet } from "@/ui/showMessageSheet";

/** Asks before going on. A closed sheet counts as no. */
export async function askToConfirm(message: string, { yes, no }: { yes: string; no: string }): Promise<boolean> {
  const sheet: Opened<unknown> = showMessageSheet({
    title: "Konfirmasi",
    message,
    footer: (
      <ButtonPair
        left={{ label: no, onPress: () => sheet.entry.close() }}
        right={{ label: yes, onPress: () => sheet.entry.close(true) }}
      />
    ),
  });
  // Only the right button closes with `true`. The left one passes no value, which compares as
  // false.
  return (await sheet) === true;
}
