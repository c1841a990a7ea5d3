/*
 * Turns the banners of a page into rows whose image path carries the motif and both texts, encoded
 * so that a slash or space in them can't split the path.
 */
import type { Motif } from "../pictures/motifs";
import { timeText } from "../world/time";

export interface Banner {
  title: string;
  desc: string;
  motif: Motif;
  /**
   * Left out, it becomes "promo".
   */
  type?: string;
}

/** The banners of one page, with ids in their order. */
export const bannersJson = (module: string, banners: readonly Banner[]) =>
  banners.map(({ title, desc, motif, type = "promo" }, index) => ({
    id: index + 1,
    module,
    title,
    desc,
    link: null,
    image: `/banner/${motif}/${encodeURIComponent(title)}/${encodeURIComponent(desc)}.svg`,
    folder: null,
    status: 1,
    type,
    created_at: timeText(Date.UTC(2024, 0, 8)),
    updated_at: timeText(Date.UTC(2024, 0, 8)),
  }));
