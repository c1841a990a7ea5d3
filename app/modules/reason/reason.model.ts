import { int, looseBool, type RecordOf, record, text } from "@/core/record";

/** A reason to choose from. */
export const ReasonDeletionModel = record("ReasonDeletionModel", {
  id: int({ required: true }),
  name: text({ required: true }),
  /** True if the user has to type the reason. */
  isCustom: looseBool(),
});
export type ReasonDeletionModel = RecordOf<typeof ReasonDeletionModel>;

/** The reason that the user has given. */
export interface GivenReason {
  readonly reason: ReasonDeletionModel;
  /** The typed reason. Ignore it unless `reason.isCustom` is true: it may be left from an earlier choice. */
  readonly customReason: string;
}
