/*
 * Opens a sheet with the list of banks and hands the chosen bank back to the caller as the result
 * of the sheet.
 */
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { PickerPage } from "@/ui/fields/PickerPage";
import { type AccountFormBloc, AccountFormEvent } from "../../accountForm.bloc";
import type { BankModel } from "../../bankAccount.model";

/** Lets the member choose a bank. Returns undefined if the member leaves the list without a choice. */
export const pickBank = (form: AccountFormBloc) =>
  pushSheet<BankModel>("bank", () => <BankPickerView form={form} />, "Pilih Bank");

/**
 * The list belongs to the form's bloc, which loads it when the form opens. Opening the sheet again
 * therefore reuses the loaded banks, and a retry goes to the same bloc.
 */
function BankPickerView({ form }: { form: AccountFormBloc }) {
  const page = usePage();
  const [banks] = useBloc(form, (state) => state.listBanks);
  return (
    <div className="flex size-full moves-up flex-col bg-white">
      <PickerPage
        noun="Bank"
        title="Pilih Bank"
        of={banks}
        retry={() => form.add(AccountFormEvent.getBanks())}
        labelOf={({ name }) => name ?? "-"}
        onChoose={(bank) => page.close(bank)}
      />
    </div>
  );
}
