import { whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { showSnackBar } from "../popups/snackBar";

/**
 * Calls `lead`, which opens the next page after a response. If the user has gone to another page in the meantime, that
 * page stays: a snack bar shows the message, and `lead` is called when the user taps "Lihat" or comes back to `page`.
 */
export function openNextPage(
  page: Pick<Page, "isOpen" | "isCovered" | "onUncover">,
  lead: () => void,
  message: string,
  kind: "success" | "error" = "success",
) {
  if (page.isOpen && !page.isCovered) return lead();
  let hasLed = false;
  const leadOnce = () => {
    if (!hasLed) lead();
    hasLed = true;
  };
  whenVisible(page, leadOnce);
  showSnackBar(message, { kind, action: { label: "Lihat", onPress: leadOnce } });
}
