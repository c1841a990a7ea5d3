import type { ReactNode } from "react";

interface DetailRowProps {
  title: string;
  children: ReactNode;
  /** Makes the whole row a button. */
  onPress?: () => void;
}

/** One detail of a product, with its title. */
export function DetailRow({ title, children, onPress }: DetailRowProps) {
  const Element = onPress ? "button" : "div";
  return (
    <Element
      type={onPress && "button"}
      onClick={onPress}
      className="grid w-full items-center grid-cols-[1fr_2fr] gap-8 py-8 text-left text-12 leading-135"
    >
      <span className="text-ink-300">{title}</span>
      <span className={`min-w-0 break-words ${onPress ? "font-semibold text-brand" : "text-black"}`}>{children}</span>
    </Element>
  );
}
