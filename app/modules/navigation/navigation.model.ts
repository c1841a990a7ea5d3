import { bool, dateTime, int, list, type RecordOf, record, text } from "@/core/record";

/** The tabs of the main screen, in their order. */
export const VLMainMenu = ["home", "explore", "consign", "leaderboard", "transaksi"] as const;
export type VLMainMenu = (typeof VLMainMenu)[number];
export const tabIndex = (menu: VLMainMenu) => VLMainMenu.indexOf(menu);

/** The marketplace's news about its latest release. */
export const WhatsNewModel = record("WhatsNewModel", {
  id: int(),
  version: text(),
  show: bool({ or: false }),
  /** HTML. */
  text: text(),
  createdAt: dateTime(),
  updatedAt: dateTime(),
  deletedAt: dateTime(),
  image: list(text({ required: true })),
});
export type WhatsNewModel = RecordOf<typeof WhatsNewModel>;
