import { useState } from "react";

/**
 * What stands in a field. A bloc stores a typed text a moment after the key; until then the text stays as typed, so
 * the caret keeps its place. A value that changes from outside always wins.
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
