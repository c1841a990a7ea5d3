import { logError } from "@/core/log";
import { goToLocation } from "@/core/navigator";
import { settings } from "@/core/settings";
import { openBrowserTab, protocolOf } from "@/platform/links";

/** Opens what a link from outside means: a shared product, an order, a password reset. */
export async function openLink(link: string) {
  // Apple's answer belongs to the sign-in that waits for it.
  if (link.startsWith(settings.socialClients.appleCallbackUrl)) return;
  goToLocation(await deepLinkRedirect(link));
}

/**
 * The location in the app for a location or link. Links to our own hosts carry their target enciphered in the path;
 * whatever makes no sense leads to the start.
 */
export async function deepLinkRedirect(link: string): Promise<string> {
  if (!protocolOf(link)) return "/";
  const own = [settings.webUrl, settings.developmentUrl].find((url) => url && isWithin(link, url));
  if (!own) return link;
  const payload = link
    .slice(own.length)
    .replace(/[?#].*/, "")
    .replaceAll("/", "");
  if (payload.includes("password") && payload.includes("reset")) {
    void openBrowserTab(link);
    return "/auth";
  }
  try {
    const { decryptText } = await import("@/core/cipher");
    return locationOf(new URLSearchParams(decryptText(payload))) ?? link;
  } catch (error) {
    logError("deepLinkRedirect", error);
    return "/";
  }
}

function locationOf(target: URLSearchParams): string | undefined {
  if (!target.has("ref")) return "/"; // deciphered to nothing that we ever wrote
  const data = target.get("data");
  switch (target.get("ref")) {
    case "produk":
      return `/product?product_id=${data}`; // the page itself says when there is no such product
    case "consign":
      return "/status-product";
    case "deletion-account":
      return "/profile/settings/security-landing/close-account";
    case "transaksi":
      return `/transaction?transaction_id=${data}&is_purchase=${target.get("is_buyer")}`;
  }
}

const isWithin = (link: string, url: string) => link === url || link.startsWith(`${url}/`);
