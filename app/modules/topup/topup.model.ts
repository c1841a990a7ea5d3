import { int, list, model, money, oneOf, type RecordOf, record, text } from "@/core/record";

/** A product of a game or mobile operator, such as an amount of credit. */
export const VoucherTopupProductModel = record("VoucherTopupProductModel", {
  id: int({ required: true }),
  name: text({ or: "" }),
  description: text(),
  price: money(),
  /** The price after the discount; null without a discount. */
  discountPrice: money(),
  /** The marketplace's fee. A missing fee counts as 0 only if both the checkout and the catalogue lack it. */
  fee: money(),
  /** "enabled" while the product can be bought. */
  status: text(),
  isPopular: int(),
});
export type VoucherTopupProductModel = RecordOf<typeof VoucherTopupProductModel>;

/** One option of a field whose type is "option". */
export const OptionAdditionalData = record("OptionAdditionalData", { label: text({ or: "" }), value: text() });
export type OptionAdditionalData = RecordOf<typeof OptionAdditionalData>;

/** A field that identifies the recipient of the top-up, such as the player's id. */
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

/** A game or a mobile operator, with its products. */
export const VoucherTopupCategoryModel = record("VoucherTopupCategoryModel", {
  name: text(),
  slug: text(),
  image: text(),
  /** If "disabled", none of its products can be bought. */
  status: text(),
  isPopular: int(),
  description: text(),
  instruction: model(InstructionDatum),
  badges: list(BadgeDatum, { or: [] }),
  additionalData: list(AdditionalDatum, { or: [] }),
  products: list(VoucherTopupProductModel, { or: [] }),
});
export type VoucherTopupCategoryModel = RecordOf<typeof VoucherTopupCategoryModel>;

/** The mobile operator of a phone number, with the slugs of its credit (pulsa) and its data packages (kuota). */
export const CheckNumberModel = record("CheckNumberModel", {
  carrier: text(),
  imagePath: text(),
  pulsaSlug: text(),
  kuotaSlug: text(),
});
export type CheckNumberModel = RecordOf<typeof CheckNumberModel>;
