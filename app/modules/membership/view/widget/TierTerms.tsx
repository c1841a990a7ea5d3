import CheckIcon from "icon:check-circle-fill";
import { type ComponentType, Fragment, type ReactNode } from "react";
import { lookUp } from "@/core/record";

interface Part {
  children: ReactNode;
}

/** The HTML elements that the marketplace may use. Of all others, only the text is shown. */
const marks: Readonly<Record<string, ComponentType<Part>>> = {
  b: ({ children }) => <b className="font-semibold">{children}</b>,
  strong: ({ children }) => <b className="font-semibold">{children}</b>,
  br: () => <br />,
  p: ({ children }) => <p>{children}</p>,
  ul: ({ children }) => <ul className="list-disc pl-16">{children}</ul>,
  ol: ({ children }) => <ol className="list-decimal pl-16">{children}</ol>,
  li: ({ children }) => <li>{children}</li>,
  checklist: ({ children }) => (
    <>
      <CheckIcon className="mr-4 inline size-14" />
      {children}
    </>
  ),
};

/** The conditions of a tier, as written by the marketplace. */
export function TierTerms({ text }: { text: string }) {
  // parses into a document of its own, where no script runs and nothing is loaded
  const { body } = new DOMParser().parseFromString(text, "text/html");
  return <div className="whitespace-pre-line break-words">{partsOf(body)}</div>;
}

const partsOf = (parent: Node): ReactNode =>
  [...parent.childNodes].map((node, index) => {
    if (!(node instanceof Element)) return node.nodeType === Node.TEXT_NODE ? node.textContent : null;
    const Mark = lookUp(marks, node.localName) ?? Fragment;
    return <Mark key={index}>{partsOf(node)}</Mark>;
  });
