const kept = new Map<string, unknown>();

/** Keeps the values in memory, for logic tests: `vi.mock("@/platform/pageStorage")`. */
export const pageStorage = {
  read: async (name: string) => kept.get(name),
  write: async (name: string, value: unknown) => void kept.set(name, value),
  remove: async (name: string) => void kept.delete(name),
  names: async () => [...kept.keys()],
  clear: async () => kept.clear(),
};
