/*
 * Compares the typed PIN with the one that the page before stored in `SignUpBloc`, and lets the
 * registration start only if they are equal. The outcome is kept in `result`, which `PinPad`
 * receives along with the entry.
 */
import { useState } from "react";
import { isLoading } from "@/core/loaded";
import { useBlockBack } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { PinPad } from "@/modules/access/PinPad";
import { PinPage } from "@/modules/access/PinPage";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { showSnackBar } from "@/ui/popups/snackBar";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { useBegunRegistration } from "./widget/useBegunRegistration";

/** Asks for the new PIN a second time, and then sends the registration. */
export default function ConfirmPinScreen() {
  useBegunRegistration();
  const [isRegistering, bloc] = useBloc(SignUpBloc, ({ registering }) => isLoading(registering));
  const [enteredPin, setEnteredPin] = useState("");
  const [result, setResult] = useState<"right" | "wrong">();
  useBlockBack(isRegistering);

  const type = (pin: string) => {
    setEnteredPin(pin);
    // A changed entry hasn't been compared yet, so the verdict on the last one is dropped.
    setResult(undefined);
  };
  const compare = (pin: string) => {
    // Read from the bloc at the moment of comparing, because the hook above selects only the
    // loading flag. A mismatch returns before `signUp`, and leaves the wrong digits in
    // `enteredPin`.
    if (pin !== bloc.state.pin) {
      setResult("wrong");
      return showSnackBar("Kode konfirmasi PIN yang anda masukkan tidak sesuai.", { kind: "error" });
    }
    setResult("right");
    hideKeyboard();
    bloc.add(SignUpEvent.signUp());
  };

  return (
    <PinPage>
      <PinPad
        title="Konfirmasi PIN"
        subtitle="Buat pin untuk keamanan transaksi kamu."
        value={enteredPin}
        onChange={type}
        onComplete={compare}
        result={result}
        loading={isRegistering}
        showBar
        onDark
      />
    </PinPage>
  );
}
