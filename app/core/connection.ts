const listeners = new Set<() => void>();

/** Calls the listener when the connection may have returned, so that it can retry what failed to load. */
export function onReconnect(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceReconnect() {
  for (const listener of [...listeners]) listener();
}
