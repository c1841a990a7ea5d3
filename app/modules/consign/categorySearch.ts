import { matchesSearch } from "@/ui/format/texts";

interface Named {
  readonly name: string;
  readonly parentName?: string | null;
}

/** Returns the categories whose name or parent's name contains the query. Without a match, returns all of them. */
export function searchCategory<T extends Named>(categories: readonly T[], query: string): readonly T[] {
  const found = categories.filter(({ name, parentName }) =>
    [name, parentName ?? ""].some((text) => matchesSearch(text, query)),
  );
  return found.length ? found : categories;
}
