import { int, type RecordOf, record, text } from "@/core/record";

/** A condition that products can have, such as new or used. */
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
