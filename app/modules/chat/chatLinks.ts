/** No honest one is longer. */
const longestLink = 2_000;

/** A text, and the link in it: the first valid address of a secure web page. All else is text. */
export interface TextWithLink {
  readonly before: string;
  readonly link: URL | null;
  readonly shown: string;
  readonly after: string;
}

export function findLink(text: string): TextWithLink {
  // the end of a sentence is no part of it
  for (const { 0: shown, index } of text.matchAll(/https:\/\/[^\s<>"]*[^\s<>".,;:!?)\]}']/gi)) {
    const link = shown.length <= longestLink ? parse(shown) : null;
    if (link) return { before: text.slice(0, index), link, shown, after: text.slice(index + shown.length) };
  }
  return { before: text, link: null, shown: "", after: "" };
}

function parse(address: string): URL | null {
  try {
    const url = new URL(address);
    // somebody@host would pass for somebody
    return url.hostname.includes(".") && !url.username && !url.password ? url : null;
  } catch {
    return null;
  }
}
