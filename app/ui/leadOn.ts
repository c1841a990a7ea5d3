import { whenSeen } from "@/core/navigator";
import type { Page } from "@/core/page";
import { showSnackBar } from "./snackBar";

/**
 * Leads on from a page whose answer is there. Whoever has opened something else meanwhile reads what has happened, and
 * chooses himself: "Lihat" leads there, and so does coming back to the page.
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
