import type { ComponentProps } from "react";

/** A real check box, radio button or switch, laid invisibly over our own drawing of it. */
export function PicturedInput({ children, ...input }: ComponentProps<"input">) {
  return (
    <span className="relative flex shrink-0 rounded-4 outline-brand has-focus-visible:outline-2">
      {children}
      <input {...input} className="absolute inset-0 size-full cursor-pointer opacity-0" />
    </span>
  );
}
