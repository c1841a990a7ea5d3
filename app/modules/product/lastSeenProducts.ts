import { recentsStore } from "@/core/member";
import { int, isJsonObject, type JsonObject, type RecordOf, record, text } from "@/core/record";
import { StorageKey } from "@/core/storage";

export const LastSeenProductModel = record("LastSeenProductModel", {
  productId: int({ required: true }),
  imageUrl: text(),
});
export type LastSeenProductModel = RecordOf<typeof LastSeenProductModel>;

/** Returns the stored products that were opened from a card, oldest entry first. */
export async function getStoredLastSeen(): Promise<readonly LastSeenProductModel[]> {
  return entriesOf(await recentsStore.read(StorageKey.lastSeen)).map(LastSeenProductModel.fromJson);
}

/** The list is shown and rewritten as a whole: thousands of products would block an old phone. */
const maxKept = 100;

/** Adds a product to the end of the stored list, unless the list already contains it. */
export function setLastseenProduct(productId: number, imageUrl: string): Promise<void> {
  return recentsStore.update(StorageKey.lastSeen, (stored) => {
    const seen = entriesOf(stored);
    if (seen.some((entry) => entry.product_id === productId)) return stored;
    return { last_seen: [...seen, { product_id: productId, image_url: imageUrl }].slice(-maxKept) };
  });
}

/** Returns the stored entries, or an empty list if the stored value can't be read. */
function entriesOf(stored: unknown): readonly JsonObject[] {
  const entries = isJsonObject(stored) ? stored.last_seen : undefined;
  return Array.isArray(entries) ? entries.filter(isJsonObject) : [];
}
