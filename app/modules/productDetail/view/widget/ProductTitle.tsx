/*
 * Renders a product's name as a heading, with a BETA badge before it for kinds other than "goods".
 */
import type { ProductKind } from "@/modules/product/productKind";

export function ProductTitle({ kind, children: name }: { kind: ProductKind; children: string }) {
  // Goods show their whole name; other kinds are cut after four lines.
  if (kind === "goods") return <h1 className="break-words text-14 text-ink-900 leading-135">{name}</h1>;
  return (
    <h1 className="line-clamp-4 break-words text-14 text-ink-900 leading-135">
      <span className="mr-6 rounded-2 bg-danger px-6 py-2 align-[0.1em] font-medium text-10 text-white">BETA</span>
      {name}
    </h1>
  );
}
