/*
 * Shows the form for adding a bank account. The chosen bank and the typed texts are local state,
 * while the list of banks and the progress of saving belong to the `AccountFormBloc` of this page.
 * Saving first passes the form's check and then sends one event with all the values; the outcome
 * comes back through `saving`.
 */
import OpenIcon from "icon:caret-down";
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { Button } from "@/ui/buttons/Button";
import { TextField } from "@/ui/fields/TextField";
import { containsEmoji } from "@/ui/format/texts";
import { FormFields } from "@/ui/forms/FormFields";
import { useFormCheck } from "@/ui/forms/useFormCheck";
import { useFormResult } from "@/ui/forms/useFormResult";
import { pageBody } from "@/ui/pages/pageBody";
import { AccountFormBloc, AccountFormEvent } from "../accountForm.bloc";
import { BankAccountModel, type BankModel } from "../bankAccount.model";
import { pickBank } from "./widget/pickBank";

export default function BankAccountFormView() {
  return (
    <>
      <AppTopBar title="Tambah Rekening" />
      <BankAccountForm />
    </>
  );
}

function BankAccountForm() {
  const [saving, bloc] = useBloc(
    usePageBloc(() => new AccountFormBloc()),
    (state) => state.saving,
  );
  useFormResult(saving);
  const [bank, setBank] = useState<BankModel | null>(null);
  const [accountNumber, setAccountNumber] = useState("");
  const [accountName, setAccountName] = useState("");
  // No choice gives an empty text, which fails the check below. A chosen bank without a name gives
  // "-", so it still counts as chosen.
  const bankName = bank ? (bank.name ?? "-") : "";
  const { form, errors, isReady } = useFormCheck({
    bank: problemOf("Bank", bankName),
    number: problemOf("Nomor rekening", accountNumber),
    name: problemOf("Atas nama", accountName),
  });
  // Leaving the list without a choice gives undefined, and the bank chosen before stays.
  const choose = async () => {
    const chosen = await pickBank(bloc);
    if (chosen) setBank(chosen);
  };
  // `bank` may still be null here, so the empty object keeps the destructuring from throwing.
  // `isReady` then decides whether the event is sent.
  const save = () => {
    const { name: accountBankName, code: accountBankCode } = bank ?? {};
    const account = { accountBankName, accountBankCode, accountNumber, accountName, isSelected: true };
    if (isReady()) bloc.add(AccountFormEvent.saveAccount({ account: BankAccountModel(account) }));
  };
  return (
    <>
      <FormFields saving={saving} ref={form} className={`${pageBody} gap-16 p-16`}>
        <TextField
          label="Nama Bank"
          hint="Bank"
          value={bankName}
          errorText={errors.bank}
          readOnly
          onPress={choose}
          suffix={<OpenIcon className="size-16" />}
        />
        <TextField
          label="Nomor Rekening"
          hint="Nomor Rekening"
          kind="numberOnly"
          value={accountNumber}
          onChange={setAccountNumber}
          errorText={errors.number}
        />
        <TextField
          label="Atas Nama"
          hint="Atas Nama"
          kind="name"
          value={accountName}
          onChange={setAccountName}
          errorText={errors.name}
        />
      </FormFields>
      <BottomActionBar liftAboveKeyboard>
        <Button label="Simpan" loading={isLoading(saving)} onPress={save} />
      </BottomActionBar>
    </>
  );
}

/**
 * Returns the message for a field, or undefined if the text is fine. Spaces alone count as empty:
 * for "Bank" and "  " the result is "Bank tidak boleh kosong."
 */
function problemOf(what: string, text: string): string | undefined {
  if (!text.trim()) return `${what} tidak boleh kosong.`;
  return containsEmoji(text) ? `${what} tidak boleh berisi emoji.` : undefined;
}
