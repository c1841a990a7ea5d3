import { whenSeen } from "@/core/navigator";
import type { Page } from "@/core/page";
import { showSnackBar } from "./snackBar";

/**
 * Opens what follows after the answer to a page. Whoever has opened something else meanwhile is not interrupted: a
 * snack bar tells him, and "Lihat" leads there, as does coming back to the page.
 */
export function leadOn(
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
  whenSeen(page, leadOnce);
  showSnackBar(message, { kind, action: { label: "Lihat", onPress: leadOnce } });
}
