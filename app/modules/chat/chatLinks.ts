/** The maximum length of a link. A longer address stays plain text. */
const longestLink = 2_000;

/** A text split around its link: the first valid https address. Any further link stays plain text. */
export interface TextWithLink {
  readonly before: string;
  readonly link: URL | null;
  readonly shown: string;
  readonly after: string;
}

export function findLink(text: string): TextWithLink {
  // punctuation at the end of a sentence doesn't belong to the link
  for (const { 0: shown, index } of text.matchAll(/https:\/\/[^\s<>"]*[^\s<>".,;:!?)\]}']/gi)) {
    const link = shown.length <= longestLink ? parse(shown) : null;
    if (link) return { before: text.slice(0, index), link, shown, after: text.slice(index + shown.length) };
  }
  return { before: text, link: null, shown: "", after: "" };
}

function parse(address: string): URL | null {
  try {
    const url = new URL(address);
    // a user name before the host, as in `https://velunda.test@evil.test`, would look like the host
    return url.hostname.includes(".") && !url.username && !url.password ? url : null;
  } catch {
    return null;
  }
}
