import { int, looseBool, type RecordOf, record, text } from "@/core/record";

/** A ready-made reason for calling something off. */
export const ReasonDeletionModel = record("ReasonDeletionModel", {
  id: int({ required: true }),
  name: text({ required: true }),
  /** Lets people say it in their own words. */
  isCustom: looseBool(),
});
export type ReasonDeletionModel = RecordOf<typeof ReasonDeletionModel>;

/** Why somebody calls something off. */
export interface GivenReason {
  readonly reason: ReasonDeletionModel;
  /** In his own words, for a reason that asks for them. */
  readonly customReason: string;
}
