import { useState } from "react";
import { equal } from "./equal";

/** What stands in a form about something that the server knows already, and what was known of it here. */
export interface Correction<T> {
  readonly known: T;
  readonly told: T;
}

/** What was changed here lies over what the server knows now: what has been told elsewhere since then holds. */
export const corrected = <T extends object>(now: T, correction: Correction<T>): T => ({
  ...now,
  ...changesIn(correction),
});

export function changesIn<T extends object>({ known, told }: Correction<T>): Partial<T> {
  const changes: Partial<T> = {};
  for (const name in told) if (!equal(told[name], known[name])) changes[name] = told[name];
  return changes;
}

/**
 * Holds what a form tells of a record. A newer record shows in it, but for what was changed here. Its service does
 * the same with what it reads just before saving, by the same function: `corrected`, or one of the feature's own where
 * fields belong together.
 *
 *     const [details, setDetails, known] = useCorrection(address, detailsOf, correctedAddress);
 *
 * A form that proposes something begins with that in place of the record. One that stays open when it has been saved
 * calls the fourth, `settle`: what it tells is known from then on.
 */
export function useCorrection<R, T>(
  record: R,
  read: (record: R) => T,
  correct: (now: T, correction: Correction<T>) => T,
  proposed?: T,
) {
  const [form, setForm] = useState(() => {
    const known = read(record);
    return { record, known, told: proposed ?? known };
  });
  if (form.record !== record) {
    const known = read(record);
    setForm({ record, known, told: correct(known, form) });
  }
  const setTold = (change: (last: T) => T) => setForm((last) => ({ ...last, told: change(last.told) }));
  const settle = () => setForm((last) => ({ ...last, known: last.told }));
  return [form.told, setTold, form.known, settle] as const;
}
