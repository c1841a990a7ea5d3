import { int, type RecordOf, record, text } from "@/core/record";

/** How used a product may be. */
export const ConditionModel = record("ConditionModel", {
  id: int({ required: true }),
  name: text({ required: true }),
  description: text(),
  link: text({ required: true }),
  icon: text(),
  createdAt: text({ required: true }),
  updatedAt: text({ required: true }),
});
export type ConditionModel = RecordOf<typeof ConditionModel>;
