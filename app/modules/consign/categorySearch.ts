interface Named {
  readonly name: string;
  readonly parentName?: string | null;
}

/** Those whose name, or whose parent's, holds the words. When none does, the seller goes on choosing among all. */
export function searchCategory<T extends Named>(categories: readonly T[], query: string): readonly T[] {
  const words = query.toLowerCase();
  const found = categories.filter(({ name, parentName }) =>
    [name, parentName ?? ""].some((text) => text.toLowerCase().includes(words)),
  );
  return found.length ? found : categories;
}
