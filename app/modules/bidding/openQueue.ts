import { pushNamedRoute, readStack, returnToPage } from "@/core/navigator";

/** What the member waits for, or with `tab: 1` the purchases that he hasn't paid. One that is open already comes back. */
export function openQueue({ tab = 0 } = {}) {
  if (!tab && readStack().some(({ name }) => name === "queue")) returnToPage("queue");
  else void pushNamedRoute("queue", tab ? { tab } : {});
}
