import encode from "jsbarcode";

/** The stripes of a text in Code 128, 1 for each black one and 0 for each white; nothing for what it can't write. */
export function barsOf(text: string): string | null {
  const drawn: { encodings?: { data: string }[] } = {};
  try {
    encode(drawn, text, { format: "CODE128" });
  } catch {
    return null;
  }
  return drawn.encodings?.map(({ data }) => data).join("") || null;
}
