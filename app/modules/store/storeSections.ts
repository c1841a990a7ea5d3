export type StoreSection = "top-selling" | "banner";

/** Both parts of a certified store's first tab in the seller's order. A name that it doesn't know gives way to the other. */
export function storeSections([first, second]: readonly string[]): readonly StoreSection[] {
  if (first === undefined) return ["top-selling", "banner"];
  const sections: StoreSection[] = [first === "top-selling" ? "top-selling" : "banner"];
  if (second !== undefined) sections.push(second === "banner" ? "banner" : "top-selling");
  return sections;
}
