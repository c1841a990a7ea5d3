import { anyText, int, looseBool, type RecordOf, record, text } from "@/core/record";

/** A bank account of the user's own, to which the balance is paid out. */
export const BankAccountModel = record("BankAccountModel", {
  id: int(),
  accountBankName: text(),
  accountBankCode: text(),
  accountName: text(),
  accountNumber: anyText(),
  hiddenAccountNumber: text(),
  bankImage: text({ key: "image_path" }),
  isSelected: looseBool({ key: "isSelected" }),
});
export type BankAccountModel = RecordOf<typeof BankAccountModel>;

/** One of the banks that the marketplace transfers to. */
export const BankModel = record("BankModel", { id: int(), code: anyText(), name: text() });
export type BankModel = RecordOf<typeof BankModel>;

/** How many accounts a member may keep. */
export const maxAccounts = 3;
