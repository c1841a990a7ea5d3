import { takeFirstWords } from "@/ui/format/texts";
import type { StoreDetailModel } from "./store.model";

/** A certified store goes by its whole name, others by the first word of it. */
export const storeTitle = ({ name, isCertified }: Pick<StoreDetailModel, "name" | "isCertified">): string =>
  name && isCertified !== 1 ? takeFirstWords(name, 1) : (name ?? "");
