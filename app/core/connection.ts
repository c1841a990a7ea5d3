const listeners = new Set<() => void>();

/** Calls back when the connection has returned: whatever failed to load may try again. */
export function onReconnect(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function announceReconnect() {
  for (const listener of [...listeners]) listener();
}
