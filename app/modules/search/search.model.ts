import { int, type RecordOf, record, text } from "@/core/record";

/** Words that were searched for on this phone. */
export const LastSearchModel = record("LastSearchModel", { keyword: text({ or: "" }) });
export type LastSearchModel = RecordOf<typeof LastSearchModel>;

/** Words that many people search for. */
export const ProductSearchModel = record("ProductSearchModel", {
  id: int({ required: true }),
  name: text({ required: true }),
  total: int({ or: 0 }),
});
export type ProductSearchModel = RecordOf<typeof ProductSearchModel>;
