import { anyText, int, looseBool, type RecordOf, record, text } from "@/core/record";

/** A bank account of the member, to which the balance can be paid out. */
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

/** A bank to which the marketplace can transfer money. */
export const BankModel = record("BankModel", { id: int(), code: anyText(), name: text() });
export type BankModel = RecordOf<typeof BankModel>;

/** The most bank accounts that a member can have. */
export const maxAccounts = 3;
