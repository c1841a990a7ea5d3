import { logError } from "@/core/log";
import { goToLocation } from "@/core/navigator";
import { settings } from "@/core/settings";
import { openBrowserTab } from "@/platform/links";

/** Opens what a link from outside refers to, such as a shared product, an order or a password reset. */
export async function openLink(link: string) {
  // The responses of Apple and Google belong to the sign-in that waits for them. Google's has a URL scheme of its own.
  if (!/^https?:/i.test(link) || link.startsWith(settings.socialClients.appleCallbackUrl)) return;
  goToLocation(await locationOfLink(link));
}

/**
 * Returns the location in the app that a link from outside refers to. Links to our own hosts contain the location,
 * encrypted, in their path. A link for resetting a password opens in the browser. Anybody can write a link, so all
 * other links lead to the home page.
 */
export async function locationOfLink(link: string): Promise<string> {
  try {
    const reference = referenceIn(link);
    if (reference.includes("password") && reference.includes("reset")) {
      void openBrowserTab(link);
      return "/auth";
    }
    const { decryptText } = await import("@/core/cipher");
    return locationOf(new URLSearchParams(decryptText(reference)));
  } catch (error) {
    logError("locationOfLink", error);
    return "/";
  }
}

/**
 * Returns the decoded part of a link that follows one of our own addresses: that of our web site (`webUrl`), or that of
 * the second host whose links open the app (`developmentUrl`).
 */
function referenceIn(link: string): string {
  const { origin, pathname } = new URL(link);
  for (const address of [settings.webUrl, settings.developmentUrl].filter(Boolean)) {
    const own = new URL(`${address}/`);
    if (origin === own.origin && pathname.startsWith(own.pathname))
      return decodeURIComponent(pathname.slice(own.pathname.length)).replaceAll("/", "");
  }
  throw new Error("a link to another host");
}

function locationOf(target: URLSearchParams): string {
  const data = String(target.get("data"));
  switch (target.get("ref")) {
    case "produk": // the page itself says if the product does not exist
      return `/product?${new URLSearchParams({ product_id: data })}`;
    case "consign":
      return "/status-product";
    case "deletion-account":
      return "/profile/settings/security-landing/close-account";
    case "transaksi":
      return `/transaction?${new URLSearchParams({ transaction_id: data, is_purchase: String(target.get("is_buyer")) })}`;
    default:
      return "/";
  }
}
