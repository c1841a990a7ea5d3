import encode from "jsbarcode";

/** Encodes a text as a Code 128 barcode: 1 for each black stripe, 0 for each white one. Null if that is impossible. */
export function barsOf(text: string): string | null {
  const drawn: { encodings?: { data: string }[] } = {};
  try {
    encode(drawn, text, { format: "CODE128" });
  } catch {
    return null;
  }
  return drawn.encodings?.map(({ data }) => data).join("") || null;
}
