export type StoreSection = "top-selling" | "banner";

/**
 * Returns the sections of a certified store's first tab, in the seller's order. An unknown name counts as "banner" if
 * it is first, and as "top-selling" if it is second.
 */
export function storeSections([first, second]: readonly string[]): readonly StoreSection[] {
  if (first === undefined) return ["top-selling", "banner"];
  const sections: StoreSection[] = [first === "top-selling" ? "top-selling" : "banner"];
  if (second !== undefined) sections.push(second === "banner" ? "banner" : "top-selling");
  return sections;
}
