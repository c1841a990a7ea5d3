/**
 * What the server can have news of while a page is open. A chat has the id of its order, store or product. News of a
 * complaint is announced as news of its order, too.
 */
export type Subject =
  "order" | "complaint" | "orderChat" | "storeChat" | "staffChat" | "listing" | "discussion" | "bid";

export interface News {
  readonly about: Subject;
  /** Which one; null where nobody says, and it may be any. */
  readonly id: number | null;
}

const listeners = new Set<(news: News) => void>();

/** For blocs that the whole app reads. A page uses `useRenewal`. */
export function onNews(listener: (news: News) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Push messages are announced as they come. */
export function announceNews(news: News) {
  for (const listener of [...listeners]) listener(news);
}
