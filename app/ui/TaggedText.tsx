/** A text in which everything that the user has searched for stands out. */
export function TaggedText({ text, tagged }: { text: string; tagged: string }) {
  return splitAt(text, tagged).map((part, index) => (index % 2 ? <b key={index}>{part}</b> : part));
}

/** Every second part is an occurrence, taken literally and in any case. */
function splitAt(text: string, words: string): string[] {
  if (!words) return [text];
  const literal = words.replace(/[\\^$.*+?()[\]{}|]/g, "\\$&");
  return text.split(new RegExp(`(${literal})`, "i"));
}
