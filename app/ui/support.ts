import { settings } from "@/core/settings";
import { openOutsideLink } from "@/platform/links";

/** Opens the mail app with a new e-mail to our support. */
export function openSupportMail(subject?: string) {
  const about = subject ? `?subject=${encodeURIComponent(subject)}` : "";
  openOutsideLink(`mailto:${settings.supportEmail}${about}`);
}
