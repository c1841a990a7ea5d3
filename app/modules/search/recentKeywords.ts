import { recentsStore } from "@/core/member";
import { list, record } from "@/core/record";
import { StorageKey } from "@/core/storage";
import { LastSearchModel } from "./search.model";

const StoredKeywords = record("StoredKeywords", { lastSearch: list(LastSearchModel, { or: [] }) });

/** Returns the stored search words, oldest entry first. */
export async function readRecentSearchKeywords(): Promise<readonly LastSearchModel[]> {
  return keywordsIn(await recentsStore.read(StorageKey.lastSearch));
}

/** Appends the words to the list. If the list contains them already, ignoring case, it stays as it is. */
export function addRecentSearchKeyword(keyword: string): Promise<void> {
  return update((keywords) =>
    keywords.some(sameKeywordIgnoringCase(keyword)) ? keywords : [...keywords, LastSearchModel({ keyword })],
  );
}

export function deleteRecentSearchKeyword(keyword: string): Promise<void> {
  const isDeleted = sameKeywordIgnoringCase(keyword);
  return update((keywords) => keywords.filter((entry) => !isDeleted(entry)));
}

function update(change: (keywords: readonly LastSearchModel[]) => readonly LastSearchModel[]): Promise<void> {
  return recentsStore.update(StorageKey.lastSearch, (stored) =>
    StoredKeywords({ lastSearch: change(keywordsIn(stored)) }),
  );
}

/** Reads the stored list. An unreadable value counts as an empty list, and the next search overwrites it. */
function keywordsIn(stored: unknown): readonly LastSearchModel[] {
  try {
    return StoredKeywords.fromJson(stored).lastSearch;
  } catch {
    return [];
  }
}

const sameKeywordIgnoringCase = (keyword: string) => (entry: LastSearchModel) =>
  entry.keyword.toLowerCase() === keyword.toLowerCase();
