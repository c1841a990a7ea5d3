/** Shows a text with every occurrence of `tagged` in bold. Upper and lower case make no difference. */
export function TaggedText({ text, tagged }: { text: string; tagged: string }) {
  return splitAt(text, tagged).map((part, index) => (index % 2 ? <b key={index}>{part}</b> : part));
}

/** Splits the text so that every second part is an occurrence of `words`. Upper and lower case make no difference. */
function splitAt(text: string, words: string): string[] {
  if (!words) return [text];
  const literal = words.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
  return text.split(new RegExp(`(${literal})`, "i"));
}
