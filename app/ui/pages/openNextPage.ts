import { whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { showSnackBar } from "../popups/snackBar";

/**
 * Calls `lead`, which leads to another page after a request has ended. If the user has left `page` in the meantime, the
 * page that is now open stays: a snack bar shows the message, and `lead` is called when the user taps "Lihat" or comes
 * back to `page`.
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
