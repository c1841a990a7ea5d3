interface Named {
  readonly name: string;
  readonly parentName?: string | null;
}

/** Returns the categories whose name or parent's name contains the query. Without a match, returns all of them. */
export function searchCategory<T extends Named>(categories: readonly T[], query: string): readonly T[] {
  const words = query.toLowerCase();
  const found = categories.filter(({ name, parentName }) =>
    [name, parentName ?? ""].some((text) => text.toLowerCase().includes(words)),
  );
  return found.length ? found : categories;
}
