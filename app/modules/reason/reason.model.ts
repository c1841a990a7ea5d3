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
  /** The typed reason; empty unless the chosen reason asks for it. */
  readonly customReason: string;
}
