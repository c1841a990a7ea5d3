import { int, list, model, money, oneOf, type RecordOf, record, text } from "@/core/record";

/** One amount that can be bought. */
export const VoucherTopupProductModel = record("VoucherTopupProductModel", {
  id: int({ required: true }),
  name: text({ or: "" }),
  description: text(),
  price: money(),
  /** What is paid in place of the price. */
  discountPrice: money(),
  /** The marketplace's own; nothing is charged where there is none. */
  fee: money(),
  /** "enabled" while it can be bought. */
  status: text(),
  isPopular: int(),
});
export type VoucherTopupProductModel = RecordOf<typeof VoucherTopupProductModel>;

/** One choice of a field that can't be typed. */
export const OptionAdditionalData = record("OptionAdditionalData", { label: text({ or: "" }), value: text() });
export type OptionAdditionalData = RecordOf<typeof OptionAdditionalData>;

/** What the buyer must tell of whom the top-up is for, such as a player's number. */
export const AdditionalDatum = record("AdditionalDatum", {
  label: text({ or: "" }),
  placeholder: text({ or: "" }),
  type: oneOf({ text: "text", number: "number", option: "option", phone: "phone", password: "password" } as const, {
    or: "text",
  }),
  options: list(OptionAdditionalData, { or: [] }),
});
export type AdditionalDatum = RecordOf<typeof AdditionalDatum>;

export const BadgeDatum = record("BadgeDatum", { icon: text(), label: text({ or: "" }) });
export type BadgeDatum = RecordOf<typeof BadgeDatum>;

export const InstructionDatum = record("InstructionDatum", {
  title: text(),
  description: text(),
  alertTitle: text(),
  alertMessage: text(),
});
export type InstructionDatum = RecordOf<typeof InstructionDatum>;

/** A phone company or a game, with the amounts that it sells. */
export const VoucherTopupCategoryModel = record("VoucherTopupCategoryModel", {
  name: text(),
  slug: text(),
  image: text(),
  /** "disabled" while it can't be bought. */
  status: text(),
  isPopular: int(),
  description: text(),
  instruction: model(InstructionDatum),
  badges: list(BadgeDatum, { or: [] }),
  additionalData: list(AdditionalDatum, { or: [] }),
  products: list(VoucherTopupProductModel, { or: [] }),
});
export type VoucherTopupCategoryModel = RecordOf<typeof VoucherTopupCategoryModel>;

/** Whose number it is, and where that company's credit and data packages are sold. */
export const CheckNumberModel = record("CheckNumberModel", {
  carrier: text(),
  imagePath: text(),
  pulsaSlug: text(),
  kuotaSlug: text(),
});
export type CheckNumberModel = RecordOf<typeof CheckNumberModel>;
