import { pushNamedRoute, topPage } from "@/core/navigator";
import { pageData } from "@/core/page";

/**
 * Opens the products for which the member is among the three highest bidders, or with `tab: 1` the unpaid purchases. If
 * the queue page is already on top, it only switches to that tab.
 */
export function openQueue({ tab = 0 } = {}) {
  const page = topPage();
  if (page?.shows("queue")) queueTabs.at(page)?.(tab);
  else pushNamedRoute("queue", tab ? { tab } : {});
}

/** For each open queue page, the function that switches its tab. */
export const queueTabs = pageData<(tab: number) => void>();
