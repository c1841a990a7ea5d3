import { int, looseBool, type RecordOf, record, text } from "@/core/record";

/** A bank account of the user's own, to which the balance is paid out. */
export const BankAccountModel = record("BankAccountModel", {
  id: int(),
  accountBankName: text(),
  accountBankCode: text(),
  accountName: text(),
  accountNumber: text(),
  hiddenAccountNumber: text(),
  bankImage: text({ key: "image_path" }),
  isSelected: looseBool({ key: "isSelected" }),
});
export type BankAccountModel = RecordOf<typeof BankAccountModel>;
