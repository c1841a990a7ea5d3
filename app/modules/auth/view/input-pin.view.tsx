/*
 * Takes the first entry of the new PIN and, once `PinPad` reports it complete, moves on to the
 * page that asks for it again.
 */
import { useState } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { PinPad } from "@/modules/access/PinPad";
import { PinPage } from "@/modules/access/PinPage";
import { SignUpBloc, SignUpEvent } from "../signUp.bloc";
import { useBegunRegistration } from "./widget/useBegunRegistration";

export default function CreatePinScreen() {
  useBegunRegistration();
  const [pin, setPin] = useState("");
  const goOn = (pin: string) => {
    // Stored before the next page opens, because that page compares its entry with
    // `bloc.state.pin`.
    read(SignUpBloc).add(SignUpEvent.navigateToConfirmPin({ pin }));
    pushNamedRoute("input-conf-pin");
  };
  return (
    <PinPage>
      <PinPad
        title="Buat PIN"
        subtitle="Buat pin untuk keamanan transaksi kamu."
        value={pin}
        onChange={setPin}
        onComplete={goOn}
        showBar
        onDark
      />
    </PinPage>
  );
}
