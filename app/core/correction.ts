import { useState } from "react";
import { equal } from "./equal";

/** A form that corrects an existing record: `known` is what the record says, `formValues` is what the form says. */
export interface Correction<T> {
  readonly known: T;
  readonly formValues: T;
}

/**
 * Applies the form's changes to the server's current record. All other fields keep the server's values, which may have
 * been changed on another phone.
 */
export const corrected = <T extends object>(now: T, correction: Correction<T>): T => ({
  ...now,
  ...changesIn(correction),
});

export function changesIn<T extends object>({ known, formValues }: Correction<T>): Partial<T> {
  const changes: Partial<T> = {};
  for (const name in formValues) if (!equal(formValues[name], known[name])) changes[name] = formValues[name];
  return changes;
}

/**
 * Holds the contents of a form that corrects a record. When a newer record arrives, the form shows its values, except
 * in the fields that were changed here. `correct` is the function that does this: `corrected`, or the feature's own if
 * some fields belong together. Just before saving, the feature's service reads the record again and applies the changes
 * in the same way.
 *
 *     const [details, setDetails, known] = useCorrection(address, detailsOf, correctedAddress);
 *
 * Pass `proposed` if the form should begin with a proposal instead of the record's values. If the form stays open after
 * saving, call the fourth returned value, `settle`: the saved contents then count as known.
 */
export function useCorrection<R, T>(
  record: R,
  read: (record: R) => T,
  correct: (now: T, correction: Correction<T>) => T,
  proposed?: T,
) {
  const [form, setForm] = useState(() => {
    const known = read(record);
    return { record, known, formValues: proposed ?? known };
  });
  if (form.record !== record) {
    const known = read(record);
    setForm({ record, known, formValues: correct(known, form) });
  }
  const setFormValues = (change: (last: T) => T) =>
    setForm((last) => ({ ...last, formValues: change(last.formValues) }));
  const settle = () => setForm((last) => ({ ...last, known: last.formValues }));
  return [form.formValues, setFormValues, form.known, settle] as const;
}
