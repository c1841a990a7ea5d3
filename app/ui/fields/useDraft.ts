import { useState } from "react";

/**
 * Keeps the text of a field while the user types. A bloc stores the text a moment after each key, and the caret would
 * jump if the field waited for that. When `value` changes from outside, the field takes the new value.
 */
export function useDraft(value: string) {
  const [given, setGiven] = useState(value);
  const [draft, setDraft] = useState(value);
  if (value !== given) {
    setGiven(value);
    setDraft(value);
  }
  return [draft, setDraft] as const;
}
