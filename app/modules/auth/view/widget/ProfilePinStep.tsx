/*
 * Collects a PIN and its confirmation, then submits the completed profile. The texts and the
 * progress of saving come from the `CompleteProfileBloc`, and the fields send their changes back
 * to it as events. `saving` goes to the fields as well as to the button, which shows a running
 * save.
 */
import LockIcon from "icon:lock-key";
import { isLoading } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { Button } from "@/ui/buttons/Button";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { TextField } from "@/ui/fields/TextField";
import { FormFields } from "@/ui/forms/FormFields";
import { CompleteProfileBloc, CompleteProfileEvent } from "../../completeProfile.bloc";

const pinField = {
  kind: "numberOnly",
  obscure: true,
  maxLength: 6,
  autoComplete: "off",
  icon: LockIcon,
} as const;

export function ProfilePinStep() {
  const [{ pin, pinConfirm, saving }, bloc] = useBloc(CompleteProfileBloc);
  const save = () => {
    hideKeyboard();
    bloc.add(CompleteProfileEvent.submitCompleteProfile());
  };
  // A confirmation that is still a prefix of the PIN shows no error, so "12" is fine for "123456".
  // The button is stricter: it needs six characters and two equal texts.
  return (
    <>
      <FormFields saving={saving} className="contents">
        <TextField
          {...pinField}
          label="PIN"
          hint="6 Digit PIN"
          value={pin}
          onChange={(pin) => bloc.add(CompleteProfileEvent.setPin({ pin }))}
        />
        <TextField
          {...pinField}
          label="Konfirmasi PIN"
          hint="6 Digit Konfirmasi PIN"
          value={pinConfirm}
          onChange={(pinConfirm) => bloc.add(CompleteProfileEvent.setPinConfirm({ pinConfirm }))}
          errorText={pin.startsWith(pinConfirm) ? undefined : "Konfirmasi PIN tidak sama."}
        />
      </FormFields>
      <Button
        label="Simpan"
        enabled={pin.length === 6 && pinConfirm === pin}
        loading={isLoading(saving)}
        onPress={save}
      />
    </>
  );
}
