/**
 * Describes the collections as a table from key to title, API path and fixed query values.
 * `satisfies` checks each entry against this type but keeps the exact keys, from which the type of
 * all collection names is derived.
 */
export interface Collection {
  readonly title: string;
  /** The API path that lists the products, page by page. */
  readonly path: string;
  /**
   * Sent with each page request, in addition to the page number. It is spread after `page`, so an
   * entry named `page` would override it.
   */
  readonly query?: Readonly<Record<string, string | number>>;
}

/** The collections of products that the marketplace puts together. */
export const collections = {
  laptop: { title: "Laptop Collection", path: "/home/laptopcollection" },
  pcParts: { title: "PC Parts Collection", path: "/home/pcpartcollection" },
  phone: { title: "Phone Collection", path: "/home/phonecollection" },
  hobbies: { title: "Hobbies Collection", path: "/home/hobbiescollection" },
  under20: { title: "Under Rp20 Juta", path: "/home/under20" },
  under10: { title: "Under Rp10 Juta", path: "/home/under10" },
  under5: { title: "Under Rp5 Juta", path: "/home/under5" },
  under1: { title: "Under Rp1 Juta", path: "/home/under1" },
  underHalf: { title: "Under Rp500 ribu", path: "/home/underhalf" },
  curated: { title: "Curated", path: "/feed", query: { orderBy: "DESC", paginate: 10, curated: 1 } },
} satisfies Record<string, Collection>;
/**
 * Grows with the table: a new entry is a valid name at once.
 */
export type CollectionSectionEnum = keyof typeof collections;
