/**
 * The kinds of things that can change on the server while a page is open. A chat has the id of its order, store or
 * product. News about a complaint is also announced as news about its order.
 */
export type Subject =
  "order" | "complaint" | "orderChat" | "storeChat" | "staffChat" | "listing" | "discussion" | "bid";

export interface News {
  readonly about: Subject;
  /** The id of the thing, or null if it is unknown: any thing of this kind may have changed. */
  readonly id: number | null;
}

const listeners = new Set<(news: News) => void>();

/** For blocs that the whole app shares. A page uses `useRenewal`. */
export function onNews(listener: (news: News) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Tells all listeners, for example when a push message has arrived. */
export function announceNews(news: News) {
  for (const listener of [...listeners]) listener(news);
}
