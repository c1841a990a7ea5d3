import { pushNamedRoute, topPage } from "@/core/navigator";
import { handedOver } from "@/core/page";

/** What the member waits for, or with `tab: 1` the purchases that he hasn't paid. A queue that is on top turns to it. */
export function openQueue({ tab = 0 } = {}) {
  const page = topPage();
  if (page?.shows("queue")) queueTabs.at(page)?.(tab);
  else pushNamedRoute("queue", tab ? { tab } : {});
}

/** How each open queue turns to another of its tabs. */
export const queueTabs = handedOver<(tab: number) => void>();
