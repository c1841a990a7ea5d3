import { int, type RecordOf, record, text } from "@/core/record";

/** How used a product may be. */
export const ConditionModel = record("ConditionModel", {
  id: int({ required: true }),
  name: text({ required: true }),
  description: text(),
  link: text({ or: "" }),
  icon: text(),
  createdAt: text({ or: "" }),
  updatedAt: text({ or: "" }),
});
export type ConditionModel = RecordOf<typeof ConditionModel>;
