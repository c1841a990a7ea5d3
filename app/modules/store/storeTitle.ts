import type { StoreDetailModel } from "@/modules/product/store.model";
import { takeFirstWords } from "@/ui/format/texts";

/** Returns the full name of a certified store, and only the first word of any other store's name. */
export const storeTitle = ({ name, isCertified }: Pick<StoreDetailModel, "name" | "isCertified">): string =>
  name && isCertified !== 1 ? takeFirstWords(name, 1) : (name ?? "");
